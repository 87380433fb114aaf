/*
 * Turns a board from the backend into rows for display, with names made fit for one line.
 */
#include "menus/boards/BoardRow.h"
#include "engine/Utf8.h"
#include "online/board/LeaderboardClient.h"
#include <algorithm>

std::string BoardRow::Short(std::string name) {
    constexpr int LONGEST = 24; // characters
    // Cuts between characters, not inside one of several bytes. A name of 30 characters keeps 24
    // and gets "…".
    std::size_t end = Utf8::ByteOf(name, LONGEST);
    if (end < name.size()) name.replace(end, name.npos, "…");
    std::ranges::replace_if(
        name, [](unsigned char c) { return c < ' '; }, ' ');
    return name;
}

BoardRows RowsOf(const PlayerBoard& board, std::string (*inWords)(double points)) {
    BoardRows rows;
    auto add = [&](const LeaderboardPlayer& player, int place) {
        BoardRow row;
        row.place = place;
        row.id = player.PlayerId();
        row.name = BoardRow::Short(player.Name());
        row.points = inWords(player.score);
        row.avatarId = player.AvatarId();
        row.isOwn = player.IsMainPlayer();
        rows.push_back(std::move(row));
    };
    for (auto& player : board.board) add(player, int(rows.size()) + 1);
    for (auto& player : board.playerPosition) // players below the listed ones, whose place only the backend knows
        if (std::ranges::find(rows, player.PlayerId(), &BoardRow::id) == rows.end())
            add(player, std::max(player.index, int(rows.size()) + 1));
    return rows;
}
