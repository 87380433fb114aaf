/*
 * Keeps the choices for the present or next song and works out from them which mode, scene,
 * difficulty, stage and music apply. Until a mode is chosen, gameMode() follows the list mode of
 * LevelController, so that object has to exist first. What a mode allows is read from its PlayMode
 * entry. Loading a menu scene clears the choices, while the player's usual difficulty outlives
 * them in ownDifficulty.
 */
#include "songs/CurrentPlay.h"
#include "core/PlayMode.h"
#include "core/SceneNames.h"
#include "core/config/GameConfig.h"
#include "core/config/ObjectEnableConditions.h"
#include "core/config/RemoteConfig.h"
#include "core/config/RemoteFeatureSwitch.h"
#include "core/storage/InUseSlot.h"
#include "engine/Log.h"
#include "engine/Scenes.h"
#include "songs/LevelController.h"
#include <algorithm>

COMPONENT(CurrentPlay, Component);

void CurrentPlay::Wake() {
    ins = this;
    ObjectEnableByGameModeCondition::currentGameMode = [] { return ins ? ins->gameMode() : GameMode::FreePlay; };
    TakeConfiguredDifficulty();
    if (RemoteConfig::ins)
        RemoteConfig::ins->onRemoteConfigLoad.Add(this, [this] { // a song that is being played keeps its difficulty
            if (SceneNames::IsMenu(Scenes::ActiveName())) TakeConfiguredDifficulty();
        });
    Scenes::onLoaded.Add(this, [this](const std::string& scene) {
        if (SceneNames::IsMenu(scene)) Choose({});
    });
}

void CurrentPlay::TakeConfiguredDifficulty() {
    // A configured value outside 0 to 3 moves to the nearer end: 7 becomes 3, and -1 becomes 0.
    if (!isDifficultyChosen) ownDifficulty = DifficultMode(std::clamp(GameConfig::DEFAULT_GAME_DIFFICULT_MODE, 0, 3));
}

// ---- game modes
GameMode CurrentPlay::gameMode() const { return chosen.mode.value_or(LevelController::ins->listMode()); }
GameMode CurrentPlay::battleMode() const { return gameMode() == GameMode::Challenge ? chosen.gameModeChallenge : gameMode(); }

GameMode CurrentPlay::GetRecordMode() const {
    using enum GameMode;
    // Best plays have to be stored and read through this same mapping, or a play in StoryMode
    // wouldn't be found under FreePlay.
    switch (gameMode()) {
    case StoryMode: return FreePlay;
    case StoryModeNoteUp:
    case FreePlayNoteUpLandscape: return FreePlayNoteUp;
    default: return gameMode();
    }
}

// ---- choices
// The id of the song whose stage or music the player has selected; empty: none, or the configuration doesn't offer this choice.
static std::string Selected(const InUseSlot& slot, int enabling) {
    int enabled = GameConfig::CUSTOM_MAP_OR_SONG_ENABLE;
    bool isOffered = enabled == GameConfig::ENABLE_ALL || enabled == enabling;
    return isOffered && slot.IsCustom() ? slot.InUse() : "";
}

void CurrentPlay::TakeStageAndMusic() {
    // The mode has to be chosen before this call. A choice that the mode doesn't allow becomes
    // empty, which also removes an earlier one.
    const PlayMode& allowed = PlayMode::Of(gameMode());
    chosen.otherStage = allowed.hasChosenStage ? Selected(InUseSlot::MAP, GameConfig::CUSTOM_MAP_ENABLE) : "";
    chosen.otherMusic = allowed.hasChosenMusic ? Selected(InUseSlot::SONG, GameConfig::CUSTOM_SONG_ENABLE) : "";
}

void CurrentPlay::ChooseDifficulty(DifficultMode difficulty, bool isForSong) {
    // Set in both cases, because gameDifficultMode() prefers it to ownDifficulty. Only a choice
    // that isn't just for the song goes on to ownDifficulty and stops later configurations from
    // replacing it.
    chosen.difficulty = difficulty;
    if (isForSong) return;
    ownDifficulty = difficulty;
    isDifficultyChosen = true;
}

void CurrentPlay::BeginAttempt(bool isSameSong) {
    numRevival = 0;
    isReplay = isSameSong;
}

// ---- scenes
std::string CurrentPlay::GetSceneGameName(GameMode mode) const {
    if (mode != GameMode::Challenge) return PlayMode::Of(mode).scene;
    const char* scene = PlayMode::Of(chosen.gameModeChallenge).challengeScene;
    return scene ? scene : Join(SceneNames::SCENE_GAME_CHALLENGE, NameOf(chosen.gameModeChallenge));
}

std::string CurrentPlay::GetSceneMenuName() const {
    // Goes by the mode of the list, since a song can be played in another mode than the one it was
    // listed in.
    return LevelController::ins->listMode() == GameMode::EventMode ? SceneNames::SCENE_EVENT_REGULAR
                                                                   : SceneNames::SCENE_MODE_SELECT();
}

// ---- what the game mode allows
bool CurrentPlay::IsStoryMode() const { return PlayMode::Of(gameMode()).isStory; }
bool CurrentPlay::IsPCMode() const { return PlayMode::Of(gameMode()).isLandscape; }

bool CurrentPlay::HasLuckyStarBoostItem() const {
    // Goes by battleMode(), so a challenge has the item if the mode behind it has lucky stars.
    // Without a remote value the default of 1 leaves it on.
    return PlayMode::Of(battleMode()).hasLuckyStars &&
           RemoteConfig::GetRemoteInt(KeyOf(RemoteFeatureSwitch::LUCKY_STAR_BOOST_ITEM), 1) >= 1;
}
