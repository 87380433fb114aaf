#pragma once
#include "engine/Component.h"
#include "songs/Difficulty.h"
#include "songs/PlayChoices.h"

struct PlayMode;
struct Song;

// How a song is played, the next one or the one that is on: in which mode, how hard, on which side, and what that allows. It
// stays over all scenes.
class CurrentPlay : public Component {
public:
    inline static Ref<CurrentPlay> ins;

    // The list that the player is in. What he owns, buys and goes on to is asked of it, also while a song of it is played in
    // another way.
    GameMode listMode() const { return modeOfList; }
    GameMode gameMode() const { return chosen.mode.value_or(modeOfList); }

    const PlayChoices& choices() const { return chosen; }
    void Choose(const PlayChoices& choices) { chosen = choices; } // in place of all from before; the next menu takes them back
    void PlayAs(GameMode way) { chosen.mode = way; }              // the same song in another way
    void TakeSide(bool isOpponents) { chosen.isSwapCharacter = isOpponents; }
    DifficultMode gameDifficultMode() const { return chosen.difficulty.value_or(ownDifficulty); }
    void ChooseDifficulty(DifficultMode difficulty, bool isForSong = false); // else it is the player's own from now on
    bool isSelectPlayer1 = true;  // where two play on one screen: the player at the bottom is the song's own
    int tapAreaControlMode = 1;   // where the fingers go in landscape: 1, 2 or 3
    double timeStartLoadGame = 0; // in real time

    // ---- the song's turn
    void Begin(bool again = false);
    int numRevival = 0;    // in this song
    bool isReplay = false; // it has just been played

    // ---- where
    std::string GetSceneGameName(GameMode mode) const;
    std::string GetSceneGameName() const { return GetSceneGameName(gameMode()); }
    std::string GetSceneMenuName() const; // from which the song was chosen

    // ---- what the mode has
    bool IsStoryMode() const;
    bool IsPracticeMode() const { return gameMode() == GameMode::PracticeFreePlay; }
    bool IsPlayScored() const { return !chosen.isBotPlay && !IsPracticeMode(); }
    bool IsPlayCounted() const { return IsPlayScored() && !chosen.IsPartChosen(); } // else it earns nothing
    bool IsPCMode() const;                                                          // in landscape
    bool HasLuckyStarBoostItem() const;
    const PlayMode& Played() const;               // a challenge has what the mode has in which it is played
    GameMode GetOpenMode(const Song& song) const; // the present one, or the list's where the song isn't open in it
    GameMode GetRecordMode() const;               // whose list has the best plays of a song

    void Wake() override;

private:
    friend class LevelController; // has the list
    void TakeConfiguredDifficulty();

    PlayChoices chosen;
    GameMode modeOfList = GameMode::FreePlay;
    DifficultMode ownDifficulty = DifficultMode::normal; // the configured one until the player has chosen
    bool isDifficultyChosen = false;
};
