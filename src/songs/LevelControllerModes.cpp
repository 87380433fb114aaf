/*
 * Answers which scene belongs to a game mode and what the mode offers, by reading the mode's
 * PlayMode entry. Some answers go by gameMode() as it stands; others go through Played(), which
 * replaces a challenge by the mode behind it. The methods change nothing, so each call reflects
 * the choices of that moment.
 */
#include "core/PlayMode.h"
#include "core/SceneNames.h"
#include "core/config/RemoteConfig.h"
#include "core/config/RemoteFeatureSwitch.h"
#include "engine/Log.h"
#include "songs/LevelController.h"
#include <algorithm>

// ---- scenes
std::string LevelController::GetSceneGameName(GameMode mode) const {
    return mode == GameMode::Challenge ? GetSceneGameChallengeName() : PlayMode::Of(mode).scene;
}
std::string LevelController::GetSceneGameChallengeName() const {
    const char* scene = PlayMode::Of(chosen.gameModeChallenge).challengeScene;
    // A mode without a challenge scene of its own gets a name joined from the common challenge
    // scene and the name of the mode.
    return scene ? scene : Join(SceneNames::SCENE_GAME_CHALLENGE, NameOf(chosen.gameModeChallenge));
}

std::string LevelController::GetSceneMenuName() const {
    return modeOfList == GameMode::EventMode ? SceneNames::SCENE_EVENT_REGULAR : SceneNames::SCENE_MODE_SELECT();
}

// ---- what a mode has. A challenge has what the mode has in which it is played.
const PlayMode& LevelController::Played() const {
    // In a challenge with StoryMode behind it, this is the entry of StoryMode, while
    // PlayMode::Of(gameMode()) would give that of Challenge.
    return PlayMode::Of(gameMode() == GameMode::Challenge ? chosen.gameModeChallenge : gameMode());
}
bool LevelController::IsStoryMode() const { return PlayMode::Of(gameMode()).isStory; }
bool LevelController::IsPracticeMode() const { return gameMode() == GameMode::PracticeFreePlay; }
bool LevelController::IsPCMode() const { return PlayMode::Of(gameMode()).isLandscape; }
bool LevelController::CanShowListSongRecommend() const { return PlayMode::Of(gameMode()).hasRecommendations; }
bool LevelController::CanShowRecommendAdjustLatencyAudioDialog() const { return PlayMode::Of(gameMode()).hasLatencyHint; }
bool LevelController::CanCustomMusicSong() const { return PlayMode::Of(gameMode()).hasChosenMusic; }
bool LevelController::HasGhostTappingItem() const { return Played().hasGhostTapping; }
bool LevelController::HasLuckyStarBoostItem() const {
    // The remote value counts only if the mode has lucky stars; it defaults to 1, so only a value
    // below 1 turns the item off.
    return Played().hasLuckyStars && RemoteConfig::GetRemoteInt(KeyOf(RemoteFeatureSwitch::LUCKY_STAR_BOOST_ITEM), 1) >= 1;
}
bool LevelController::IsIgnoreHealthChangeFromTool() const { return !Played().isHealthOfStage; }
GameMode LevelController::GetOpenMode(const Song& song) const {
    // The played mode is kept only if it is the rising mode of the list and the song both has it
    // and has it unlocked there. Otherwise the song opens in the mode of the list.
    bool isRising = PlayMode::Of(modeOfList).rising == gameMode() && song.hasNoteUpMode && song.IsNoteUpUnlocked(modeOfList);
    return isRising ? gameMode() : modeOfList;
}
GameMode LevelController::GetRecordMode() const {
    using enum GameMode;
    switch (gameMode()) {
    case StoryMode: return FreePlay;
    case StoryModeNoteUp:
    case FreePlayNoteUpLandscape: return FreePlayNoteUp;
    default: return gameMode();
    }
}
