#pragma once
#include "battle/ResultHandOver.h"
#include "battle/ground/StageAnimations.h"
#include "engine/Event.h"
#include "engine/Routine.h"

class Animator;

// How a play is interrupted, goes on, ends and is left. Whatever comes when, and in whatever order: notes and music stay
// together, and the play has one result at most.
class BattleFlow {
public:
    enum GameState : int {
        PREPARING, // and each count-in
        PLAYING,
        PAUSE,
        GAME_OVER,
        PRE_GAME_OVER, // the song has ended, or the battle is being left
        PAUSE_TUTORIAL // the music waits, touches count
    };
    explicit BattleFlow(GameController& battle) : handOver(battle), battle(battle) {}

    void Enter(GameState next);
    GameState gameState = PREPARING; // changes only there
    bool canTouchedNote = true;      // no menu lies over the notes

    Event<> onCountIn;      // the song begins, or goes on; see UntilMusic
    Event<> onGameOver;     // the battle is lost: show it, then call CheckAndShowRevivalPopup
    Event<> onRevivalOffer; // health has run out: call Revival or gameOver. Without listeners the song is lost
    Event<> onSongEnded;    // won or lost, and its result is there
    ResultHandOver handOver;

    void Watch();                // for what can interrupt it
    void Begin();                // a song, of which there may be several in a scene
    void StartFrom(double time); // of the song, after a count-in
    void Rewind(double seconds); // the same, that far back. What has been played doesn't come again
    double UntilMusic() const;   // seconds until the song is heard, below 0 since then; while IsOn

    // ---- interruptions
    void PauseTutorial(); // the lesson holds the song, and waits for a touch
    void ResumeTutorial();
    void PauseGame();
    void ResumeGame();             // after a count-in
    void ResumeGameAndGetReward(); // from a little further back, and with a lucky star: for a look at a banner
    void OnPaused(bool isAway);    // the application
    void OnAudioOutputChanged();

    void StartSlowMotion(); // of all but the music
    void FinishSlowMotion();
    void SetSlowMotionInTime(int seconds);

    // ---- the end
    void EndSong();
    void PreGameOver();
    bool MayRevive() const;
    void CheckAndShowRevivalPopup();
    void Revival(bool isFreeRevival); // a free one gives half of the health
    void gameOver();
    void BreakOff(); // a song that is played: neither won nor lost
    void GoToResultScreen(GameResult result);
    bool IsDone() const { return isResultShown; }
    bool IsLeft() const { return isLeft; } // by one of the ways out
    bool IsOn() const;                     // the song runs, or is about to
    bool IsHeldByAbsence() const;          // it would, had the player not left the application

    // ---- ways out, at any time. The first one counts.
    void ReplayLevel();
    void PreviousLevel();
    void NextLevel();
    void DebugNextGame(int place); // the song there in the list
    void GoToHome();               // to the menu from which the song was chosen

private:
    enum Cause : int { PLAYER, APPLICATION, OUTPUT };
    void Interrupt(Cause cause);
    void ShowNotes(bool areShown);
    void GoOn(); // after a pause
    void CountIn();
    Routine StartCountdownRoutine();
    void HoldStage();
    void ResumeStageMedia();

    void ShowScenes(bool isWon, void (BattleFlow::*next)()); // of the stage, if it has any
    bool PassFirstSong();                                    // false: this was another one
    SceneObject* LastWord(bool isFirstSong) const;
    void FinishSong();
    Routine ShowResult();
    Routine PlayLoseSequence();
    void FinishLoseSequence();

    bool Leave(); // false: it is being left already

    GameController& battle;
    RoutineHandle countdown, slowMotion;
    bool isResultShown = false, isLeft = false;
    double countInEnd = 0;                             // of the game's time: notes set out, if there are any before the music
    Cause pausedBy = PLAYER;                           // only what has interrupted a play lets it go on by itself
    std::vector<std::pair<Ref<Animator>, float>> held; // what stands still on the stage, with its speed
};
