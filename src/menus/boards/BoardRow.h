#pragma once
#include "engine/Asset.h"
#include <string>
#include <vector>

struct PlayerBoard;
struct Sprite;

// A place on a board: that of a player, or that of a song among one player's best ones.
struct BoardRow {
    int place = 0;    // from 1 on
    std::string id;   // of the player, or of the song
    std::string name; // plain text, as anybody may have written it
    std::string points;
    std::string avatarId;
    bool isOwn = false; // he who plays here
    int placesWon = 0;  // since he has last looked

    // ---- Of a song
    Asset<Sprite> disc;
    std::string info, completed, weight; // how it was played, how much of its points he has, and how much of that counts

    std::vector<BoardRow> podium; // in place of all that: who stands there

    bool operator==(const BoardRow&) const = default;
    static std::string Short(std::string name); // in one line, and not a long one
};
using BoardRows = std::vector<BoardRow>;

BoardRows RowsOf(const PlayerBoard& board, std::string (*inWords)(double points));
