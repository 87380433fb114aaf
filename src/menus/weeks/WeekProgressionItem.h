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
    Ref<SceneObject> border;                // shown while the week is selected
    std::vector<Ref<SceneObject>> points;   // first the start of all lines, then a corner for each line but the first
    std::vector<Ref<LinePathUI>> linePaths; // a line for each of `points`

    void Describe(Fields& fields) override;
    void Show() override;
    void SetWeekSelected(bool isSelected);

    // A line to a week that follows in the story.
    struct Link {
        Vec way;      // from this week to the following one, in units of the lines
        int distance; // places from this week to the following one; below 0: the following one stands before
        bool isOpen;  // the following week is unlocked
    };
    // Draws a line to each week that follows, if `find` knows where that week is.
    void DrawLinks(const std::function<std::optional<Link>(const std::string& weekId)>& find);
    void DisableAllLine();

private:
    void DrawLine(const Link& link, int line);
};
