#pragma once
#include "engine/Fields.h"

// A little game: a page of the web with all that it needs.
struct Html5GameData {
    bool isStreamming = false;                            // it came with the game, else it is downloaded
    std::string fileUrl, bannerUrl = {}, bannerText = {}; // the page, its picture in the list, and its name

    void Describe(Fields& fields) { fields(FIELD(isStreamming))(FIELD(fileUrl))(FIELD(bannerUrl))(FIELD(bannerText)); }
};
