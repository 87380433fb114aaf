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

    void Enter(GameState::Value next);
    bool canTouchedNote = true; // false between PauseGame and ResumeGame

    Event<> onCountIn;      // a count-in starts; UntilMusic tells how long it takes
    Event<> onGameOver;     // the battle is lost: listeners show it, then call CheckAndShowRevivalPopup
    Event<> onRevivalOffer; // the player may go on: listeners call Revival or gameOver. Without listeners the song is lost
    Event<> onSongEnded;    // the song was won, lost or broken off, and its result is ready
    ResultHandOver handOver;

    void Watch();                // pauses the battle when the sound output changes
    void Begin();                // called for each song; a scene may play several
    void StartFrom(double time); // counts in, then plays from this song time
    void Rewind(double seconds); // counts in, then plays from this much earlier; notes that were played don't return
    double UntilMusic() const;   // seconds until the music sets in, negative while it plays; valid while the song is on

    // ---- interruptions
    void PauseTutorial(); // the lesson stops the music until ResumeTutorial
    void ResumeTutorial();
    void PauseGame();
    void ResumeGame();             // counts in first
    void ResumeGameAndGetReward(); // goes on from a little earlier, with a lucky star as the reward for looking at a banner
    void OnPaused(bool isAway);    // isAway: the player has left the application
    void OnAudioOutputChanged();

    void StartSlowMotion(); // slows down everything but the music
    void FinishSlowMotion();
    void SetSlowMotionInTime(int seconds);

    // ---- the end
    void EndSong();
    void PreGameOver();
    bool MayRevive() const;
    void CheckAndShowRevivalPopup();
    void Revival(bool isFreeRevival); // a free revival gives half as much health
    void gameOver();
    void BreakOff(); // ends the song neither won nor lost
    void GoToResultScreen(GameResult result);
    bool IsDone() const { return isResultShown; }
    bool IsLeft() const { return isLeft; } // the player has left this play, for a menu or another song
    bool IsHeldByAbsence() const;          // paused only because the player has left the application

    // ---- ways out, at any time. Only the first call counts.
    void ReplayLevel();
    void PreviousLevel();
    void NextLevel();
    void DebugNextGame(int place); // plays the song at this place of the list
    void GoToHome();               // to the menu from which the song was chosen

private:
    using enum GameState::Value;
    enum Cause : int { PLAYER, APPLICATION, OUTPUT };
    void Interrupt(Cause cause);
    void ShowNotes(bool areShown);
    void GoOn(); // after a pause
    void CountIn();
    Routine StartCountdownRoutine();
    void HoldStage();
    void ResumeStageMedia();

    void ShowScenes(bool isWon, void (BattleFlow::*next)()); // shows the stage's closing scenes, if any, then calls `next`
    bool PassFirstSong();                                    // false: this wasn't a new player's first song
    SceneObject* LastWord(bool isFirstSong) const;
    void FinishSong();
    Routine ShowResult();
    Routine PlayLoseSequence();
    void FinishLoseSequence();

    bool Leave(); // false: the player is leaving already

    GameController& battle;
    RoutineHandle countdown, slowMotion;
    bool isResultShown = false, isLeft = false;
    double countInEnd = 0;   // game time at which the count-in ends and notes start to travel
    Cause pausedBy = PLAYER; // a play resumes by itself only when the cause of its pause is over
    std::vector<std::pair<Ref<Animator>, float>> stoppedAnimators; // with their speeds
};
