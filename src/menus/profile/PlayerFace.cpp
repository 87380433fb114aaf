/*
 * Shows the avatar with a given id: singers at once, a player's own picture after it has been
 * fetched. Show notes the id in `wanted`, while `shown` is set only when the final picture is in
 * place. OnEnabled relies on that difference to start a load that was put off while the face was
 * inactive.
 */
#include "menus/profile/PlayerFace.h"
#include "core/GameLog.h"
#include "core/config/BackendSettings.h"
#include "core/net/Download.h"
#include "engine/Resources.h"
#include "engine/ui/Image.h"
#include "engine/video/SquarePicture.h"
#include "online/client/BackendService.h"
#include "online/profile/CustomAvatars.h"
#include "songs/Catalogue.h"
#include <algorithm>

COMPONENT(PlayerFace, Component);

void PlayerFace::Describe(Fields& fields) { fields(FIELD(picture))(FIELD(photo))(FIELD(cast)); }

void PlayerFace::OnEnabled() { // nothing is loaded if Show is called while the face is out of sight
    if (!shown && !wanted.empty()) Show(std::string(wanted));
}

void PlayerFace::Show(const std::string& avatarId) {
    if (avatarId == shown) return; // loading it again would make it flicker
    wanted = avatarId;
    // Otherwise an earlier load that ends late would put its picture over the new avatar.
    loading.Stop();
    SetShown(photo, false);
    const SongData* catalogue = Catalogue::ins->songData.get();
    if (std::ranges::count(cast, avatarId))
        picture->sprite = Resources::Load<Sprite>(avatarId);
    else if (catalogue)
        picture->sprite = catalogue->GetCharacterIcon(avatarId); // shown until the player's own picture is loaded
    shown.reset();
    if (!CustomAvatars::IsOne(avatarId))
        shown = avatarId;
    else if (IsActive())
        loading = StartRoutine(Load(avatarId));
}

Routine PlayerFace::Load(std::string avatarId) {
    constexpr int SIDE = 256;                     // pixels; larger pictures are reduced
    constexpr std::size_t LONGEST = 1 << 20;      // bytes
    auto own = std::make_shared<SquarePicture>(); // the background work may outlive this routine
    // The check does the decoding as well and leaves its result in `own`, from which the sprite is
    // made below. Bytes that give no picture make the fetch fail.
    auto read = [own](std::string& bytes) {
        *own = SquarePicture::Read(bytes, SIDE, {});
        return *own ? Result() : Result::Failed("no picture");
    };
    std::string address = BackendService::IsSwitchedOn() ? Join(BackendSettings::Address(), "/avatars/", avatarId, ".jpeg") : "";
    Downloaded found = co_await Fetch({.address = address,
                                       .file = CustomAvatars::PathOf(avatarId),
                                       .hours = Download::FOREVER,
                                       .longest = LONGEST,
                                       .check = read});
    // `shown` stays empty after a failure, so the next Show or OnEnabled tries again, even with
    // the same id.
    if (!found) co_return GameLog::Log("Load image failed :: ", address, ": ", found.error);
    photo->sprite = own->ToSprite();
    SetShown(photo, true);
    shown = avatarId;
}
