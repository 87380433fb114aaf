#pragma once
#include "engine/ui/ListOf.h"
#include "songs/WeekInfo.h"
#include <functional>
#include <optional>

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

    // Lines to the weeks that follow in the story, wherever they are shown.
    struct Link {
        Vec way;      // to there, in units of the lines
        int distance; // 1: it is the next one
        bool isOpen;
    };
    void DrawLinks(const std::function<std::optional<Link>(const std::string& weekId)>& find);
    void DisableAllLine();

private:
    void DrawLine(const Link& link, int line);
};
