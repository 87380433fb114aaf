/*
 * Makes the song catalogue that a test's content folder gets in place of the game's own.
 */
#include "TestContent.h"
#include <nlohmann/json.hpp>
#include <set>

std::string TestContent::Catalogue(Songs songs) {
    static const std::set<std::string> KNOWN_IDS{"tutorial",        "rooftop-relay",  "bin-lid-shuffle",   "tin-roof-thunder",
                                                 "night-bus-waltz", "neon-canal",     "power-line-flight", "paper-lanterns",
                                                 "dumpling-steam",  "last-one-sweeps"};
    auto catalogue = nlohmann::ordered_json::parse(std::ifstream(CONTENT_FOLDER "/SongData.json"));
    auto& list = catalogue["listSong"];
    // Runs from the end, so that erasing a song doesn't move those still to be looked at.
    for (std::size_t i = list.size(); i-- > 0;)
        if (list[i]["weekId"] == "beatmaps" || (songs == KNOWN && !KNOWN_IDS.contains(list[i]["id"]))) list.erase(i);
    return catalogue.dump();
}
