#pragma once
#include "core/storage/StoredValue.h"
#include "engine/Fields.h"

// A little game: a page of the web with all that it needs.
struct Html5GameData {
    bool isStreamming = false;                            // it came with the game, else it is downloaded
    std::string fileUrl, bannerUrl = {}, bannerText = {}; // the page, its picture in the list, and its name

    StoredValue<int> Best() const { return {"best_score_" + fileUrl, 0}; } // of the player's rounds, as the page tells it

    void Describe(Fields& fields) { fields(FIELD(isStreamming))(FIELD(fileUrl))(FIELD(bannerUrl))(FIELD(bannerText)); }
};
