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

    Ref<SceneObject> gGameResult;
    Ref<SceneObject> gWeekClear;     // celebrates a week of the story after its last song; null: the next song follows at once
    Ref<SceneObject> gWeekClearXmas; // snow and lights around gWeekClear, for the Christmas event; may be missing
    Ref<SceneObject> stage;          // a backdrop, only shown if no battle has left its stage in the scene

    // Sheets that offer a boost to players who have lost and try again: one sheet for each kind of boost.
    Ref<Sheet> itemBoostUseAutoPopup, itemGhostTappingBoostUseAutoPopup, itemLuckyStarBoostUseAutoPopup;

    // ---- ways to leave: only the first choice counts
    void OnBtnNextClick();
    void OnBtnClearWeekClick(); // leaves gWeekClear for the next song
    virtual void NextLevel();
    void PlayLevel(const SongRef& song); // opens this song instead of the next one
    void ReplayLevel();
    // Shows an ad that pays for one play of the song, then calls `play`.
    void WatchAdFor(const SongRef& song, void (GameResultSceneController::*play)());
    void OnBtnHomeClick();
    void GoBack() override { OnBtnHomeClick(); }
    bool IsLeft() const { return isLeft; } // a way to leave has been chosen

    void Describe(Fields& fields) override;
    void Wake() override;
    void Start() override;

private:
    const Ref<Sheet>& OfferOf(ActiveBoostState::Boost boost) const; // null: this boost isn't offered
    Routine ShowBoostItemAutoUse();
    bool ShowWeekClearScreen(); // false: no week was cleared, or gWeekClear was shown already
    bool Leave();               // false: another way to leave was chosen before
    bool isLeft = false;
};
