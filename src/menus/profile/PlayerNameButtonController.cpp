/*
 * Keeps the name and avatar on display in step with the stored profile by looking at it in each
 * Update, so the popups that change the profile needn't report back. Files dropped on the window
 * are handed on from the same place.
 */
#include "menus/profile/PlayerNameButtonController.h"
#include "core/storage/ProfileStorage.h"
#include "core/text/TextTranslator.h"
#include "engine/draw/Text.h"
#include "engine/platform/Input.h"
#include "menus/profile/PlayerFace.h"
#include "menus/profile/PlayerNamePopup.h"
#include "menus/profile/SelectPlayerAvatarPopup.h"

COMPONENT(PlayerNameButtonController, Component);

void PlayerNameButtonController::Describe(Fields& fields) {
    fields(FIELD(playerName))(FIELD(playerAvatarImg))(FIELD(selectPlayerAvatarPopup));
    fields.Command("OnPlayerNameEdittingButtonClicked", &PlayerNameButtonController::OnPlayerNameEdittingButtonClicked);
    fields.Command("OpenSelectPlayerAvatarPopup", &PlayerNameButtonController::OpenSelectPlayerAvatarPopup);
}

void PlayerNameButtonController::Update() {
    if (playerName)
        playerName->text = ProfileStorage::HasPlayerName() ? ProfileStorage::GetPlayerName() : Translated("What's your name?");
    // An empty `shownAvatar` differs from every id, so the first Update after enabling calls Show;
    // later ones do so only when the id has changed.
    if (std::string avatar = ProfileStorage::GetAvatarId(); playerAvatarImg && shownAvatar != avatar) {
        shownAvatar = avatar;
        playerAvatarImg->Show(avatar);
    }
    // TakePicture opens the popup itself, so a drop works while it is closed.
    if (const std::string& file = Input::DroppedFile(); selectPlayerAvatarPopup && !file.empty())
        selectPlayerAvatarPopup->TakePicture(file);
}

void PlayerNameButtonController::OnPlayerNameEdittingButtonClicked() { StartRoutine(PlayerNamePopup::ChangeName()); }
void PlayerNameButtonController::OpenSelectPlayerAvatarPopup() { selectPlayerAvatarPopup->Open(); }
