/*
 * Clones an item for each week to show, then plays what a cleared week changes. newWeeks has to be
 * filled before ScrollToWeek, which makes these weeks look locked and picks the selected item;
 * PlayAnimUnlockNextWeek then reveals them. With isWholeStory, which must be set before Wake, each
 * week counts as selected, so each draws its lines, and the clear marks come back one by one.
 */
#include "menus/weeks/WeekProgressionUI.h"
#include "core/util/SoundEffects.h"
#include "engine/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "menus/weeks/WeekProgressionItem.h"
#include "songs/LevelController.h"
#include "songs/Weeks.h"
#include <algorithm>

COMPONENT(WeekProgressionUI, Component);

void WeekProgressionUI::Describe(Fields& fields) {
    fields(FIELD(weekItemTemplate))(FIELD(weekContainer))(FIELD(scrollRect))(FIELD(isWholeStory));
}

void WeekProgressionUI::Wake() {
    constexpr int MOST = 10; // weeks that are shown, unless it is the whole story
    const LevelController& level = *LevelController::ins;
    for (const WeekInfo& week : level.weeksInfo) {
        if (!isWholeStory && (week.week < level.currentWeek || items.size() == MOST)) continue;
        auto* item = weekItemTemplate->object->Clone(weekContainer.Get())->Get<WeekProgressionItem>();
        item->item = week;
        items.push_back(item);
    }
    // Places the clones now, since DrawWeekLinks measures the lines between their positions.
    weekContainer->Get<Layout>()->Arrange();
}

bool WeekProgressionUI::IsNew(const WeekProgressionItem& item) const { return std::ranges::count(newWeeks, item.item.week) > 0; }

void WeekProgressionUI::ScrollToWeek(int week, float seconds) {
    for (std::size_t i = 0; i < items.size(); i++) {
        WeekProgressionItem& item = *items[i];
        bool isSelected = isWholeStory || item.item.week == week;
        item.Show();
        item.SetWeekSelected(isSelected);
        if (isWholeStory) item.clearIcon->colour.a = 0; // PlayAnimClearWeek shows these marks later
        if (IsNew(item)) item.lockIcon->colour.a = 1;
        if (!isSelected) {
            item.DisableAllLine();
            continue;
        }
        // The clear mark waits for UnlockRoutine to fade it in.
        if (!newWeeks.empty()) item.clearIcon->colour.a = 0;
        // Must come before DrawWeekLinks, which counts distances from selected. In the whole story
        // it ends on the last item, so the view scrolls close to the end of the row.
        selected = int(i);
        DrawWeekLinks(item);
    }
    // Item 3 of 10 scrolls to 0.3 of the range, the last one to 0.9. Without the check, an empty
    // row would divide by zero.
    float part = items.empty() ? 0 : float(selected) / items.size();
    scrollRect->ScrollTo({scrollRect->Range().x * part, 0}, seconds);
}

void WeekProgressionUI::DrawWeekLinks(WeekProgressionItem& from) const {
    from.DisableAllLine();
    from.DrawLinks([&](const std::string& id) -> std::optional<WeekProgressionItem::Link> {
        auto next = std::ranges::find_if(items, [&id](auto& item) { return item->item.weekId == id; });
        if (next == items.end()) return {};
        const WeekProgressionItem& to = **next;
        Vec way = to.object->LocalAt() - from.object->LocalAt();
        // The line to a new week keeps the colour of a locked one until UnlockRoutine has emptied
        // newWeeks.
        return WeekProgressionItem::Link{way, int(next - items.begin()) - selected,
                                         Weeks::IsWeekUnlocked(CurrentPlay::ins->gameMode(), to.item.week) && !IsNew(to)};
    });
}

// ---- celebrating a cleared week
static void Pop(const Ref<WeekProgressionItem>& item) {
    // Scales the icon alone, since SetWeekSelected sets the container's scale.
    Ref<SceneObject> face = item->weekIcon->object;
    Sequence(face).Then(ScaleTo(face, {1.5f, 1.5f}, 0.2f)).Then(ScaleTo(face, {1, 1}, 0.2f));
}

void WeekProgressionUI::PlayAnimClearWeek(int week) {
    if (isWholeStory) {
        StartRoutine(TickOffRoutine());
        return;
    }
    for (auto& item : items)
        if (item->item.week == week) Pop(item);
}

Routine WeekProgressionUI::TickOffRoutine() {
    constexpr float STEP = 0.3f; // seconds
    for (auto& item : items) {
        SoundEffects::Play("confirmMenu");
        // Show brings back the clear mark that ScrollToWeek has hidden.
        item->Show();
        Pop(item);
        co_yield Seconds(STEP);
    }
}

void WeekProgressionUI::PlayAnimUnlockNextWeek() { StartRoutine(UnlockRoutine()); }

Routine WeekProgressionUI::UnlockRoutine() {
    constexpr float STEP = 0.2f; // seconds
    if (items.empty()) co_return;
    Ref<WeekProgressionItem> cleared = items[selected];
    Fade(cleared->clearIcon, 1, STEP);
    Pop(cleared);
    co_yield Seconds(STEP);
    for (auto& item : items) {
        if (!IsNew(*item)) continue;
        Fade(item->lockIcon, 0, STEP);
        Pop(item);
        co_yield Seconds(STEP);
    }
    // Emptied only after the loop, which asks IsNew, and before the redraw, so that the lines to
    // these weeks can take the open colour.
    newWeeks.clear();
    DrawWeekLinks(*cleared);
}
