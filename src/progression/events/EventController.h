#pragma once
#include "flow/SceneController.h"

class AudioClip;
class ScrollView;
class Text;
class WeekEventRegularItemUI;
class WeekEventRewardRegularItemUI;

// The page of an event. Its weeks open one after another; the open ones can be played as often as the player likes.
class EventController : public SceneController {
public:
    Asset<AudioClip> music;
    Ref<SceneObject> tListHolder; // parent of the weeks and their rewards
    Ref<ScrollView> scroller;
    Ref<WeekEventRegularItemUI> gWeekItem;
    Ref<WeekEventRewardRegularItemUI> gRewardItem;
    Ref<Text> txtName, txtDescription;
    Ref<Text> txtNext;
    Ref<SceneObject> countdown; // time until the event ends; hidden if it has no end
    Ref<Text> days, hours, minutes, seconds;

    static void EnterEventMode(); // opens the song list of eventService.currentEvent
    static void QuitEventMode();  // opens the story's list again

    void OnClickNext(); // collects the first reward that is due, else plays the selected week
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
        Ref<WeekEventRewardRegularItemUI> reward; // null: the week has no rewards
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
