/*
 * Sets up one menu for two kinds of mode, anew each time it is enabled. In CharacterTest it loads
 * the list of singers, which shows the songs of the singer it picks; in other modes it shows an
 * explanation and asks detail for the mode's songs directly.
 */
#include "modes/charactertest/SelectCharacterController.h"
#include "core/PlayMode.h"
#include "core/text/TextTranslator.h"
#include "core/ui/Sheet.h"
#include "engine/Scenes.h"
#include "engine/draw/Text.h"
#include "flow/SceneController.h"
#include "modes/charactertest/CharacterDetailUI.h"
#include "modes/charactertest/ListCharacterController.h"
#include "songs/CurrentPlay.h"

COMPONENT(SelectCharacterController, Component);

void SelectCharacterController::Describe(Fields& fields) {
    fields(FIELD(listCharacterController))(FIELD(detail))(FIELD(title))(FIELD(singers))(FIELD(explanation));
    fields.Command("OnBackButtonClick", &SelectCharacterController::OnBackButtonClick);
}

void SelectCharacterController::OnEnabled() {
    GameMode mode = CurrentPlay::ins->gameMode();
    bool isSingerPicked = mode == GameMode::CharacterTest;
    title->text = Translated(PlayMode::Of(mode).label);
    singers->SetActive(isSingerPicked);
    explanation->SetActive(!isSingerPicked);
    isSingerPicked ? listCharacterController->LoadListCharacter() : detail->ShowSongs(mode);
}

void SelectCharacterController::OnBackButtonClick() {
    // Without a SceneController there is nothing to tell, but the sheet closes all the same.
    if (auto* scene = Scenes::Find<SceneController>()) scene->OnCloseSubScreen();
    object->GetAbove<Sheet>()->Close();
}
