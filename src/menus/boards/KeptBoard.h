#pragma once
#include "engine/data/Json.h"

// An answer of the backend as it is kept, and when it came.
template <class Board> struct KeptBoard : Board {
    std::string since; // see BoardView::Now
    void Describe(Fields& fields) { Board::Describe(fields), fields(FIELD(since)); }

    static KeptBoard Read(const std::string& text) { // an empty one where there is none
        KeptBoard kept;
        return FromJson(text, kept) ? kept : KeptBoard();
    }
};
