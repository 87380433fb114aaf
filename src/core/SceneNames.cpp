/*
 * Builds scene names from configured numbers, and tells menus apart from the scenes of game modes
 * and results.
 */
#include "core/SceneNames.h"
#include "core/PlayMode.h"
#include "core/config/GameConfig.h"
#include "engine/Log.h"
#include "engine/Scenes.h"

std::string SceneNames::Variant(const std::string& scene, int number, const std::string& otherwise) {
    std::string name = Join(scene, number);
    return Scenes::Exists(name) ? name : otherwise;
}

bool SceneNames::IsMenu(const std::string& scene) {
    return !PlayMode::IsScene(scene) && scene != SCENE_GAME_RESULT() && scene != SCENE_CHALLENGE_GAME_RESULT &&
           scene != SCENE_TWO_BOPSTER_GAME_RESULT && scene != SCENE_FOOD_GAME_RESULT;
}

const std::string& SceneNames::SCENE_MODE_SELECT() {
    // Set once, so the configuration has to be loaded before the first call. With number 3 this is
    // "ModeSelect3" if that scene exists, otherwise "ModeSelect5".
    static const std::string name = Variant("ModeSelect", GameConfig::MODE_SELECT_3, "ModeSelect5");
    return name;
}

const std::string& SceneNames::SCENE_GAME_RESULT() {
    static const std::string name = Variant("GameResult", GameConfig::GAME_RESULT, "GameResult");
    return name;
}
