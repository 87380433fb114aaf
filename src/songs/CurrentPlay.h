#pragma once
#include "engine/Component.h"
#include "songs/Difficulty.h"
#include "songs/PlayChoices.h"

// How the present or next song is played: game mode, difficulty, side and other choices. Lives through all scenes.
class CurrentPlay : public Component {
public:
    inline static Ref<CurrentPlay> ins;

    // ---- Game modes. What is unlocked or bought, and where the player returns to, depends on LevelController::listMode().
    GameMode gameMode() const;      // the mode in which the song is played, such as practice or a challenge
    GameMode battleMode() const;    // like gameMode(), but during a challenge the mode in which the challenge has to be won
    GameMode GetRecordMode() const; // the mode under which best plays are stored; some modes share their best plays

    // ---- choices
    const PlayChoices& choices() const { return chosen; }
    void Choose(const PlayChoices& choices) { chosen = choices; } // replaces all earlier choices; the next menu resets them
    void ChooseMode(GameMode mode) { chosen.mode = mode; }
    void ChooseSide(bool isOpponents) { chosen.isSwapCharacter = isOpponents; }
    void TakeStageAndMusic(); // adds the other stage and music that the player has selected, if the game mode allows that
    DifficultMode gameDifficultMode() const { return chosen.difficulty.value_or(ownDifficulty); }
    void ChooseDifficulty(DifficultMode difficulty, bool isForSong = false); // isForSong: only until the next menu
    bool isSelectPlayer1 = true; // for two players on one screen: the one at the bottom sings the player's notes
    int tapAreaControlMode = 1;  // layout of the touch areas in landscape: 1, 2 or 3

    // ---- this attempt at the song
    void BeginAttempt(bool isSameSong = false);
    int numRevival = 0;           // how often the player was revived
    bool isReplay = false;        // the player has just played the same song
    double timeStartLoadGame = 0; // Time::real when loading of the battle began

    // ---- scenes
    std::string GetSceneGameName(GameMode mode) const; // the scene with the battle of this game mode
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
    DifficultMode ownDifficulty = DifficultMode::normal; // the player's usual difficulty; as configured until the first choice
    bool isDifficultyChosen = false;                     // ownDifficulty is a choice of the player
};
