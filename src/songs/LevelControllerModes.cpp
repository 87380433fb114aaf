#include "core/SceneNames.h"
#include "core/config/RemoteConfig.h"
#include "core/config/RemoteFeatureSwitch.h"
#include "engine/Log.h"
#include "songs/LevelController.h"
#include <algorithm>

using enum GameMode;

static bool IsOneOf(GameMode mode, std::initializer_list<GameMode> modes) { return std::ranges::count(modes, mode) > 0; }

// ---- scenes
std::string LevelController::GetSceneGameName(GameMode mode) const {
    switch (mode) {
    case FreePlay:
    case StoryMode:
    case EventMode:
    case PracticeFreePlay: return SceneNames::SCENE_GAME;
    case Challenge: return GetSceneGameChallengeName();
    case PebblehopFreePlay: return SceneNames::SCENE_GAME_PEBBLEHOP;
    case FreePlayShottingGame: return SceneNames::SCENE_GAME_SHOTTING_GAME;
    case CharacterTest: return SceneNames::SCENE_GAME_CHARACTER_TEST;
    case CharacterTestV2: return SceneNames::SCENE_GAME_CHARACTER_TEST_V2;
    case FreePlayNoteUp:
    case StoryModeNoteUp: return SceneNames::SCENE_GAME_NOTE_UP;
    case FreePlayLandscape: return SceneNames::SCENE_GAME_LANDSCAPE;
    case FreePlayNoteUpLandscape: return SceneNames::SCENE_GAME_NOTE_UP_LANDSCAPE;
    default: return Join(SceneNames::SCENE_GAME, NameOf(mode));
    }
}
std::string LevelController::GetSceneGameChallengeName() const {
    switch (gameModeChallenge) {
    case FreePlay:
    case StoryMode: return SceneNames::SCENE_GAME_CHALLENGE;
    case PebblehopFreePlay: return SceneNames::SCENE_GAME_CHALLENGE_PEBBLEHOP;
    case FreePlayShottingGame: return SceneNames::SCENE_GAME_CHALLENGE_SHOOTING_GAME;
    case FreePlayNoteUp: return SceneNames::SCENE_GAME_CHALLENGE_NOTE_UP;
    default: return Join(SceneNames::SCENE_GAME_CHALLENGE, NameOf(gameModeChallenge));
    }
}

std::string LevelController::GetSceneMenuName() const {
    return gameMode == EventMode ? SceneNames::SCENE_EVENT_REGULAR : SceneNames::SCENE_MODE_SELECT();
}

// ---- what a mode has. A challenge has what the mode has in which it is played.
bool LevelController::IsStoryMode() const { return IsOneOf(gameMode, {StoryMode, StoryModeNoteUp}); }
bool LevelController::IsPracticeMode() const { return gameMode == PracticeFreePlay; }
bool LevelController::IsPCMode() const { return IsOneOf(gameMode, {FreePlayLandscape, FreePlayNoteUpLandscape}); }
bool LevelController::IsIgnnoreSubCharacterInMap() const { return gameMode == Food; }
bool LevelController::CanShowListSongRecommend() const {
    return IsOneOf(gameMode, {FreePlay, FreePlayShottingGame, FreePlayNoteUp, FreePlayLandscape});
}
bool LevelController::CanShowRecommendAdjustLatencyAudioDialog() const { return !IsPCMode() && gameMode != Food; }
bool LevelController::CanCustomMusicSong() const { return !IsStoryMode() && gameMode != Challenge; }
bool LevelController::HasGhostTappingItem() const { return !IsOneOf(PlayedMode(), {PebblehopFreePlay, FreePlayShottingGame}); }
bool LevelController::HasLuckyStarBoostItem() const {
    return gameMode != PebblehopFreePlay && RemoteConfig::GetRemoteInt(KeyOf(RemoteFeatureSwitch::LUCKY_STAR_BOOST_ITEM), 1) >= 1;
}
bool LevelController::IsIgnoreHealthChangeFromTool() const {
    return IsOneOf(PlayedMode(), {PebblehopFreePlay, FreePlayShottingGame, CharacterTest, TwoBopster, Food, CharacterTestV2});
}
GameMode LevelController::GetOpenMode(const Song& song) const {
    return gameMode == FreePlayNoteUp && !song.IsNoteUpUnlocked(FreePlay) ? FreePlay : gameMode;
}
bool LevelController::GameModeHasSongOption(GameMode mode) { return IsOneOf(mode, {FreePlay, FreePlayNoteUp}); }
