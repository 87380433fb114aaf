#pragma once
#include "engine/Asset.h"
#include <string>
#include <vector>

struct PlayerBoard;
struct Sprite;

// A row of a board: a player, or one of a player's best songs.
struct BoardRow {
    int place = 0;    // from 1 on; 0: nobody has this place of the podium
    std::string id;   // id of the player or the song
    std::string name; // may be written by a player, so it is only shown as plain text
    std::string points;
    std::string avatarId;
    bool isOwn = false; // this row is about the player of this device
    int placesWon = 0;  // by how many places the player has moved up since they last looked at the board

    // ---- only for songs
    Asset<Sprite> disc;
    std::string info;      // difficulty and speed of the play
    std::string completed; // how much of the song's maximum the player has reached
    std::string weight;    // how much of the song's points counts for the player's total

    std::vector<BoardRow> podium; // the best players; empty in all rows but that of the podium

    bool operator==(const BoardRow&) const = default;
    static std::string Short(std::string name); // the name without line breaks, cut to the length of a row
};
using BoardRows = std::vector<BoardRow>;

BoardRows RowsOf(const PlayerBoard& board, std::string (*inWords)(double points));
