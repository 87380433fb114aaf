#pragma once
#include "engine/Component.h"
#include "engine/Routine.h"

class ScrollView;
class WeekProgressionItem;

// The story from the current week on, as a row of weeks. After a week it shows what has been cleared, and which weeks that
// unlocks. After the last week it shows the whole story.
class WeekProgressionUI : public Component {
public:
    Ref<WeekProgressionItem> weekItemTemplate;
    Ref<SceneObject> weekContainer;
    Ref<ScrollView> scrollRect;
    bool isWholeStory = false; // also shows the weeks before the current one
    std::vector<int> newWeeks; // weeks that were just unlocked; they look locked until PlayAnimUnlockNextWeek

    void ScrollToWeek(int week, float seconds); // also selects the week
    void PlayAnimClearWeek(int week);           // celebrates this week or, with isWholeStory, all weeks
    void PlayAnimUnlockNextWeek();              // celebrates the selected week, then unlocks newWeeks

    void Describe(Fields& fields) override;
    void Wake() override;

private:
    bool IsNew(const WeekProgressionItem& item) const;
    Routine UnlockRoutine();
    Routine TickOffRoutine(); // ticks off all weeks, one after another
    void DrawWeekLinks(WeekProgressionItem& from) const;

    std::vector<Ref<WeekProgressionItem>> items;
    int selected = 0; // index of the selected week in `items`
};
