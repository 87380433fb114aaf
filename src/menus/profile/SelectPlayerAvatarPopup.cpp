/*
 * Lets the player choose an avatar from a list of singers and own pictures, or add a new picture
 * from the gallery or a dropped file. Choosing a listed avatar stores it, posts it and closes the
 * sheet. A new picture goes through TakePictureRoutine, which leaves the sheet open and lists
 * everything anew. Both ways to a new picture share the handle `picking`, so one of them runs at a
 * time.
 */
#include "menus/profile/SelectPlayerAvatarPopup.h"
#include "core/storage/ProfileStorage.h"
#include "core/text/TextTranslator.h"
#include "core/ui/Sheet.h"
#include "core/ui/ToastManager.h"
#include "core/util/TextUtility.h"
#include "engine/ui/InputField.h"
#include "flow/Interstitial.h"
#include "menus/profile/GalleryPicker.h"
#include "menus/profile/PlayerFace.h"
#include "online/board/BoardPosts.h"
#include "online/profile/CustomAvatars.h"
#include "songs/Catalogue.h"

COMPONENT(SelectPlayerAvatarPopup, CellList);
COMPONENT(PlayerAvatarItem, CellView);

// ---- one avatar
void PlayerAvatarItem::Describe(Fields& fields) { fields(FIELD(avatarImg))(FIELD(border))(FIELD(selectCustom)); }

void PlayerAvatarItem::Show() {
    bool isFace = item.type != AvatarType::SelectCustom;
    SetShown(avatarImg, isFace);
    SetShown(selectCustom, !isFace);
    // The border follows the stored id, so cells must be refreshed after that has changed.
    SetShown(border, isFace && item.id == ProfileStorage::GetAvatarId());
    if (isFace) avatarImg->Show(item.id);
}

// ---- the list
void SelectPlayerAvatarPopup::Describe(Fields& fields) {
    CellList::Describe(fields);
    fields(FIELD(searchInputField))(FIELD(galleryPicker));
    fields.Command("OnSearchValueChanged", &SelectPlayerAvatarPopup::OnSearchValueChanged);
}

void SelectPlayerAvatarPopup::Open() { Get<Sheet>()->Open(); }

void SelectPlayerAvatarPopup::OnEnabled() {
    searchInputField->SetValue("");
    ShowAll();
}

void SelectPlayerAvatarPopup::ShowAll() {
    // The order here is the order on the screen: the entry for a new picture, the player's own,
    // singers of the catalogue, then the cast, which is read from the face in the cell template.
    std::vector<AvatarOption> all{{"", AvatarType::SelectCustom}};
    for (auto& id : CustomAvatars::All()) all.push_back({id, AvatarType::Custom});
    for (auto& face : Catalogue::ins->songData->CharacterIconDatas()) all.push_back({face.icon.name});
    for (auto& id : cellView->object->GetBelow<PlayerFace>()->cast) all.push_back({id});
    constexpr std::size_t IN_SIGHT = 16;
    // The entry for a new picture counts too: 16 entries hide the search field, 17 show it. The
    // size is taken before the list is moved away.
    SetShown(searchInputField, all.size() > IN_SIGHT);
    SetItems(std::move(all));
}

void SelectPlayerAvatarPopup::OnSearchValueChanged() {
    const std::string& key = searchInputField->value;
    // Search results hold only singers of the catalogue, so an emptied field has to bring back the
    // whole list.
    if (key.empty()) return ShowAll();
    std::vector<AvatarOption> found;
    for (auto& [icon, song] : Catalogue::ins->songData->CharacterIconDatas()) {
        // The line breaks keep a key from matching across two facts: "ab" followed by "cd" isn't
        // found by "bc".
        std::string facts = Join(icon.name, "\n", song->id, "\n", song->songName, "\n", song->SingerNames(), "\n", song->weekId,
                                 "\n", song->modId);
        if (TextUtility::ContainsIgnoringCase(facts, key)) found.push_back({icon.name});
    }
    SetItems(std::move(found));
}

void SelectPlayerAvatarPopup::OnChosen(const AvatarOption& option) {
    if (option.type == AvatarType::SelectCustom) {
        // A second tap while a picture is being picked or taken in does nothing.
        if (!picking.IsRunning()) picking = StartRoutine(OnSelectCustomAvatar());
        return;
    }
    // Stored first, because the refreshed cells compare their ids with the stored one.
    ProfileStorage::SetAvatarId(option.id);
    BoardPosts::Post(); // sends the new avatar to the boards
    scroller->Refresh();
    Get<Sheet>()->Close();
    Interstitial::ShowUnawaited(true);
}

// ---- the player's own pictures
Routine SelectPlayerAvatarPopup::OnSelectCustomAvatar() {
    std::string file = co_await galleryPicker->SelectImage();
    // An empty path means that the gallery was closed without a choice, which needs no message.
    if (!file.empty()) co_await TakePictureRoutine(file);
}

void SelectPlayerAvatarPopup::TakePicture(const std::string& file) {
    Open();
    // Unlike a tap in the list, a dropped file replaces a choice that is still under way.
    picking.Stop();
    picking = StartRoutine(TakePictureRoutine(file));
}

Routine SelectPlayerAvatarPopup::TakePictureRoutine(std::string file) {
    constexpr int SIDE = 256;              // pixels
    constexpr std::size_t LARGEST = 64000; // bytes
    SquarePicture picture = co_await GalleryPicker::Load(file, SIDE);
    std::string jpeg = picture ? picture.ToJpeg(LARGEST) : "";
    // An unreadable file and a JPEG that couldn't be made both end up empty here and never reach
    // Choose; the player gets the same message as when Choose fails.
    if (jpeg.empty() || !co_await CustomAvatars::Choose(std::move(jpeg)))
        co_return ToastManager::Instance()->showToast(Translated("This picture can't be used"));
    BoardPosts::Post(); // sends the new avatar to the boards
    // ShowAll ignores the search key, so old text in the field wouldn't fit the full list.
    searchInputField->SetValue("");
    ShowAll(); // the list now begins with the new picture
}
