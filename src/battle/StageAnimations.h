#pragma once
#include "engine/Callback.h"
#include "engine/Component.h"

class AudioClip;
class GameController;
class InGameAnimationControl;

// The short scenes that a stage shows before its song, after a won one and after a lost one. One follows another; the player may
// skip those that allow it.
class StageAnimations {
public:
    using List = std::vector<Ref<SceneObject>>; // each with an Animator, whose first clip is shown once

    explicit StageAnimations(GameController& game) : game(game) {}

    void PlayBeforeSong(Callback whenOver); // at once where there are none
    void PlayAfterSong(bool isWon, Callback whenOver);
    void SkipAnimation(); // the one that is shown, and all behind it up to one that must be seen
    bool IsPlaying() const { return routine.IsRunning(); }

    Event<> onStarted, onEnded; // the head-up display makes room

private:
    void Play(const List& animations, const Asset<AudioClip>& music, float wait, Callback whenOver);
    Routine PlayAll(float wait);
    Routine PlayStageAnimation(Ref<SceneObject> animation);

    GameController& game;
    List playingAnimations;
    RoutineHandle routine;
    Callback onAnimationsFinished;
};
