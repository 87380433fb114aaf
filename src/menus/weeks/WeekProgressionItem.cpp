/*
 * Shows one week with its icon, name and marks, and draws lines to the weeks that follow. The
 * owner passes DrawLinks a function that tells where a following week stands, so a list and a map
 * can each measure in their own way. Lines add up on the paths, so DisableAllLine comes before
 * each new drawing.
 */
#include "menus/weeks/WeekProgressionItem.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/text/TextTranslator.h"
#include "core/ui/LinePathUI.h"
#include "engine/Palette.h"
#include "engine/draw/Text.h"
#include "engine/ui/Image.h"
#include "songs/LevelController.h"
#include "songs/Weeks.h"
#include <algorithm>

COMPONENT(WeekProgressionItem, CellView);

void WeekProgressionItem::Describe(Fields& fields) {
    fields(FIELD(container))(FIELD(weekIcon))(FIELD(lockIcon))(FIELD(clearIcon))(FIELD(weekName));
    fields(FIELD(border))(FIELD(points))(FIELD(linePaths));
}

void WeekProgressionItem::Show() {
    const CurrentPlay& play = *CurrentPlay::ins;
    weekIcon->sprite = item.iconOP;
    weekName->text = TranslatedIfKnown(item.weekName);
    // Both marks are switched by alpha, which WeekProgressionUI overrides after Show and later
    // fades.
    lockIcon->colour.a = Weeks::IsWeekUnlocked(play.gameMode(), item.week) ? 0 : 1;
    clearIcon->colour.a = PlayerDataKeys::IsWeekCompleted(play.gameMode(), item.weekId) ? 1 : 0;
}

void WeekProgressionItem::SetWeekSelected(bool isSelected) {
    container->scale = isSelected ? Vec{1.1f, 1.1f} : Vec{1, 1};
    SetShown(border, isSelected);
}

void WeekProgressionItem::DrawLinks(const std::function<std::optional<Link>(const std::string& weekId)>& find) {
    auto& all = LevelController::ins->listWeekRelationships;
    auto links = std::ranges::find(all, item.weekId, &WeekRelationship::weekId);
    if (links == all.end()) return;
    int line = -1; // index in linePaths; only the first line is straight
    for (const std::string& id : links->nextWeeksId) {
        std::optional<Link> link = find(id);
        if (!link) continue;
        if (line < 0) line = std::abs(link->distance) > 1 ? 1 : 0; // a line over several weeks goes around those in between
        DrawLine(*link, std::min(line, int(linePaths.size()) - 1));
        line++;
    }
}

void WeekProgressionItem::DrawLine(const Link& link, int line) {
    LinePathUI& path = *linePaths.at(std::size_t(line));
    Vec start = points.at(0)->LocalAt(), corner = points.at(std::size_t(line))->LocalAt();
    path.AddPoint(start);
    // Only the corner's height counts: from {0, 0}, with corner height 50 and way {400, 0}, the
    // line runs over {0, 50} and {400, 50} to {400, 0}.
    if (line > 0) {
        path.AddPoint({start.x, corner.y});
        path.AddPoint({start.x + link.way.x, corner.y});
    }
    path.AddPoint(start + link.way);
    path.DrawLines();
    path.SetColor(Palette::Get(link.isOpen ? "teal" : "offText"));
}

void WeekProgressionItem::DisableAllLine() {
    for (auto& path : linePaths) path->DeleteAllLines();
}
