#pragma once
#include "engine/ui/ListOf.h"
#include "songs/WeekInfo.h"
#include <functional>
#include <optional>

class Image;
class LinePathUI;
class Text;

// A week of the story in a list or on a map: its singer, and whether it is locked, open or cleared. Lines lead to the weeks that
// follow.
class WeekProgressionItem : public CellOf<WeekInfo> {
public:
    Ref<SceneObject> container; // larger while the week is selected
    Ref<Image> weekIcon, lockIcon, clearIcon;
    Ref<Text> weekName;
    Ref<SceneObject> border;
    std::vector<Ref<SceneObject>> points;   // the start of all lines; then, for each line but the first, its corner
    std::vector<Ref<LinePathUI>> linePaths; // one for each of `points`

    void Describe(Fields& fields) override;
    void Show() override;
    void SetWeekSelected(bool isSelected);

    // A line to a week that follows in the story.
    struct Link {
        Vec way;      // from this week to the other, in units of the lines
        int distance; // in places; 1: the next one
        bool isOpen;
    };
    void DrawLinks(const std::function<std::optional<Link>(const std::string& weekId)>& find);
    void DisableAllLine();

private:
    void DrawLine(const Link& link, int line);
};
