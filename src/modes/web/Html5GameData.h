#pragma once
#include "core/storage/StoredValue.h"
#include "engine/Fields.h"

// A small game: a web page and everything that it needs.
struct Html5GameData {
    bool isStreamming = false;                            // the page came with the game; false: it is downloaded
    std::string fileUrl, bannerUrl = {}, bannerText = {}; // the page, its picture in the list, and its name

    StoredValue<int> Best() const { return {"best_score_" + fileUrl, 0}; } // the player's best score, as reported by the page

    void Describe(Fields& fields) { fields(FIELD(isStreamming))(FIELD(fileUrl))(FIELD(bannerUrl))(FIELD(bannerText)); }
};
