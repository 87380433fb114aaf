/*
 * Presents one achievement on the road map and answers touches on it. Show takes the texts,
 * colours and icons from the achievement and remembers whether the challenge is locked. OnClick
 * depends on that: it either hands the achievement to the listeners or only shakes the lock.
 */
#include "menus/challenges/ChallengeAchievementItemController.h"
#include "core/util/SoundEffects.h"
#include "engine/Palette.h"
#include "engine/Tween.h"
#include "engine/draw/Text.h"
#include "engine/ui/Image.h"
#include "menus/challenges/MapFigure.h"
#include "progression/challenges/ChallengeAchievement.h"

COMPONENT(ChallengeAchievementItemController, Component);

void ChallengeAchievementItemController::Describe(Fields& fields) {
    fields(FIELD(icon))(FIELD(floor))(FIELD(txtTitle))(FIELD(collectedIcon))(FIELD(byPassIcon))(FIELD(lockObject));
    fields.Command("OnClick", &ChallengeAchievementItemController::OnClick);
}

void ChallengeAchievementItemController::Show(const ChallengeAchievement& shown, const std::string& challenge, bool isClosed) {
    static constexpr const char* COLOURS[] = {"teal", "amber", "orange", "coral"}; // for each difficulty, from easy to hell
    achievement = &shown;
    isLocked = isClosed;
    bool isPassed = shown.IsGotOverIn(challenge), isByAds = shown.IsGotOverByAdsIn(challenge);
    // A pass by an ad counts as passed, too, so it has to be excluded here; the two icons never
    // appear together.
    SetShown(collectedIcon, isPassed && !isByAds);
    SetShown(byPassIcon, isPassed && isByAds);
    SetShown(lockObject, isLocked);
    txtTitle->text = shown.Title();
    txtTitle->colour = Palette::Get(isLocked ? "offText" : "white");
    // The difficulty's number is the index in COLOURS: 2 gives orange. A new difficulty needs a
    // colour there, or this reads beyond the array.
    floor->colour = Palette::Get(isLocked ? "slate" : COLOURS[int(shown.difficultMode)]);
    // Without a song, the figure keeps what it showed before.
    if (SongRef song = shown.GetSong()) icon->ShowOpponentOf(*song);
    icon->Light(!isLocked);
}

void ChallengeAchievementItemController::Open() {
    SetShown(lockObject, false);
    icon->Play("Hey");
    Punch(object, object->scale, {0.25f, 0.25f}, 0.5f, 3);
}

void ChallengeAchievementItemController::OnClick() {
    if (!isLocked) return OnPlayingChallengeEvent.Raise(*achievement);
    // Ends an earlier shake first, so that quick touches don't turn the lock with two shakes at
    // once.
    KillTweens(lockObject.Get(), true);
    ShakeAngle(lockObject, 20, 0.4f, 5);
    SoundEffects::Play("se_bt_cancel");
}
