/*
 * Plays a list of stage scenes one after another in a single routine and then calls back. Play
 * stores the list and the callback, and PlayAll works through them; without scenes, or where they
 * aren't shown, the callback comes at once. Skipping marks scenes as played and starts the routine
 * again, which then hides the marked ones and goes on with the next.
 */
#include "battle/StageAnimations.h"
#include "audio/AudioManager2.h"
#include "battle/GameController.h"
#include "core/config/GameConfig.h"
#include "engine/draw/Animator.h"
#include "songs/LevelController.h"
#include "stage/InGameAnimationControl.h"
#include "stage/MapData.h"

// Adds the control where a scene has none, so that its played mark can be kept.
static InGameAnimationControl& ControlOf(SceneObject& animation) {
    auto* control = animation.Get<InGameAnimationControl>();
    return control ? *control : *animation.Add<InGameAnimationControl>();
}

static bool AreShown() { return GameConfig::IS_SHOW_ANIMATION_START_END_IN_FREEPLAY || LevelController::ins->IsStoryMode(); }

void StageAnimations::PlayBeforeSong(Callback whenOver) {
    const MapData& map = *game.mapData;
    Play(map.listStartAnimation, map.backgroundMusicStart, 0, std::move(whenOver));
}
void StageAnimations::PlayAfterSong(bool isWon, Callback whenOver) {
    const MapData& map = *game.mapData;
    Play(isWon ? map.listEndAnimation : map.listLoseAnimation, map.backgroundMusicEnd, GameConfig::ANIM_TIME,
         std::move(whenOver));
}
void StageAnimations::Play(const List& animations, const Asset<AudioClip>& music, float wait, Callback whenOver) {
    routine.Stop();
    if (animations.empty() || !AreShown()) return whenOver();
    playingAnimations = animations;
    onAnimationsFinished = std::move(whenOver);
    onStarted.Raise();
    if (music) AudioManager2::Instance()->PlayBGMusicTemp(music, true);
    routine = game.Run(PlayAll(wait));
}

Routine StageAnimations::PlayAll(float wait) {
    if (wait > 0) co_yield Seconds(wait);
    for (std::size_t i = 0; i < playingAnimations.size(); i++)
        if (Ref<SceneObject> animation = playingAnimations[i]) co_await PlayStageAnimation(animation);
    playingAnimations.clear();
    onEnded.Raise();
    // The member is emptied before the call, because the callback may start other scenes and store
    // a new callback.
    if (Callback whenOver = std::exchange(onAnimationsFinished, {})) whenOver();
}

Routine StageAnimations::PlayStageAnimation(Ref<SceneObject> animation) {
    // Marked at the start, not the end, so that a restarted routine passes over a scene that was
    // cut short.
    if (std::exchange(ControlOf(*animation).isPlayed, true)) {
        animation->SetActive(false);
        co_return;
    }
    Ref<Animator> animator = animation->Get<Animator>();
    if (!animator || !animator->controller) co_return LogError("Co animation null hoac khong hop le: ", animation->Path());
    animation->SetActive(true);
    std::string first = animator->State();
    // Ends when the animator is gone, has left its first state or has finished it, so a looping
    // clip doesn't hold up the song.
    co_yield Until([animator, first] { return !animator || animator->State() != first || animator->StateTime() >= 1; });
    SetShown(animation, false);
}

void StageAnimations::SkipAnimation() {
    if (!IsPlaying()) return;
    for (auto& animation : playingAnimations) {
        if (!animation) continue;
        InGameAnimationControl& control = ControlOf(*animation);
        // The scene on show is already marked. With A on show, B ignorable and C not, A and B are
        // skipped and C plays next.
        if (!control.isPlayed && !control.canIgnore) break;
        control.isPlayed = true;
    }
    routine.Stop();
    // Starts without the wait; the stored callback is kept and still comes at the end.
    routine = game.Run(PlayAll(0));
}
