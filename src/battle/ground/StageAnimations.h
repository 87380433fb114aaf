#pragma once
#include "engine/Callback.h"
#include "engine/Component.h"

class AudioClip;
class GameController;

// The short scenes that a stage shows before its song, after a won one and after a lost one. One follows another; the player may
// skip those that allow it.
class StageAnimations {
public:
    using List =
        std::vector<Ref<SceneObject>>; // each with an Animator, whose first clip is shown once, or with a conversation or a video

    explicit StageAnimations(GameController& game) : game(game) {}

    static bool AreShown();                                         // everywhere, or in the story alone
    void PlayBeforeSong(const List& animations, Callback whenOver); // at once where there are none, and when it is played again
    void DestroyStartAnimations();
    void PlayAfterSong(bool isWon, Callback whenOver);
    void ClearStartEndAnimations(); // takes off the stage's lists what only a story shows, as all conversations
    void SkipAnimation();           // the one that is shown, and all behind it up to one that must be seen
    void SkipAnimationOld();        // all of them
    void Clear();                   // another song follows
    bool IsPlaying() const { return routine.IsRunning(); }

    Event<> onStarted, onEnded; // the head-up display makes room

private:
    List Made(List animations) const;
    void Play(const List& animations, const Asset<AudioClip>& music, float wait, Callback whenOver);
    Routine PlayAll(float wait);
    Routine PlayStageAnimation(Ref<SceneObject> animation);
    void Finish();

    GameController& game;
    List startAnimations, playingAnimations;
    RoutineHandle routine;
    Callback onAnimationsFinished;
};
