/*
 * Plays a stage's scenes one after another, before and after a song, in a single routine. Play
 * stores the list and the callback and starts PlayAll, which waits for each scene and ends in
 * Finish. Progress is kept in the isPlayed mark on each scene, not in an index: a skip sets marks
 * and starts the routine again from the front. ClearStartEndAnimations edits the stage's own
 * lists, so it has to run before they are played.
 */
#include "battle/ground/StageAnimations.h"
#include "audio/AudioManager2.h"
#include "battle/GameController.h"
#include "battle/ground/StageVideos.h"
#include "core/config/GameConfig.h"
#include "core/storage/PlayerDataKeys.h"
#include "engine/draw/Animator.h"
#include "engine/ui/Canvas.h"
#include "engine/video/VideoPlayer.h"
#include "songs/CurrentPlay.h"
#include "stage/IStageDialog.h"
#include "stage/InGameAnimationControl.h"
#include "stage/MapData.h"

// Adds the component where a scene has none, since playing and skipping both need a place for the
// isPlayed mark.
static InGameAnimationControl& ControlOf(SceneObject& animation) {
    auto* control = animation.Get<InGameAnimationControl>();
    return control ? *control : *animation.Add<InGameAnimationControl>();
}

// ---- which scenes are shown
// Conversations belong to the story, to a new player's first song (which begins the story), and to the nights of an event.
static bool IsTold() {
    const CurrentPlay& play = *CurrentPlay::ins;
    return play.IsStoryMode() || play.gameMode() == GameMode::EventMode || PlayerDataKeys::isPlayingTutorial;
}

bool StageAnimations::AreShown() { return GameConfig::IS_SHOW_ANIMATION_START_END_IN_FREEPLAY > 0 || IsTold(); }

void StageAnimations::ClearStartEndAnimations() {
    MapData& map = *battle.mapData;
    bool isTold = IsTold() && battle.stage.customMapId.empty(); // conversations on another song's stage are about that song
    // With scenes switched off everything is removed, otherwise only conversations that aren't
    // told here. Empty entries can stay, because PlayAll passes over them.
    auto isLeftOut = [isTold](auto& animation) {
        return !AreShown() || (!isTold && animation && animation->template Get<IStageDialog>());
    };
    for (List* list : {&map.listStartAnimation, &map.listEndAnimation, &map.listLoseAnimation}) std::erase_if(*list, isLeftOut);
}

// Replaces templates, which a stage may also name, by copies.
StageAnimations::List StageAnimations::Made(List animations) const {
    // The list is a parameter by value, so the stage's own list still names the templates
    // afterwards. Copies become children of the stage; objects that are no templates are played
    // themselves.
    for (auto& animation : animations) {
        if (!animation || !animation->IsTemplate()) continue;
        animation = animation->Clone(battle.mapData->object);
        animation->SetActive(false);
    }
    return animations;
}

void StageAnimations::PlayBeforeSong(const List& animations, Callback whenOver) {
    // A replay gets an empty list, for which Play calls whenOver at once.
    startAnimations = AreShown() && !CurrentPlay::ins->isReplay ? Made(animations) : List();
    Play(startAnimations, battle.mapData ? battle.mapData->backgroundMusicStart : nullptr, std::move(whenOver));
}

void StageAnimations::DestroyStartAnimations() {
    for (auto& shown : std::exchange(startAnimations, {}))
        if (shown) shown->Destroy();
}

void StageAnimations::Clear() {
    // The routine stops before its scenes are destroyed. The callback is dropped without being
    // called, so whoever waits for the end of the scenes hears nothing.
    routine.Stop();
    DestroyStartAnimations();
    playingAnimations.clear();
    onAnimationsFinished = {};
}

void StageAnimations::PlayAfterSong(bool isWon, Callback whenOver) {
    const MapData& map = *battle.mapData;
    Play(Made(isWon ? map.listEndAnimation : map.listLoseAnimation), map.backgroundMusicEnd, std::move(whenOver));
}

// ---- one scene after another
void StageAnimations::Play(const List& animations, const Asset<AudioClip>& music, Callback whenOver) {
    routine.Stop();
    // An empty list raises neither onStarted nor onEnded and leaves the music alone.
    if (animations.empty()) return whenOver();
    playingAnimations = animations;
    onAnimationsFinished = std::move(whenOver);
    onStarted.Raise();
    if (music) AudioManager2::Instance()->PlayBGMusicTemp(music, true);
    routine = battle.StartRoutine(PlayAll());
}

Routine StageAnimations::PlayAll() {
    for (std::size_t i = 0; i < playingAnimations.size(); i++)
        if (Ref<SceneObject> animation = playingAnimations[i]) co_await PlayStageAnimation(animation);
    Finish();
}

void StageAnimations::Finish() {
    playingAnimations.clear();
    onEnded.Raise();
    // The callback is taken out before it is called, and the list is already empty, so it may
    // start further scenes without having them wiped afterwards.
    if (Callback whenOver = std::exchange(onAnimationsFinished, {})) whenOver();
}

Routine StageAnimations::PlayStageAnimation(Ref<SceneObject> animation) {
    // The mark is set when a scene begins, not when it ends. After a skip the restarted routine
    // therefore hides the interrupted scene and goes on to the next.
    if (std::exchange(ControlOf(*animation).isPlayed, true)) {
        animation->SetActive(false);
        co_return;
    }
    if (animation->Get<Canvas>()) animation->SetParent(nullptr); // the stage moves, and the player may have enlarged it
    Ref<Animator> animator = animation->Get<Animator>();
    if (animator && animator->controller) {
        animation->SetActive(true);
        std::string first = animator->State();
        // The wait ends when the animator moves to another state, when the first state has run
        // through once (time 1), or when the animator is gone.
        co_yield Until([animator, first] { return !animator || animator->State() != first || animator->StateTime() >= 1; });
    } else if (auto* dialog = animation->Get<IStageDialog>()) {
        dialog->Load(Join("maps/", battle.song->id, "Dialogue"));
        // A conversation is over once its object is inactive or destroyed; nothing else is asked
        // of it.
        co_yield Until([animation] { return !animation || !animation->IsActive(); });
    } else if (animation->Get<VideoPlayer>())
        co_await StageVideos::PlayScene(animation);
    else
        co_return LogError("Co animation null hoac khong hop le: ", animation->Path());
    SetShown(animation, false);
}

// ---- skipping
void StageAnimations::SkipAnimation() {
    if (!IsPlaying()) return;
    // Say A is playing, B can be ignored and C can't. A is already marked, B gets its mark, and
    // the loop stops at C; the new routine hides A and B and plays C. The running scene is left
    // even if it can't be ignored, as its mark is set. If no scene holds the loop up, PlayAll runs
    // through to Finish, so the callback still comes.
    for (auto& animation : playingAnimations) {
        if (!animation) continue;
        InGameAnimationControl& control = ControlOf(*animation);
        if (!control.isPlayed && !control.canIgnore) break;
        control.isPlayed = true;
    }
    routine.Stop();
    routine = battle.StartRoutine(PlayAll());
}

void StageAnimations::SkipAnimationOld() {
    if (!IsPlaying()) return;
    routine.Stop();
    // Hides the scenes without asking canIgnore. Finish is called here because the stopped routine
    // no longer gets to it.
    for (auto& animation : playingAnimations) SetShown(animation, false);
    Finish();
}
