/*
 * Turns the buttons of the debug panel into console commands, and hides what can't be used: the
 * whole panel outside debug mode, and buttons of modes without a scene.
 */
#include "menus/testers/InGameDebugController.h"
#include "core/storage/PlayerDataKeys.h"
#include "engine/Scenes.h"
#include "engine/ui/InputField.h"
#include "songs/CurrentPlay.h"

COMPONENT(InGameDebugController, Component);

void InGameDebugController::Describe(Fields& fields) {
    fields(FIELD(inputFieldNextGameIndex))(FIELD(modeButtons));
    fields.Command("Do", &InGameDebugController::Do).Command("DebugNextGame", &InGameDebugController::DebugNextGame);
}

void InGameDebugController::Start() {
    object->SetActive(PlayerDataKeys::isDebugMode);
    for (auto& [mode, button] : modeButtons) SetShown(button, Scenes::Exists(CurrentPlay::ins->GetSceneGameName(mode)));
}

void InGameDebugController::Do(std::string command) { Console::Run(command); }

void InGameDebugController::DebugNextGame() {
    // The console gets one line of text, so the index follows the command's name after a space.
    if (!inputFieldNextGameIndex->value.empty()) Do("DebugNextGame " + inputFieldNextGameIndex->value);
}
