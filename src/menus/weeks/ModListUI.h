#pragma once
#include "engine/ui/ListOf.h"
#include "songs/WeekInfo.h"

class InputField;
class WeekProgressionItem;

// The list of weeks beside the page of one of them. Both always stand on the same week.
class ModListUI : public ListOf<WeekInfo> {
public:
    inline static Ref<ModListUI> ins;

    Ref<InputField> searchInputField;
    Ref<SceneObject> searchButton, closeSearchButton; // the second one while the field is there
    Ref<SceneObject> informText, requestSongButton;   // nothing is found; the second one where there is a store to ask in
    int selectedWeek = 0;

    void ReloadData();
    void OnClickWeekItem(int week);
    void OnSelectWeekItem(int week); // the page shows it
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
    void DrawLinks(WeekProgressionItem& cell) const;
};
