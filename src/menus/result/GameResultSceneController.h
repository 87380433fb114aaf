#pragma once
#include "flow/SceneController.h"
#include "match/ActiveBoostState.h"
#include "songs/Song.h"

class Sheet;
struct SongRef;

// The scene after a song. The battle has stored all that the song has earned, and left its stage here; the panel shows the
// result, and this knows the ways on.
class GameResultSceneController : public SceneController {
public:
    inline static Ref<GameResultSceneController> ins;

    Ref<SceneObject> gGameResult, gWeekClear; // the second one after the last song of a story week; none: it goes on at once
    Ref<SceneObject> gWeekClearXmas;          // snow and lights on that; may be missing
    Ref<SceneObject> stage;                   // that of the song, for a result that is opened without a battle

    // Each offers one boost to who has lost and tries again.
    Ref<Sheet> itemBoostUseAutoPopup, itemGhostTappingBoostUseAutoPopup, itemLuckyStarBoostUseAutoPopup;

    // ---- The first way counts.
    void OnBtnNextClick();
    void OnBtnClearWeekClick(); // on the feast for a week
    virtual void NextLevel();
    void PlayLevel(const SongRef& song); // another one
    void ReplayLevel();
    void WatchAdFor(const SongRef& song, void (GameResultSceneController::*play)());
    void OnBtnHomeClick();
    void GoBack() override { OnBtnHomeClick(); }
    bool IsLeft() const { return isLeft; }

    void Describe(Fields& fields) override;
    void Wake() override;
    void Start() override;

private:
    const Ref<Sheet>& OfferOf(ActiveBoostState::Boost boost) const; // none: it isn't offered
    Routine ShowBoostItemAutoUse();
    bool ShowWeekClearScreen(); // false: there is nothing to celebrate, or it has been seen
    bool Leave();               // false: it is being left already
    bool isLeft = false;
};
