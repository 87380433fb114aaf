/*
 * Checks that a song's map arrives complete from one of its two addresses, is kept on the device,
 * and is replaced only by a usable one. The server offers good maps and several kinds of bad ones.
 * MakeSong points a song at them, and Check runs the whole path from download to loaded map.
 * Loaded maps and kept files are separate: UnloadAllCurrentAssets clears the first,
 * ClearCachedAssets the second.
 */
#include "songs/CurrentPlay.h"
#include "songs/delivery/AssetDeliveryDownload.h"
#include "songs/delivery/DeliveryTest.h"

namespace {
class MapDeliveryTest : public DeliveryTest {
protected:
    MapDeliveryTest() {
        server.Serve("/a", {.body = Map("a")});
        server.Serve("/other", {.body = Map("a")});
        // The connection breaks off after 100 bytes, while "/half" is a complete answer that holds
        // just the beginning of the archive.
        server.Serve("/cut", {.body = Map("a"), .cutAfter = 100});
        server.Serve("/half", {.body = Map("a").substr(0, 100)});
        server.Serve("/page", {.body = "<html>Log in first.</html>"});
        // A sound archive, but without the map of song "a".
        server.Serve("/wrong", {.body = Map("b")});
        // The archive is sound and has the right entry, but its JSON lacks the closing brace, so
        // the fault shows first when the map is read.
        server.Serve("/broken", {.body = MakeZip({{"maps/a.json", R"({"name": "a")"}})});
    }

    static std::string Map(const std::string& name) {
        return MakeZip({{"maps/" + name + ".json", "{\"name\": \"" + name + "\"}"}, {"maps/Intro.json", R"({"name": "Intro"})"}});
    }

    // A path of the server; empty: nobody listens there; none: the song has no such address.
    SongRef MakeSong(const std::string& id, const char* path, const char* backup = nullptr) {
        auto address = [this](const char* p) { return !p ? "" : *p ? server.Address(p) : std::string(ContentServer::DEAD); };
        auto song = std::make_shared<Song>();
        song->id = id;
        // Without this the song would count as built in and need no download.
        song->isIncludeInBuild = false;
        song->songUrlCollection.songUrls = {{DifficultMode::normal, address(path), address(backup)}};
        return song;
    }

    // Runs until the routine has ended, whether or not it found a map.
    std::string Check(SongRef song) { // gives the name of the song's map
        RoutineHandle running = delivery->StartRoutine(delivery->CheckAndDownloadMap(song));
        while (running.IsRunning()) Step(1, 0.02);
        SceneObject* map = delivery->GetMap(*song);
        EXPECT_EQ(delivery->IsLoaded(*song), map != nullptr);
        return map ? map->name : "none";
    }

    AssetDeliveryDownload* delivery = AssetDeliveryDownload::Instance();
};
} // namespace

TEST_F(MapDeliveryTest, AMapIsHadWholeOrNotAtAll) {
    struct {
        const char *path, *backup;
        bool isGood;
    } const cases[] = {
        {"/a", nullptr, true},       {nullptr, "/a", true},     {"", "/other", true},
        {"/cut", "/other", true},    {"/half", "/other", true}, {"/page", "/other", true},
        {"/wrong", "/other", true},  {"/none", "/other", true}, {"/broken", "/other", true},
        {"/broken", nullptr, false}, {"", "", false},           {"/cut", "/half", false},
        {"/page", nullptr, false},   {nullptr, nullptr, false},
    };

    for (auto& [path, backup, isGood] : cases) {
        SCOPED_TRACE(Join(path ? path : "no address", " or ", backup ? backup : "no address"));
        SongRef song = MakeSong("a", path, backup);
        EXPECT_EQ(Check(song), isGood ? "a" : "none");
        // A bad download must leave no file behind, or the next start would take it for the map.
        EXPECT_EQ(song->HasCachedAsset(), isGood);
        delivery->UnloadAllCurrentAssets();
        EXPECT_FALSE(delivery->IsLoaded(*song));
        // All cases share the id "a"; a kept file would let the next case succeed without its
        // server.
        song->ClearCachedAssets();
    }
    SongRef outside = MakeSong("../a", "/a");
    EXPECT_EQ(Check(outside), "none");
    // Maps are kept as bundles/<id>, so this id taken literally would lead out of that folder to
    // files/a.
    EXPECT_FALSE(std::filesystem::exists(folder / "files/a"));
}

