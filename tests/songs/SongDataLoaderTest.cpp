/*
 * Runs the loader of the song catalogue against a test server and looks at which songs the player
 * ends up with. Launch starts the game again on the files that the last start kept, Update then
 * steps until both downloads have settled, and the server counts how often an address was asked.
 * The song "old" stands for the catalogue that comes with the game, so seeing it means that no
 * downloaded one was used.
 */
#include "MakeZip.h"
#include "net/ContentServer.h"
#include "songs/Catalogue.h"
#include "songs/LevelTest.h"
#include "songs/SongDataLoaderController.h"

class SongDataLoaderTest : public LevelTest {
protected:
    static std::string Bundle(const std::string& catalogue) { return MakeZip({{"SongData.json", catalogue}}); }

    void Launch(std::map<std::string, std::string> values) { // starts the game with the player's files of the last run
        // The objects of the last run go before the new run starts. The first launch has neither,
        // hence the two checks.
        if (level) level->object->DestroyNow();
        if (SongDataLoaderController::ins) SongDataLoaderController::ins->object->DestroyNow();
        StartRun(std::move(values));
        Start(Catalogue("w: old"));
        (new SceneObject("Loader", Scenes::KeptRoot()))->Add<SongDataLoaderController>();
    }

    bool IsSettled() const {
        return SongDataLoaderController::ins->isDownloadedSongData && SongDataLoaderController::ins->isDownloadedSongDataAds;
    }

    std::string Update(const std::map<std::string, std::string>& values) { // gives the ids of the songs that the player has then
        Launch(values);
        // The limit of 1000 steps turns a loader that never settles into a failure instead of an
        // endless loop.
        for (int i = 0; i < 1000 && !IsSettled(); i++) Step(1, 0.02);
        EXPECT_TRUE(IsSettled());
        return Ids(level->listSong);
    }

    ContentServer server;
};

TEST_F(SongDataLoaderTest, OnlyAGoodCatalogueReplacesTheLastOne) {
    server.Serve("/new", {.body = Bundle(Catalogue("w: new"))});
    server.Serve("/newer", {.body = Bundle(Catalogue("w: newer"))});
    server.Serve("/empty", {.body = Bundle("{}")});
    server.Serve("/page", {.body = "<html>Log in first.</html>"});
    server.Serve("/nowhere", {.body = Bundle(R"({"listSong": [{"id": "x", "isIncludeInBuild": false}]})")});

    struct {
        const char *address, *backup, *songs;
        int asked; // how often the first address is asked
    } const cases[] = {
        {"/none", "", "old", 1},  {"/new", "", "new", 1},          {"/new", "", "new", 0}, // 0: the kept catalogue is still fresh
        {"/empty", "", "new", 1}, {"/page", "/empty", "new", 1},   {"/nowhere", "", "new", 1},
        {"/new", "", "new", 0},   {"/none", "/newer", "newer", 1}, {"/none", "/newer", "newer", 0},
    };

    // The rows build on one another, as each finds the catalogue that the rows before it kept.
    // Freshness belongs to the address: /empty is asked although the catalogue from /new is still
    // fresh, and /new is not asked again after three failures in between.
    for (auto& [address, backup, songs, asked] : cases) {
        SCOPED_TRACE(Join(address, " or ", backup));
        // The server counts over the whole test, so only the difference belongs to this row: /new
        // stays at one request in its second row, which makes 0.
        int before = server.CountOf(address);
        std::map<std::string, std::string> values{{"SONGDTURL", server.Address(address)}};
        if (*backup) values["SONGDTBURL"] = server.Address(backup);
        EXPECT_EQ(Update(values), songs);
        EXPECT_EQ(server.CountOf(address) - before, asked);
    }

    Settings::SetText("CachedSongDataKey", "05/31/2026 23:00");
    Launch({{"SONGDTURL", ContentServer::DEAD}});
    EXPECT_EQ(Ids(level->listSong), "newer");                        // already at the start, and without a server
    Settings::SetText("CachedSongDataKeyVersion", "an earlier one"); // an earlier version's catalogue doesn't know the new songs
    Launch({{"SONGDTURL", ContentServer::DEAD}});
    EXPECT_EQ(Ids(level->listSong), "old");
    EXPECT_EQ(Update({{"SONGDTURL", server.Address("/newer")}}), "newer");
    // Update has just kept a good catalogue, so this spoils the kept file itself, and the launch
    // has to fall back to the game's own.
    ASSERT_TRUE(Files::Write(SongData::ResourceCachedSongDataAssetPath, "damaged"));
    Launch({});
    EXPECT_EQ(Ids(level->listSong), "old");
}

TEST_F(SongDataLoaderTest, TheSongsOfAdsComeAfterTheOthers) {
    // The delay keeps this download running over several steps, so that the loop below can see
    // that /ads is not asked in the meantime.
    server.Serve("/songs", {.body = Bundle(Catalogue("w: new")), .seconds = 1});
    server.Serve("/ads", {.body = Bundle(Catalogue("w: promoted"))});
    Launch({{"SONGDTURL", server.Address("/songs")}, {"SONGDTAURL", server.Address("/ads")}});
    int told = 0;
    SongDataLoaderController::ins->onDownloadedSongData.Add(level, [&told] { told++; });
    while (!SongDataLoaderController::ins->isDownloadedSongData) {
        EXPECT_EQ(server.CountOf("/ads"), 0);
        Step(1, 0.02);
    }
    EXPECT_EQ(told, 1);
    while (!IsSettled()) Step(1, 0.02);
    ASSERT_TRUE(Catalogue::ins->songDataAds);
    EXPECT_EQ(Catalogue::ins->songDataAds->listSong[0]->songType, SongType::ADS);
    // The promoted songs stay in a catalogue of their own, so the level doesn't find them by their
    // id.
    EXPECT_EQ(level->GetSong("promoted"), nullptr);

    EXPECT_EQ(Update({{"SONGDTURL", server.Address("/songs")}, {"ISCLLAPI", "0"}}), "new"); // ISCLLAPI 0: no server may be asked
    EXPECT_EQ(server.CountOf("/songs"), 1);
    Catalogue::ins->ClearAllCachedSongAssets();
    EXPECT_EQ(Update({}), "old");
}
