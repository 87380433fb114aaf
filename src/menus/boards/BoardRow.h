#pragma once
#include "engine/Asset.h"
#include <string>
#include <vector>

struct PlayerBoard;
struct Sprite;

// A row of a board: a player, or one of a player's best songs.
struct BoardRow {
    int place = 0;    // from 1 on; 0: a free place on the podium
    std::string id;   // of the player or the song
    std::string name; // written by players: only show as plain text
    std::string points;
    std::string avatarId;
    bool isOwn = false; // the player of this device
    int placesWon = 0;  // since the player last looked at the board

    // ---- only for songs
    Asset<Sprite> disc;
    std::string info, completed, weight; // difficulty and speed; percent of the maximum; percent that counts for the total

    std::vector<BoardRow> podium; // only for the podium's row: its players

    bool operator==(const BoardRow&) const = default;
    static std::string Short(std::string name); // without line breaks, cut to the length of a row
};
using BoardRows = std::vector<BoardRow>;

BoardRows RowsOf(const PlayerBoard& board, std::string (*inWords)(double points));
