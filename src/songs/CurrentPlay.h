#pragma once
#include "engine/Component.h"
#include "songs/Difficulty.h"
#include "songs/PlayChoices.h"

struct PlayMode;
struct Song;

// How the current or next song is played: game mode, difficulty, side and other choices, and what they allow. Lives through all
// scenes.
class CurrentPlay : public Component {
public:
    inline static Ref<CurrentPlay> ins;

    // listMode is the game mode whose song list the player has opened. It decides what is unlocked or bought, and which song
    // comes next. gameMode is the one in which the song is played; it can differ, for example for practice.
    GameMode listMode() const { return modeOfList; }
    GameMode gameMode() const { return chosen.mode.value_or(modeOfList); }

    const PlayChoices& choices() const { return chosen; }
    void Choose(const PlayChoices& choices) { chosen = choices; } // replaces all earlier choices; the next menu resets them
    void PlayAs(GameMode mode) { chosen.mode = mode; }            // plays the song in another game mode than the list's
    void TakeSide(bool isOpponents) { chosen.isSwapCharacter = isOpponents; }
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
    const PlayMode& Played() const; // for a challenge: the game mode in which it is played
    // For playing `song` next: gameMode if that has rising notes and the song has them unlocked, else listMode.
    GameMode GetOpenMode(const Song& song) const;
    GameMode GetRecordMode() const; // the game mode under which best plays are stored

    void Wake() override;

private:
    friend class LevelController; // sets modeOfList
    void TakeConfiguredDifficulty();

    PlayChoices chosen;
    GameMode modeOfList = GameMode::FreePlay;
    DifficultMode ownDifficulty = DifficultMode::normal; // the player's last choice; before that, as configured
    bool isDifficultyChosen = false;
};
