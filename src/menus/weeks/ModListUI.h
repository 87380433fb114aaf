#pragma once
#include "engine/ui/ListOf.h"
#include "songs/WeekInfo.h"

class InputField;
class WeekProgressionItem;

// The list of weeks beside the page of the selected week. List and page always show the same week.
class ModListUI : public ListOf<WeekInfo> {
public:
    inline static Ref<ModListUI> ins;

    Ref<InputField> searchInputField;
    Ref<SceneObject> searchButton;      // hidden during a search
    Ref<SceneObject> closeSearchButton; // shown during a search
    Ref<SceneObject> informText;        // shown if a search finds nothing
    Ref<SceneObject> requestSongButton; // shown if a search finds nothing, and the game has a page in a store
    int selectedWeek = 0;

    void ReloadData();
    void OnClickWeekItem(int week);  // selects the week; if it was selected already, folds its mod
    void OnSelectWeekItem(int week); // called when the page shows another week
    void OnChosen(const WeekInfo& row) override { OnClickWeekItem(row.week); }
    void OpenSearch();
    void CloseSearch();
    bool IsSearchOpen() const;
    void OnSearchValueChanged(const std::string& text);
    void OnClickRequestSongButton();

    CellView* CellAt(VirtualList& list, int index) override;

    void Describe(Fields& fields) override;
    void Wake() override;
    void OnEnabled() override;
    void Start() override;

private:
    void ShowSearch(bool isOpen);
    void DrawLinks(WeekProgressionItem& cell) const; // draws lines from this week to those that follow in the story
};
