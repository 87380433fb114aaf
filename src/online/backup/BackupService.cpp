#include "online/backup/BackupService.h"
#include "core/config/BackendSettings.h"
#include "core/storage/BackupData.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/storage/ProfileStorage.h"
#include "engine/data/Settings.h"
#include "engine/platform/Device.h"
#include "online/PlayerPPSystem.h"
#include "online/client/BackendService.h"

static constexpr BackendService CLIENT_DATA{"/clientData", "BACKEND_TOKEN"};
static const std::string AWAY = "IsProgressAway";

namespace {
struct BackupDataCollection : ExtendedRequest {
    std::vector<BackupData> backupDatas = BackupData::All();
    std::string backupDataId = BackupService::Code();

    void Describe(Fields& fields) { ExtendedRequest::Describe(fields), fields(FIELD(backupDatas))(FIELD(backupDataId)); }
};

struct RestoreDataResponse {
    std::vector<BackupData> backupDatas;

    void Describe(Fields& fields) { fields(FIELD(backupDatas)); }
};
} // namespace

std::string BackupService::Code() { return ProfileStorage::GetBackupDataId(); }
bool BackupService::HasAnything() { return !BackupData::All().empty(); }

// Settings that mark the progress as moved to the joined backend. Older versions marked it with the backend's address, which may
// have changed since.
static std::vector<std::string> MarksOfJoined() {
    std::vector<std::string> marks;
    if (BackendSettings::IsBuiltIn()) return marks;
    std::string mark = BackendSettings::KeyHere(AWAY);
    for (auto& key : Settings::Keys())
        if (key == mark || key.starts_with(AWAY + "@")) marks.push_back(key);
    return marks;
}

bool BackupService::IsAway() { return Settings::Has(AWAY) || !MarksOfJoined().empty(); }

// ---- the way there
RoutineOf<bool> BackupService::Backup() {
    static bool isMoving = false;
    if (isMoving || IsAway()) co_return false;
    if (!HasAnything()) co_return true;

    struct Mark {
        Mark() { isMoving = true; }

        ~Mark() { isMoving = false; }
    } mark;

    BackupDataCollection sent;
    auto answer = co_await CLIENT_DATA.Post<GeneralResponse>("/backup", sent);
    if (!answer || !answer->success) co_return false;
    for (auto& entry : sent.backupDatas) entry.DeleteFromSettings();
    Settings::SetInt(BackendSettings::KeyHere(AWAY), 1);
    co_return true;
}

// ---- the way back
static RoutineOf<std::optional<RestoreDataResponse>> Find(std::string code, bool isBuiltIn) {
    if (!isBuiltIn)
        co_return co_await CLIENT_DATA.Get<RestoreDataResponse>(
            "/restore", {{"backupDataId", code}, {"deviceId", ExtendedRequest().deviceId}, {"os", ExtendedRequest().os}});
    HttpRequest request = HttpRequest::Get("builtin:/clientData/restore?backupDataId=" + code);
    co_yield request;
    co_return BackendService::Read<RestoreDataResponse>(request);
}

RoutineOf<BackupService::Answer> BackupService::Restore(std::string typed) {
    std::string code = FromGroups(typed);
    if (code.empty()) co_return Answer::NOT_FOUND;
    bool isOwn = code == Code(), isJoined = !BackendSettings::IsBuiltIn();
    auto here = co_await Find(code, true); // a backup on this device, from before a backend was joined
    bool isHere = here && !here->backupDatas.empty(), isPutAside = isOwn && Settings::Has(AWAY) && isHere;
    bool isMoreThere = !MarksOfJoined().empty();
    std::optional<RestoreDataResponse> there;
    if (isJoined && (!isPutAside || isMoreThere)) there = co_await Find(code, false);
    bool isEnough = isPutAside || (isHere && !isMoreThere);
    if (isJoined ? !there && !isEnough : !here) co_return Answer::NO_CONNECTION;

    if (isOwn && here) Settings::Delete(AWAY);
    if (isOwn && there)
        for (auto& mark : MarksOfJoined()) Settings::Delete(mark);
    bool isFound = false;
    std::string former = Settings::GetText(Device::ID_KEY);
    for (auto& part : {here, there}) {
        if (!part) continue;
        auto plays = PlayerPPSystem::LoadTopPPList(); // better plays on this device stay
        for (auto& entry : part->backupDatas) entry.Apply();
        for (auto& play : plays) PlayerPPSystem::UpdateTopPP(play);
        isFound |= !part->backupDatas.empty();
    }
    if (former != Settings::GetText(Device::ID_KEY)) PlayerDataKeys::SetFormerId(former);
    co_return isFound ? Answer::RESTORED : Answer::NOT_FOUND;
}

// ---- codes
static constexpr int DIGITS = 32, GROUP = 4;

std::string BackupService::InGroups(const std::string& code) {
    std::string text;
    int count = 0;
    for (char c : code) {
        if (c == '-') continue;
        if (count > 0 && count % GROUP == 0) text += count == DIGITS / 2 ? '\n' : ' ';
        text += c;
        count++;
    }
    return text;
}

std::string BackupService::FromGroups(const std::string& typed) {
    std::string code;
    int count = 0;
    for (unsigned char c : typed) {
        if (std::isspace(c) || c == '-') continue;
        if (!std::isxdigit(c) || ++count > DIGITS) return {};
        if (count == 9 || count == 13 || count == 17 || count == 21) code += '-';
        code += char(std::tolower(c));
    }
    return count == DIGITS ? code : "";
}
