#pragma once
#include "core/storage/StoredValue.h"
#include "engine/Fields.h"

// A small game: a web page and everything that it needs.
struct Html5GameData {
    bool isStreamming = false;   // true: the page came with the game; false: the page is downloaded
    std::string fileUrl;         // path or address of the page
    std::string bannerUrl = {};  // path or address of the picture in the list
    std::string bannerText = {}; // name of the game

    StoredValue<int> Best() const { return {"best_score_" + fileUrl, 0}; } // the player's best score, as reported by the page

    void Describe(Fields& fields) { fields(FIELD(isStreamming))(FIELD(fileUrl))(FIELD(bannerUrl))(FIELD(bannerText)); }
};
