/*
 * Stores the player's own pictures as files, keeps a list of their ids with the newest first, and
 * brings the one in use to the backend. Choose works without the backend and gives the picture a
 * local id; Upload later replaces that id if the backend answers with another. The file is written
 * before the list and the profile name it, so neither points to a picture that failed to be
 * stored.
 */
#include "online/profile/CustomAvatars.h"
#include "core/GameLog.h"
#include "core/storage/BinaryFileStore.h"
#include "core/storage/FileStorage.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/storage/ProfileStorage.h"
#include "engine/data/Hash.h"
#include "engine/platform/Device.h"
#include "online/profile/PlayerInfoService.h"
#include <algorithm>
#include <cstdio>

static const std::string FOLDER = "custom_avatars";

bool CustomAvatars::IsOne(const std::string& avatarId) {
    // The test for values below 0x80 comes first, so the result for other bytes doesn't depend on
    // the locale. Dots and slashes fail, which keeps PathOf inside its folder.
    auto isPlain = [](unsigned char c) { return (c < 0x80 && std::isalnum(c)) || c == '-' || c == '_'; };
    return avatarId.starts_with("custom") && avatarId.size() <= 64 && std::ranges::all_of(avatarId, isPlain);
}

std::string CustomAvatars::PathOf(const std::string& avatarId) { return Join(FOLDER, "/", avatarId, ".jpeg"); }

std::vector<std::string> CustomAvatars::All() {
    return BinaryFileStore::Load<std::vector<std::string>>(FOLDER).value_or(std::vector<std::string>());
}

static void PutFirst(const std::string& id, const std::string& inPlaceOf) {
    std::vector<std::string> all = CustomAvatars::All();
    // Takes out the old id and any duplicate: with a, b, c in the list, putting d in place of b
    // gives d, a, c.
    std::erase_if(all, [&](const std::string& other) { return other == id || other == inPlaceOf; });
    all.insert(all.begin(), id);
    BinaryFileStore::Save(all, FOLDER);
}

RoutineOf<bool> CustomAvatars::Choose(std::string jpeg) {
    char id[32];
    // The id comes from the content, so choosing the same picture again moves its entry to the
    // front instead of adding one. "custom", 16 digits and the final zero take 23 of the 32 bytes.
    std::snprintf(id, sizeof id, "custom%016llx", static_cast<unsigned long long>(HashOf(jpeg)));
    if (!co_await FileStorage::WriteBytes(PathOf(id), std::move(jpeg))) co_return false;
    PutFirst(id, id);
    ProfileStorage::SetAvatarId(id);
    co_return true;
}

Routine CustomAvatars::Upload() {
    std::string id = ProfileStorage::GetAvatarId();
    if (!IsOne(id) || PlayerDataKeys::IsAvatarPosted(id) || !FileStorage::Exists(PathOf(id))) co_return;
    auto picture = co_await FileStorage::ReadBytes(PathOf(id));
    if (!picture) co_return;
    int number = PlayerDataKeys::GetCurrentLocalAvatarId();
    // Counted up before the upload, so a retry after a failure gets a new file name.
    PlayerDataKeys::SetCurrentLocalAvatarId(number + 1);
    auto answer = co_await PlayerInfoService::UploadAvatar(Join(Device::Id(), "_avatar_", number, ".jpg"), *picture);
    // The id from the answer becomes a file name, so it has to pass the same test as a local one.
    if (!answer || !answer->success || !IsOne(answer->avatarId)) co_return GameLog::Log("Upload custom avatar failed");
    GameLog::Log("Upload custom avatar success :: ", answer->avatarId);
    if (answer->avatarId != id) {
        // If this fails, the picture isn't marked as posted, and the next call uploads it again.
        if (!co_await FileStorage::WriteBytes(PathOf(answer->avatarId), std::move(*picture))) co_return;
        PutFirst(answer->avatarId, id);
        // The player may have chosen another picture during the upload; that choice stays.
        if (ProfileStorage::GetAvatarId() == id) ProfileStorage::SetAvatarId(answer->avatarId);
    }
    PlayerDataKeys::SetAvatarPosted(answer->avatarId, true);
}
