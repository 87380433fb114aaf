#include "core/SceneNames.h"
#include "core/config/GameConfig.h"
#include "engine/Log.h"
#include "engine/Scenes.h"

std::string SceneNames::Variant(const std::string& scene, int number, const std::string& otherwise) {
    std::string name = Join(scene, number);
    return Scenes::Exists(name) ? name : otherwise;
}
bool SceneNames::IsOfPlay(const std::string& scene) {
    for (const char* ofPlay :
         {SCENE_GAME, SCENE_GAME_LANDSCAPE, SCENE_GAME_NOTE_UP, SCENE_GAME_NOTE_UP_LANDSCAPE, SCENE_GAME_PEBBLEHOP,
          SCENE_GAME_SHOTTING_GAME, SCENE_GAME_TWO_BOPSTER, SCENE_GAME_CHARACTER_TEST, SCENE_GAME_CHARACTER_TEST_V2,
          SCENE_GAME_CHALLENGE, SCENE_GAME_CHALLENGE_NOTE_UP, SCENE_GAME_CHALLENGE_PEBBLEHOP, SCENE_GAME_CHALLENGE_SHOOTING_GAME})
        if (scene == ofPlay) return true;
    return false;
}
// The scenes of a song and of its result are called after it, menus are not.
bool SceneNames::IsMenu(const std::string& scene) { return scene.find("Game") == std::string::npos; }

const std::string& SceneNames::SCENE_MODE_SELECT() {
    static const std::string name = Variant("ModeSelect", GameConfig::MODE_SELECT_3, "ModeSelect5");
    return name;
}
const std::string& SceneNames::SCENE_GAME_RESULT() {
    static const std::string name = Variant("GameResult", GameConfig::GAME_RESULT, "GameResult");
    return name;
}
