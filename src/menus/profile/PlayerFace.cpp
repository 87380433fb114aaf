#include "menus/profile/PlayerFace.h"
#include "core/config/BackendSettings.h"
#include "core/net/ImageDownloader.h"
#include "engine/Log.h"
#include "engine/ui/Image.h"
#include "online/client/BackendService.h"
#include "songs/LevelController.h"
#include <algorithm>

COMPONENT(PlayerFace, Component);

void PlayerFace::Describe(Fields& fields) { fields(FIELD(picture)); }

// Other players' ids become addresses and names of files.
static bool IsPicture(const std::string& avatarId) {
    auto isPlain = [](char c) { return std::isalnum(static_cast<unsigned char>(c)) || c == '-' || c == '_'; };
    return avatarId.starts_with("custom") && avatarId.size() <= 64 && std::ranges::all_of(avatarId, isPlain);
}

void PlayerFace::Show(const std::string& avatarId) {
    loading.Stop();
    const SongData* catalogue = LevelController::ins->songData.get();
    if (catalogue) picture->sprite = catalogue->GetCharacterIcon(avatarId); // also while his own is on its way
    if (IsPicture(avatarId)) loading = Run(Load(avatarId));
}
Routine PlayerFace::Load(std::string avatarId) {
    std::string file = Join("custom_avatars/", avatarId, ".jpeg");
    std::string address = BackendService::IsSwitchedOn() ? Join(BackendSettings::Address(), "/avatars/", avatarId, ".jpeg") : "";
    if (auto own = co_await ImageDownloader::DownloadImageCor(address, file)) picture->sprite = own;
}
