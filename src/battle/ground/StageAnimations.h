#pragma once
#include "engine/Callback.h"
#include "engine/Component.h"

class AudioClip;
class GameController;

// The short scenes that a stage shows before its song, after a victory and after a defeat. The player may skip those that allow
// it.
class StageAnimations {
public:
    // Each object has an Animator, whose first clip is shown once, or a conversation or a video.
    using List = std::vector<Ref<SceneObject>>;

    explicit StageAnimations(GameController& battle) : battle(battle) {}

    static bool AreShown(); // false: only the story has such scenes, and this is another mode
    // Without scenes, or when a song is replayed, whenOver is called at once.
    void PlayBeforeSong(const List& animations, Callback whenOver);
    void DestroyStartAnimations();
    void PlayAfterSong(bool isWon, Callback whenOver);
    void ClearStartEndAnimations(); // removes scenes that only belong to the story, such as conversations
    void SkipAnimation();           // skips to the next scene that has to be seen
    void SkipAnimationOld();        // skips all scenes
    void Clear();                   // called before the next song
    bool IsPlaying() const { return routine.IsRunning(); }

    Event<> onStarted, onEnded; // tell the head-up display to make room, and to return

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
