#include "songs/CurrentPlay.h"
#include "core/PlayMode.h"
#include "core/SceneNames.h"
#include "core/config/GameConfig.h"
#include "core/config/ObjectEnableConditions.h"
#include "core/config/RemoteConfig.h"
#include "core/config/RemoteFeatureSwitch.h"
#include "engine/Log.h"
#include "engine/Scenes.h"
#include "songs/Song.h"
#include <algorithm>

COMPONENT(CurrentPlay, Component);

void CurrentPlay::Wake() {
    ins = this;
    ObjectEnableByGameModeCondition::currentGameMode = [] { return ins ? ins->gameMode() : GameMode::FreePlay; };
    TakeConfiguredDifficulty();
    Scenes::onLoaded.Add(this, [this](const std::string& scene) {
        if (SceneNames::IsMenu(scene)) Choose({});
    });
}

void CurrentPlay::TakeConfiguredDifficulty() {
    if (!isDifficultyChosen) ownDifficulty = DifficultMode(std::clamp(GameConfig::DEFAULT_GAME_DIFFICULT_MODE, 0, 3));
}

void CurrentPlay::ChooseDifficulty(DifficultMode difficulty, bool isForSong) {
    chosen.difficulty = difficulty;
    if (isForSong) return;
    ownDifficulty = difficulty;
    isDifficultyChosen = true;
}

void CurrentPlay::Begin(bool again) {
    numRevival = 0;
    isReplay = again;
}

// ---- scenes
std::string CurrentPlay::GetSceneGameName(GameMode mode) const {
    if (mode != GameMode::Challenge) return PlayMode::Of(mode).scene;
    const char* scene = PlayMode::Of(chosen.gameModeChallenge).challengeScene;
    return scene ? scene : Join(SceneNames::SCENE_GAME_CHALLENGE, NameOf(chosen.gameModeChallenge));
}

std::string CurrentPlay::GetSceneMenuName() const {
    return modeOfList == GameMode::EventMode ? SceneNames::SCENE_EVENT_REGULAR : SceneNames::SCENE_MODE_SELECT();
}

// ---- what the game mode allows
const PlayMode& CurrentPlay::Played() const {
    return PlayMode::Of(gameMode() == GameMode::Challenge ? chosen.gameModeChallenge : gameMode());
}

bool CurrentPlay::IsStoryMode() const { return PlayMode::Of(gameMode()).isStory; }
bool CurrentPlay::IsPCMode() const { return PlayMode::Of(gameMode()).isLandscape; }

bool CurrentPlay::HasLuckyStarBoostItem() const {
    return Played().hasLuckyStars && RemoteConfig::GetRemoteInt(KeyOf(RemoteFeatureSwitch::LUCKY_STAR_BOOST_ITEM), 1) >= 1;
}

GameMode CurrentPlay::GetOpenMode(const Song& song) const {
    bool isRising = PlayMode::Of(modeOfList).rising == gameMode() && song.hasNoteUpMode && song.IsNoteUpUnlocked(modeOfList);
    return isRising ? gameMode() : modeOfList;
}

GameMode CurrentPlay::GetRecordMode() const {
    using enum GameMode;
    switch (gameMode()) {
    case StoryMode: return FreePlay;
    case StoryModeNoteUp:
    case FreePlayNoteUpLandscape: return FreePlayNoteUp;
    default: return gameMode();
    }
}
