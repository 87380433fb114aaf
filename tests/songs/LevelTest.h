/*
 * Gives song tests a running game with a catalogue of their choice. The constructor opens the file
 * store and writes the scenes. Start then writes the catalogue, adds the controller and sets level
 * and series; Open and Selected use level, so Start has to come before them. Parse reads the same
 * JSON without needing a level.
 */
#pragma once
#include "core/LevelContext.h"
#include "core/config/ConfigTest.h"
#include "core/storage/PlayerDataKeys.h"
#include "engine/data/Files.h"
#include "songs/LevelController.h"
#include "songs/SongSeries.h"
#include <sstream>

// The song lists of a new player. Tests write a catalogue as its weeks: "week: song song; other-week: song".
class LevelTest : public ConfigTest {
protected:
    LevelTest() {
        StartRun({}, false);
        Files::Open(data / "files");
        for (const char* scene : {"Menu", "Game", "GameResult"}) Write(Join("scenes/", scene, ".json"), "{}");
    }

    static std::string Catalogue(const std::string& weeks, const std::string& more = "") {
        std::string songs;
        std::istringstream all(weeks);
        for (std::string week; std::getline(all, week, ';');) {
            std::istringstream words(week);
            std::string id, song;
            words >> id;
            // Takes off the colon, which has to touch the id: "w1: a b" gives the weekId w1 with
            // the songs a and b. Each part between semicolons needs an id, since pop_back must not
            // be called on an empty text.
            id.pop_back();
            while (words >> song) songs += Join(songs.empty() ? "" : ",", R"({"id": ")", song, R"(", "weekId": ")", id, R"("})");
        }
        return Join(R"({"listSong": [)", songs, "]", more, "}");
    }
    static Asset<SongData> Parse(const std::string& text) {
        std::string error;
        auto catalogue = SongData::Parse(text, error);
        EXPECT_TRUE(catalogue) << error;
        return catalogue;
    }
    void Start(const std::string& catalogue) {
        // The file has to be there before the controller is added, and SongSeries is fetched only
        // after that.
        Write("SongData.json", catalogue);
        level = (new SceneObject("Level", Scenes::KeptRoot()))->Add<LevelController>();
        series = SongSeries::ins.Get();
    }
    void Open(const char* scene) {
        Scenes::Load(scene);
        Step();
        if (level->CanUpdateListSongInScene(scene)) level->UpdateListSong(); // every scene does this when it starts
    }
    void Configure(std::map<std::string, std::string> values) { // the remote configuration arrives
        service->values = std::move(values);
        service->isReady = true;
        RemoteConfig::ins->isLoad = false;
        Step();
    }
    static std::string Ids(const SongList& songs) {
        std::string ids;
        for (auto& song : songs) ids += Join(ids.empty() ? "" : " ", song->id);
        return ids;
    }
    std::string Selected() const { return level->GetCurrentSong() ? level->GetCurrentSong()->id : ""; }

    LevelController* level = nullptr;
    SongSeries* series = nullptr;
};
