#pragma once
#include "battle/ResultHandOver.h"
#include "battle/StageAnimations.h"
#include "engine/Event.h"
#include "engine/Routine.h"

class Animator;

// How a play is interrupted, goes on, ends and is left. Whatever comes when, and in whatever order: notes and music stay
// together, and the play has one result at most.
class BattleFlow {
public:
    explicit BattleFlow(GameController& battle) : handOver(battle), battle(battle) {}

    Event<> onCountIn;      // the song begins, or goes on, in two seconds
    Event<> onRevivalOffer; // health has run out: call Revival or gameOver. Without listeners the song is lost
    ResultHandOver handOver;

    void Watch();                // for what can interrupt it
    void StartFrom(double time); // of the song, after a count-in
    void Rewind(double seconds); // the same, that far back. What has been played doesn't come again

    // ---- interruptions
    void PauseGame();
    void ResumeGame();          // after a count-in
    void OnPaused(bool isAway); // the application
    void OnAudioOutputChanged();

    // ---- the end
    void EndSong();
    void PreGameOver();
    void Revival(bool isFreeRevival); // a free one gives half of the health
    void gameOver();
    void GoToResultScreen(GameResult result);

    // ---- ways out, at any time
    void ReplayLevel();
    void GoToHome();

private:
    enum Cause : int { PLAYER, APPLICATION, OUTPUT };
    void Interrupt(Cause cause);
    void CountIn();
    Routine StartCountdownRoutine();
    void ShowScenes(bool isWon, void (BattleFlow::*next)()); // of the stage, if it has any
    void FinishSong();
    Routine PlayLoseSequence();
    void CheckAndShowRevivalPopup();
    void HoldStage();
    void ResumeStageMedia();
    void Leave(const std::string& scene);
    bool IsOn() const; // it runs, or is about to

    GameController& battle;
    RoutineHandle countdown;
    bool isGameStarted = false;
    double lead = 0;                                   // seconds by which the notes have to come before the music goes on
    Cause pausedBy = PLAYER;                           // only what has interrupted a play lets it go on by itself
    std::vector<std::pair<Ref<Animator>, float>> held; // what stands still on the stage, with its speed
};