TEST_F(MapDeliveryTest, AMapThatIsHereIsNotAskedForAgain) {
    SongRef song = MakeSong("a", "/a", "/other");
    EXPECT_EQ(Check(song), "a");
    EXPECT_EQ(delivery->GetMapAssetFromBunlde(*song, "Intro")->name, "Intro");
    EXPECT_EQ(delivery->GetMapAssetFromBunlde(*song, "Outro"), nullptr);
    // The song passed here is spared.
    delivery->UnloadAllCurrentAssets(song.get());
    EXPECT_TRUE(delivery->IsLoaded(*song));
    delivery->UnloadAllCurrentAssets();
    EXPECT_EQ(Check(song), "a");
    // The second Check read the file on the device: there has been one request in all.
    EXPECT_EQ(server.Requests().size(), 1u);

    ASSERT_TRUE(Files::Write("bundles/a", "half a map")); // the disk has damaged the file that is kept
    // The loaded map would hide the damaged file. Once it is gone, Check has to notice the damage
    // and download again.
    delivery->UnloadAllCurrentAssets();
    // With 0 the second address is asked, although the first one works.
    Settings::SetInt("is_use_main_server", 0);
    EXPECT_EQ(Check(song), "a");
    EXPECT_EQ(server.CountOf("/other"), 1);
}

TEST_F(MapDeliveryTest, ARepairedMapArrives) {
    server.Serve("/new", {.body = MakeZip({{"maps/a.json", R"({"name": "new"})"}})});

    struct {
        // The rows build on each other through the kept file. A new address leads to a new
        // download; if that fails, the map from before stays in use. The second "/new" is served
        // from the device, as the count below shows.
        const char *path, *map;
    } const cases[] = {{"/a", "a"}, {"/none", "a"}, {"/broken", "a"}, {"/new", "new"}, {"/new", "new"}, {"/broken", "new"}};

    for (auto& [path, map] : cases) {
        delivery->UnloadAllCurrentAssets();
        EXPECT_EQ(Check(MakeSong("a", path)), map) << path;
    }
    EXPECT_EQ(server.CountOf("/new"), 1);

    SongRef song = MakeSong("a", "/a");
    server.Serve("/a", {.body = MakeZip({{"maps/a.json", R"({"name": "repaired"})"}})});
    // The map "new" is still loaded and kept at this point. Discard has to drop it, so that Check
    // asks the server again.
    delivery->Discard(*song); // as the battle does when it can't play the map
    EXPECT_EQ(Check(song), "repaired");
}

TEST_F(MapDeliveryTest, RequestsSideBySideDoNotDisturbEachOther) {
    server.Serve("/slow", {.body = Map("b"), .seconds = 0.3});
    SongRef a = MakeSong("a", "/a"), b = MakeSong("b", "/slow"), lost = MakeSong("c", "");
    float progress = 0;
    // Progress is written while the routine runs, so the variable must live until the loop below
    // has ended.
    RoutineHandle slow = delivery->StartRoutine(delivery->CheckAndDownloadMap(b, [&progress](float p) { progress = p; }));
    EXPECT_FALSE(Await(delivery->DownloadMap(lost)));
    EXPECT_TRUE(Await(delivery->DownloadMap(a)));
    // DownloadMap just brings the file to the device; loading it is left to CheckAndDownloadMap.
    EXPECT_FALSE(delivery->IsLoaded(*a));
    EXPECT_TRUE(slow.IsRunning());
    EXPECT_EQ(Check(a), "a");
    while (slow.IsRunning()) Step(1, 0.02);
    EXPECT_EQ(progress, 1);
    EXPECT_EQ(delivery->GetMap(*b)->name, "b");
    // Loading b has not pushed out a, which was loaded while b was still on its way.
    EXPECT_EQ(delivery->GetMap(*a)->name, "a");
}

TEST_F(MapDeliveryTest, ABuiltInMapServesTheDifficultiesThatHaveNoneOfTheirOwn) {
    Write("maps/a.json", R"({"name": "a"})");
    Write("maps/a-hard.json", R"({"name": "a-hard"})");
    SongRef song = MakeSong("a", nullptr);
    song->isIncludeInBuild = true;
    // A built-in song has nothing to download, so this succeeds without an address.
    EXPECT_TRUE(Await(delivery->DownloadMap(song)));
    SceneObject asleep("Level");
    // The map depends on the difficulty chosen in CurrentPlay, so there has to be one before the
    // first Check.
    CurrentPlay::ins = asleep.Add<CurrentPlay>();
    for (auto [difficulty, name] :
         {std::pair(DifficultMode::easy, "a"), {DifficultMode::normal, "a"}, {DifficultMode::hell, "a-hard"}}) {
        // Nothing is unloaded in between: the choice alone must lead to the right map. Hell has
        // none of its own and takes the hard one, easy takes the one without a suffix.
        CurrentPlay::ins->ChooseDifficulty(difficulty);
        EXPECT_EQ(Check(song), name);
    }
    Ref<SceneObject> map = delivery->GetMap(*song);
    delivery->UnloadAllCurrentAssets();
    EXPECT_FALSE(map) << "the last stage would stay in memory";
    // A built-in map leaves no downloaded file that could be cleared.
    EXPECT_FALSE(song->HasCachedAsset());
}
