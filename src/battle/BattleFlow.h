#pragma once
#include "battle/GameState.h"
#include "battle/ResultHandOver.h"
#include "battle/ground/StageAnimations.h"
#include "engine/Event.h"
#include "engine/Routine.h"

class Animator;

// Pauses, resumes, ends and leaves a play. Whenever its functions are called, notes and music stay together, and a play has at
// most one result.
class BattleFlow {
public:
    explicit BattleFlow(GameController& battle) : handOver(battle), battle(battle) {}

    void Enter(GameState::Value next); // stops the music in all states but PREPARING and PLAYING
    bool canTouchedNote = true;        // false between PauseGame and ResumeGame

    Event<> onCountIn;      // a count-in starts; UntilMusic tells how long it takes
    Event<> onGameOver;     // the battle is lost: listeners show it, then call CheckAndShowRevivalPopup
    Event<> onRevivalOffer; // the player may go on: listeners call Revival or gameOver. Without listeners the song is lost
    Event<> onSongEnded;    // the song was won, lost or broken off, and its result is ready
    ResultHandOver handOver;

    void WatchAudioOutput();     // from now on, a change of the sound output pauses the battle
    void Begin();                // called for each song; a scene may play several
    void StartFrom(double time); // counts in, then plays from this song time
    void Rewind(double seconds); // counts in, then plays from `seconds` before now; notes that were played don't return
    double UntilMusic() const;   // seconds until the music sets in, negative once it plays; valid while gameState.IsOn()

    // ---- interruptions
    void PauseTutorial(); // the lesson stops the music until ResumeTutorial
    void ResumeTutorial();
    void PauseGame();
    void ResumeGame();             // counts in, then the song goes on
    void ResumeGameAndGetReward(); // goes on from a little earlier, with a lucky star as the reward for looking at a banner
    void OnPaused(bool isAway);    // isAway: the player has left the application; false: the player has come back
    void OnAudioOutputChanged();

    void StartSlowMotion(); // slows down everything but the music
    void FinishSlowMotion();
    void SetSlowMotionInTime(int seconds); // starts slow motion that ends after so many seconds

    // ---- the end
    void EndSong();                   // the song was played to its end, so it is won
    void PreGameOver();               // the player has no health left
    bool MayRevive() const;           // the player may go on after a defeat
    void CheckAndShowRevivalPopup();  // a defeat was shown: the player goes on, or the song is lost
    void Revival(bool isFreeRevival); // the player goes on after a defeat, with half as much health if that is free
    void gameOver();                  // the player doesn't go on after a defeat, so the song is lost
    void BreakOff();                  // ends the song neither won nor lost
    void GoToResultScreen(GameResult result);
    bool IsResultShown() const { return isResultShown; } // the result screen is open, or about to open
    bool IsLeft() const { return isLeft; }               // the player has left this play, for a menu or another song
    bool IsHeldByAbsence() const;                        // paused only because the player has left the application

    // ---- ways out, at any time. Only the first call counts.
    void ReplayLevel();
    void PreviousLevel();
    void NextLevel();
    void DebugNextGame(int place); // plays the song at this place of the list
    void GoToHome();               // leads to the menu from which the song was chosen

private:
    using enum GameState::Value;
    enum Cause : int { PLAYER, APPLICATION, SOUND_OUTPUT };
    void Interrupt(Cause cause);
    void ShowNotes(bool areShown);
    void GoOnAfterPause();
    void CountIn();
    Routine StartCountdownRoutine();
    void PauseStageMedia(); // stops the stage's clips and videos until ResumeStageMedia
    void ResumeStageMedia();

    void ShowScenes(bool isWon, Callback whenOver);         // shows the stage's closing scenes, if there are any
    bool PassFirstSong();                                   // false: this wasn't a new player's first song
    SceneObject* MakeClosingDialog(bool isFirstSong) const; // none: no dialog is due
    Routine ShowResult();
    Routine PlayLoseSequence();
    void FinishLoseSequence();

    bool Leave(); // false: the player is leaving already

    GameController& battle;
    RoutineHandle countdown, slowMotion;
    bool isResultShown = false, isLeft = false;
    double countInEnd = 0;   // game time at which the count-in ends and notes start to travel
    Cause pausedBy = PLAYER; // a play resumes by itself only when the cause of its pause is over
    std::vector<std::pair<Ref<Animator>, float>> stoppedAnimators; // clips that the pause has stopped, with their usual speeds
};
