#include "engine/Bundle.h"
#include "bake/Baker.h"
#include "bake/Bundle.h"
#include "engine/EngineTest.h"
#include "engine/data/Files.h"
#include "engine/draw/SpriteRenderer.h"

class BundleTest : public EngineTest {
protected:
    // Of assets that the test has written below this folder.
    std::unique_ptr<Bundle> Bake(const std::string& assets) {
        bake::Report report = bake::BakeBundle(folder / assets, folder / "bundle");
        for (auto& error : report.errors) ADD_FAILURE() << error;
        std::string bytes;
        auto files = std::make_shared<ZipFiles>();
        EXPECT_TRUE(Files::ReadWhole(folder / "bundle", bytes));
        EXPECT_TRUE(ReadZip(bytes, *files));
        return std::make_unique<Bundle>("bundles/a:b", files);
    }

    void WriteSquare(const std::string& file, int size) {
        std::string s = std::to_string(size);
        Write(file, "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 " + s + " " + s +
                        "' data-border='1 1 1 1'><path d='M0,0H" + s + "V" + s + "H0Z'/></svg>");
    }

    static float Width(SceneObject* map, const char* part) { return map->Find(part)->Get<SpriteRenderer>()->sprite->size.x; }
};

TEST_F(BundleTest, NamesItsOwnThingsFirstAndThenTheBuiltInOnes) {
    Write("assets/core/palette.json", "{}");
    Write("assets/core/ui/Cup.json",
          R"({"name": "Cup", "SpriteRenderer": {"sprite": "ui/Back"}, "children": [{"use": "ui/CupEar"}]})");
    Write("assets/core/ui/CupEar.json", R"({"name": "Ear"})");
    WriteSquare("assets/core/ui/Back.svg", 10);
    WriteSquare("assets/core/ui/Front.svg", 20);
    WriteSquare("new/core/ui/Back.svg", 30);
    Write("new/stage/maps/a.json", R"({"name": "a", "children": [
        {"name": "Back", "SpriteRenderer": {"sprite": "ui/Back"}}, {"name": "Front", "SpriteRenderer": {"sprite": "ui/Front"}},
        {"use": "ui/Cup"}, {"use": "ui/Cup as Mug"}]})");
    Write("new/core/ui/MugEar.json", R"({"name": "Ear", "size": [5, 5]})");
    bake::Bake(folder / "assets", folder / "content");
    Resources::Open(folder / "content");
    auto bundle = Bake("new");
    EXPECT_EQ(bundle->Find("A"), bundle->At("maps/a"));
    EXPECT_EQ(bundle->Find("b"), "");
    auto loading = Resources::PrepareTemplate(bundle->At("maps/a"));
    Step();
    EXPECT_EQ(loading->assets.size(), 4u);

    SceneObject* map = Resources::Spawn(bundle->At("maps/a"));
    ASSERT_TRUE(map);
    EXPECT_EQ(Width(map, "Back"), 30);
    EXPECT_EQ(Width(map, "Front"), 20);
    EXPECT_EQ(map->Find("Mug/Ear")->size, (Vec{5, 5})) << "a built-in template takes over what the bundle has for it";
    EXPECT_EQ(Width(Resources::Spawn("ui/Cup"), "."), 10) << "nothing else sees what is in the bundle";
    EXPECT_EQ(errors, "");
    for (const char* path : {"../assets/core/palette.json", "/etc/passwd", "ui/../ui/Cup.json"})
        EXPECT_FALSE(Resources::Exists(path));
}

TEST_F(BundleTest, TheMakerHearsWhatASongLacks) {
    auto missing = [this] {
        bake::Report report = bake::BakeBundle(folder / "song", folder / "bundle");
        std::string all;
        for (auto& part : report.missing) all += part + "\n";
        return all;
    };
    Write("song/stage/maps/Lamp.json", "{}");
    EXPECT_EQ(missing(), "");
    Write("song/stage/maps/a.json", R"({ "MapData": {} })");
    EXPECT_EQ(missing(), "Level/a.json\nMusicData/a_Inst.mp3\n");
    Write("song/songs/Level/a-hard.json", "{}");
    EXPECT_EQ(missing(), "MusicData/a_Inst.mp3\n");
}

TEST_F(BundleTest, TheMakerHearsOfWordsAndValuesThatNoSongHas) {
    auto errors = [this](const char* song) {
        Write("new/songs/SongData.json", Join(R"({"listSong": [{"id": "good", "unlockType": "BY_COIN"}, )", song, "]}"));
        std::string all;
        for (auto& error : bake::BakeBundle(folder / "new", folder / "bundle").errors) all += error + "\n";
        return all;
    };
    EXPECT_EQ(errors(R"({"id": "a", "bpm": 120.5, "disc": "discs/A", "unlock": true, "unlockType": 2, "songUrlCollection": {}})"),
              "");
    EXPECT_EQ(errors(R"({"id": "a", "songname": "Rain", "unlockType": "BY_LUCK"})"),
              "SongData.json: no song can say \"songname\", as \"a\" does\n"
              "SongData.json: no song can say \"unlockType\": \"BY_LUCK\", as \"a\" does\n");
    EXPECT_EQ(errors(R"({"id": 7, "bpm": 1e10, "disc": {}, "maxPP": "20", "unlock": 1, "songUrlCollection": "x"})"),
              "SongData.json: no song can say \"bpm\": 10000000000.0, as 7 does\n"
              "SongData.json: no song can say \"disc\": {}, as 7 does\n"
              "SongData.json: no song can say \"id\": 7, as 7 does\n"
              "SongData.json: no song can say \"maxPP\": \"20\", as 7 does\n"
              "SongData.json: no song can say \"songUrlCollection\": \"x\", as 7 does\n"
              "SongData.json: no song can say \"unlock\": 1, as 7 does\n");
}

TEST_F(BundleTest, GoesWithItsTemplatesAndIsNotMixedUpWithTheNext) {
    Write("old/stage/maps/a.json", R"({"name": "old", "SpriteRenderer": {"sprite": "maps/Back"}})");
    Write("new/stage/maps/a.json", R"({"name": "new", "SpriteRenderer": {"sprite": "maps/Back"}})");
    WriteSquare("old/stage/maps/Back.svg", 10);
    WriteSquare("new/stage/maps/Back.svg", 20);
    auto old = Bake("old");
    std::string path = old->At("maps/a");
    Ref<SceneObject> original = Resources::Template(path), map = original->Clone(Scenes::Root());
    old = nullptr;
    Step();
    EXPECT_FALSE(original);
    EXPECT_EQ(Width(map.Get(), "."), 10);
    EXPECT_EQ(Resources::Template(path), nullptr);
    EXPECT_NE(errors.find("maps/a.json: there is no such file"), std::string::npos);

    Write("deep/stage/maps/a.json", R"({"children": )" + std::string(500'000, '[') + std::string(500'000, ']') + "}");
    auto deep = Bake("deep");
    EXPECT_EQ(Resources::Template(deep->At("maps/a")), nullptr);

    auto next = Bake("new");
    EXPECT_EQ(Width(Resources::Template(next->At("maps/a")), "."), 20);
}
