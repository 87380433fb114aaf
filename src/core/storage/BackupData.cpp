#include "core/storage/BackupData.h"
#include "core/storage/PrefsStorage.h"
#include "engine/data/Settings.h"

std::optional<BackupData> BackupData::FromStoredSetting(const std::string& key, TypeCode type) {
    if (!Settings::Has(key)) return {};
    return BackupData{PrefsStorage::GetValueAsText(key, type), key, type};
}
