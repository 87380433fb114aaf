#pragma once
#include "flow/SceneController.h"
#include "match/ActiveBoostState.h"
#include "songs/Song.h"

class Sheet;
struct SongRef;

// The scene after a song. The battle has stored what was earned, and its stage stays behind the result. This component leads to
// the next scene.
class GameResultSceneController : public SceneController {
public:
    inline static Ref<GameResultSceneController> ins;

    Ref<SceneObject> gGameResult, gWeekClear; // gWeekClear: after the last song of a story week; null: goes on without it
    Ref<SceneObject> gWeekClearXmas;          // snow and lights on gWeekClear; optional
    Ref<SceneObject> stage;                   // only shown if no battle has left its stage here

    // Each offers one boost to players who have lost and try again.
    Ref<Sheet> itemBoostUseAutoPopup, itemGhostTappingBoostUseAutoPopup, itemLuckyStarBoostUseAutoPopup;

    // ---- ways to leave: only the first choice counts
    void OnBtnNextClick();
    void OnBtnClearWeekClick(); // button on gWeekClear
    virtual void NextLevel();
    void PlayLevel(const SongRef& song); // instead of the next song
    void ReplayLevel();
    void WatchAdFor(const SongRef& song, void (GameResultSceneController::*play)());
    void OnBtnHomeClick();
    void GoBack() override { OnBtnHomeClick(); }
    bool IsLeft() const { return isLeft; }

    void Describe(Fields& fields) override;
    void Wake() override;
    void Start() override;

private:
    const Ref<Sheet>& OfferOf(ActiveBoostState::Boost boost) const; // null: this boost isn't offered
    Routine ShowBoostItemAutoUse();
    bool ShowWeekClearScreen(); // false: no week was cleared, or its screen was shown already
    bool Leave();               // false: the scene is being left already
    bool isLeft = false;
};
