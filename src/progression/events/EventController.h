#pragma once
#include "flow/SceneController.h"

class AudioClip;
class ScrollView;
class Text;
class WeekEventRegularItemUI;
class WeekEventRewardRegularItemUI;

// The page of an event. Its weeks open one after another; those that are open can be played as often as the player likes.
class EventController : public SceneController {
public:
    Asset<AudioClip> music;
    Ref<SceneObject> tListHolder; // of the weeks, each with its rewards below it
    Ref<ScrollView> scroller;     // which shows as many as there is room for
    Ref<WeekEventRegularItemUI> gWeekItem;
    Ref<WeekEventRewardRegularItemUI> gRewardItem;
    Ref<Text> txtName, txtDescription;
    Ref<Text> txtNext;          // of the button: what it does next
    Ref<SceneObject> countdown; // until the event ends
    Ref<Text> days, hours, minutes, seconds;

    void OnClickNext(); // collects what is due, else plays
    void OnClickQuit();
    void GoBack() override { OnClickQuit(); }
    void SelectWeek(Ref<SceneObject> row);
    void CollectReward(Ref<SceneObject> row);

    void Describe(Fields& fields) override;
    void Start() override;
    void Update() override;

private:
    struct Week {
        Ref<WeekEventRegularItemUI> item;
        Ref<WeekEventRewardRegularItemUI> reward; // none: it has no rewards
    };
    void BuildList();
    void Select(int week);
    void Collect(int week);
    void ShowNext();
    void Play(int week);

    std::vector<Week> weeks;
    int selectedWeek = 0;
    bool isLeaving = false;
};
