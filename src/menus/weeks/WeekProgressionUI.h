#pragma once
#include "engine/Component.h"
#include "engine/Routine.h"

class ScrollView;
class WeekProgressionItem;

// The way of the story from the current week on. After a week it shows what has been cleared, and which weeks that opens; after
// the last one the whole story.
class WeekProgressionUI : public Component {
public:
    Ref<WeekProgressionItem> weekItemTemplate;
    Ref<SceneObject> weekContainer;
    Ref<ScrollView> scrollRect;
    bool isWholeStory = false;
    std::vector<int> newWeeks; // have just been opened: they look locked until PlayAnimUnlockNextWeek

    void ScrollToWeek(int week, float seconds); // and selects it
    void PlayAnimClearWeek(int week);
    void PlayAnimUnlockNextWeek();

    void Describe(Fields& fields) override;
    void Wake() override;

private:
    bool IsNew(const WeekProgressionItem& item) const;
    Routine UnlockRoutine();
    Routine TickRoutine();
    void DrawWeekLinks(WeekProgressionItem& from) const;

    std::vector<Ref<WeekProgressionItem>> items;
    int selected = 0; // its place
};
