#pragma once
#include "engine/Callback.h"
#include "engine/Component.h"

class AudioClip;
class GameController;

// The short scenes that a stage shows before its song, after a victory and after a defeat. Some of them can be skipped.
class StageAnimations {
public:
    // Each object has an Animator, whose first clip is shown once, or a conversation or a video.
    using List = std::vector<Ref<SceneObject>>;

    explicit StageAnimations(GameController& battle) : battle(battle) {}

    static bool AreShown();         // false: only the story has such scenes, and the present mode is another one
    void ClearStartEndAnimations(); // removes scenes that only belong to the story, such as conversations

    // ---- whenOver is called at once if there are no scenes. A song that is replayed has none before it
    void PlayBeforeSong(const List& animations, Callback whenOver);
    void DestroyStartAnimations();
    void PlayAfterSong(bool isWon, Callback whenOver);
    void SkipAnimation();    // skips to the next scene that can't be skipped
    void SkipAnimationOld(); // skips all scenes
    void Clear();            // called before the next song
    bool IsPlaying() const { return routine.IsRunning(); }

    Event<> onStarted, onEnded; // the first scene begins; the last one is over

private:
    List Made(List animations) const;
    void Play(const List& animations, const Asset<AudioClip>& music, Callback whenOver);
    Routine PlayAll();
    Routine PlayStageAnimation(Ref<SceneObject> animation);
    void Finish();

    GameController& battle;
    List startAnimations, playingAnimations;
    RoutineHandle routine;
    Callback onAnimationsFinished;
};
