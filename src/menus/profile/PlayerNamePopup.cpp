#include "menus/profile/PlayerNamePopup.h"
#include "core/storage/ProfileStorage.h"
#include "core/storage/StorageCenter.h"

RoutineOf<bool> PlayerNamePopup::AskName() { co_return StorageCenter::GetProfileStorage().HasPlayerName(); }
