/*
 * Builds and reshapes rows that are copies of the weeks, so folding leaves the given weeks as they
 * are. OfMods and OfSongs make a new list, and Choose then unfolds or folds one mod in place. The
 * flags isMainWeek, canExpand and isExpand on the rows steer it.
 */
#include "menus/weeks/ModRows.h"
#include "core/util/TextUtility.h"
#include "songs/Weeks.h"
#include <algorithm>

ModRows::Rows ModRows::OfMods(const Rows& weeks) {
    Rows rows;
    for (const WeekInfo& week : weeks) {
        // Keeps the first week of each mod in the given order: weeks 1 and 2 of one mod and 3 of
        // another give rows 1 and 3.
        if (std::ranges::count(rows, week.modId, &WeekInfo::modId)) continue;
        rows.push_back(week);
        rows.back().isMainWeek = true;
    }
    return rows;
}

ModRows::Rows ModRows::OfSongs(const SongList& songs, const std::string& searched) {
    Rows rows;
    for (WeekInfo& week : Weeks::List(songs)) {
        bool isFound = std::ranges::any_of(songs, [&](const SongRef& song) {
            auto fits = [&](const std::string& name) { return TextUtility::ContainsIgnoringCase(name, searched); };
            return song->week == week.week && (fits(song->songName) || fits(song->SingerNames()) || fits(song->id) ||
                                               fits(song->modName) || fits(song->modId));
        });
        if (!isFound) continue;
        // Makes Choose leave the hit alone, even if its mod has other weeks.
        week.canExpand = false;
        week.isMainWeek = true;
        rows.push_back(std::move(week));
    }
    return rows;
}

int ModRows::PlaceOf(const Rows& rows, int week) {
    auto row = std::ranges::find(rows, week, &WeekInfo::week);
    return row == rows.end() ? -1 : int(row - rows.begin());
}

void ModRows::Choose(Rows& rows, const Rows& weeks, int week, bool wasSelected) {
    const WeekInfo* chosen = Weeks::Find(weeks, week);
    if (!chosen) return;
    std::string mod = chosen->modId;
    auto main = std::ranges::find_if(rows, [&](auto& row) { return row.isMainWeek && row.canExpand && row.modId == mod; });
    if (main == rows.end()) return;
    // A first click on a week of an unfolded mod changes no rows. A second one folds the mod, even
    // if the week's own row goes with it; PlaceOf then gives -1.
    if (main->isExpand) {
        if (!wasSelected) return;
        main->isExpand = false;
        std::erase_if(rows, [&](auto& row) { return row.modId == mod && !row.isMainWeek; });
        return;
    }
    // Set before the insert, which can move the rows and leave main dangling.
    main->isExpand = true;
    Rows others;
    for (const WeekInfo& other : weeks)
        if (other.modId == mod && other.week != main->week) others.push_back(other);
    for (WeekInfo& other : others) other.isExpand = true;
    rows.insert(main + 1, others.begin(), others.end());
}
