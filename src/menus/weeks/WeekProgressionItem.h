#pragma once
#include "engine/ui/ListOf.h"
#include "songs/WeekInfo.h"

class Image;
class LinePathUI;
class Text;

// A week of the story in a list or on a map: who sings in it, and whether it is locked, open or cleared. Lines lead from it to
// the weeks that follow.
class WeekProgressionItem : public CellOf<WeekInfo> {
public:
    Ref<SceneObject> container; // is larger while the week is selected
    Ref<Image> weekIcon, lockIcon, clearIcon;
    Ref<Text> weekName;
    Ref<SceneObject> border;                // of the selected one
    std::vector<Ref<SceneObject>> points;   // where lines begin, and the corner by which each but the first one goes
    std::vector<Ref<LinePathUI>> linePaths; // with as many points

    void Describe(Fields& fields) override;
    void Show() override; // as the player's progress has it
    void SetWeekSelected(bool isSelected);
    void DrawLine(Vec way, int line, bool isOpen); // to a week that lies that far away
    void DisableAllLine();
};
