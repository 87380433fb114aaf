#pragma once
#include "engine/data/Json.h"

// An answer of the backend as it is stored, with the time at which it came.
template <class Board> struct KeptBoard : Board {
    std::string since; // when the answer came, in the form of BoardView::Now

    void Describe(Fields& fields) {
        Board::Describe(fields);
        fields(FIELD(since));
    }
    static KeptBoard Read(const std::string& text) { // gives an empty board if the text can't be read
        KeptBoard kept;
        return FromJson(text, kept) ? kept : KeptBoard();
    }
};
