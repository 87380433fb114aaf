#pragma once
#include "engine/Component.h"
#include "songs/Difficulty.h"
#include "songs/PlayChoices.h"

// How the current or next song is played: game mode, difficulty, side and other choices, and what they allow. Lives through all
// scenes.
class CurrentPlay : public Component {
public:
    inline static Ref<CurrentPlay> ins;

    // ---- Which game mode? LevelController::listMode() decides what is unlocked or bought, and where the player returns to. All
    // else goes by these:
    GameMode gameMode() const;      // the mode in which the song is played, such as practice or a challenge
    GameMode battleMode() const;    // the mode whose battle is fought: for a challenge, the one that it asks for
    GameMode GetRecordMode() const; // the mode under which best plays are stored; some modes share them

    // ---- choices
    const PlayChoices& choices() const { return chosen; }
    void Choose(const PlayChoices& choices) { chosen = choices; } // replaces all earlier choices; the next menu resets them
    void PlayAs(GameMode mode) { chosen.mode = mode; }
    void TakeSide(bool isOpponents) { chosen.isSwapCharacter = isOpponents; }
    void TakeStageAndMusic(); // those that the player has chosen for a single play
    DifficultMode gameDifficultMode() const { return chosen.difficulty.value_or(ownDifficulty); }
    void ChooseDifficulty(DifficultMode difficulty, bool isForSong = false); // isForSong: only until the next menu
    bool isSelectPlayer1 = true;  // for two players on one screen: the one at the bottom sings the player's notes
    int tapAreaControlMode = 1;   // layout of the touch areas in landscape: 1, 2 or 3
    double timeStartLoadGame = 0; // Time::real when loading of the battle began

    // ---- this attempt at the song
    void Begin(bool again = false);
    int numRevival = 0;    // how often the player was revived
    bool isReplay = false; // the player has just played the same song

    // ---- scenes
    std::string GetSceneGameName(GameMode mode) const;
    std::string GetSceneGameName() const { return GetSceneGameName(gameMode()); }
    std::string GetSceneMenuName() const; // the menu in which the song was chosen

    // ---- what the game mode allows
    bool IsStoryMode() const;
    bool IsPracticeMode() const { return gameMode() == GameMode::PracticeFreePlay; }
    bool IsPlayScored() const { return !chosen.isBotPlay && !IsPracticeMode(); }
    bool IsPlayCounted() const { return IsPlayScored() && !chosen.IsPartChosen(); } // the play can earn rewards
    bool IsPCMode() const;                                                          // the game mode is played in landscape
    bool HasLuckyStarBoostItem() const;

    void Wake() override;

private:
    void TakeConfiguredDifficulty();

    PlayChoices chosen;
    DifficultMode ownDifficulty = DifficultMode::normal; // the player's last choice; before that, as configured
    bool isDifficultyChosen = false;
};
