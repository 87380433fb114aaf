/*
 * Writes stages as JSON into a content folder of its own and plays a real song on them, to see
 * what the battle makes of good, empty, wrong and absent stages and of scenes before and after the
 * song. OpenOn writes the stage, drops the one read before and opens the song; the tests then step
 * the engine and look at GameController::THIS. Complaints gather in errors until TakeErrors hands
 * them over.
 */
#include "battle/SongTest.h"
#include "core/ui/CommonPopup.h"
#include "stage/InGameAnimationControl.h"
#include "stage/MapData.h"
#include <fstream>

// A real song on a stage that the test writes.
class StageLoaderTest : public SongTest {
protected:
    StageLoaderTest() {
        std::filesystem::create_directories(content / "maps");
        // Links to the real content stand in for copies. The maps folder is left out and made
        // anew, so stages are written beside the real ones and not over them.
        for (auto& entry : std::filesystem::directory_iterator(CONTENT_FOLDER))
            if (entry.path().filename() != "maps")
                std::filesystem::create_symlink(entry.path(), content / entry.path().filename().string());
        Resources::Open(content.path);
        // A global setting that the scene tests depend on; one of them sets it to 0, so it is set
        // again for each test.
        GameConfig::IS_SHOW_ANIMATION_START_END_IN_FREEPLAY = 1;
    }
    ~StageLoaderTest() override { Engine::Step(0.01); } // what is still being read is read before the files go
    void OpenOn(const std::string& stage, std::function<std::unique_ptr<TouchSource>()> source = Bot()) {
        std::ofstream(content / "maps/rooftop-relay.json") << stage;
        Resources::Open(content.path);
        // A test may call OpenOn several times with other text under the same name. Without this
        // the stage of the call before could be used again.
        Resources::Unload("maps/rooftop-relay");
        Open(std::move(source));
    }
    // Leaves errors empty, so that the complaints of one case don't count for the next.
    std::string TakeErrors() { return std::exchange(errors, {}); }

    TestFolder content;
};

TEST_F(StageLoaderTest, ASongPlaysOnWhateverStageThereIs) {
    struct {
        const char *stage, *complaint;
    } const cases[] = {
        {R"({ "MapData": { "myPlayer": "Fox", "opPlayer": "Badger" }, "children": [
            { "name": "Fox", "Character": {} }, { "name": "Badger", "Character": {} }] })",
         ""},
        {R"({})", "MapData"},
        {R"({ "MapData": { "myPlayer": "Fax", "opPlayer": ".", "listTick": ["Fox"], "noteDatas": ["Level/no-such-song"],
            "listStartAnimation": ["Fox"] }, "children": [{ "name": "Fox", "Character": { "animator": "Nowhere" } }] })",
         "\"Fax\""}};
    for (auto& c : cases) {
        SCOPED_TRACE(c.stage);
        OpenOn(c.stage);
        Play(25);
        EXPECT_EQ(GameController::THIS->gameState, GameController::PLAYING);
        EXPECT_GT(GameController::THIS->perfectCount, 0);
        EXPECT_EQ(GameController::THIS->missCount, 0);
        // Comes after the counts are checked, because it is a miss itself. What it complains of on
        // a poor stage still gets into the errors taken next.
        GameController::THIS->MissPressButton(2);
        std::string complaints = TakeErrors();
        // An empty complaint means that no error at all is allowed; otherwise the given words must
        // be among the errors, and others may stand beside them.
        EXPECT_TRUE(*c.complaint ? complaints.find(c.complaint) != std::string::npos : complaints.empty()) << complaints;
    }
}

TEST_F(StageLoaderTest, WithoutAStageThePlayerIsToldAndNothingStarts) {
    // The constructor made an empty maps folder and no stage is written here, so there is none to
    // find.
    Open(Nobody);
    EXPECT_TRUE(CommonPopup::ins()->container->IsActiveInScene());
    EXPECT_EQ(GameController::THIS->gameState, GameController::PREPARING);
    EXPECT_NE(TakeErrors().find("Map is not found from downloaded asset rooftop-relay"), std::string::npos);
}

// Three scenes of two seconds, the first at twice the speed. The last one must be seen.
TEST_F(StageLoaderTest, TheSongWaitsForTheScenesBeforeIt) {
    std::ofstream(content / "maps/Scene.anim") << R"({ "states": { "Play": { "length": 2 } } })";
    const char* stage = R"({ "MapData": { "listStartAnimation": ["One", "Two", "Three"] }, "children": [
        { "name": "One", "active": false, "Animator": { "controller": "maps/Scene", "speed": 2 } },
        { "name": "Two", "active": false, "Animator": { "controller": "maps/Scene" } },
        { "name": "Three", "active": false, "Animator": { "controller": "maps/Scene" }, "InGameAnimationControl": { "canIgnore": false } }] })";
    auto Shown = [] {
        std::string shown;
        // Joins the names of the active scenes, so a comparison with one name also shows that the
        // others are hidden.
        for (auto& child : GameController::THIS->mapData->object->Children())
            if (child->IsActive()) shown += child->name;
        return shown;
    };
    auto Wait = [](double seconds) {
        for (; seconds > 0.01; seconds -= 0.05) Engine::Step(0.05);
    };
    OpenOn(stage);
    EXPECT_EQ(Shown(), "One");
    // One lasts 1 s at double speed, Two runs from 1 to 3 s and Three from 3 to 5 s. The checks
    // come at 1.2, 3.2 and 5.6 s.
    Wait(1.2);
    EXPECT_EQ(Shown(), "Two");
    Wait(2);
    EXPECT_EQ(Shown(), "Three");
    EXPECT_LE(GameController::THIS->musicController->GetCurrentTimePlay(), 20);
    Wait(2.4);
    EXPECT_EQ(GameController::THIS->mapData->object->Children().size(), 0u);
    Play(21);
    EXPECT_EQ(GameController::THIS->gameState, GameController::PLAYING);

    OpenOn(stage);
    // Skipping passes over One and Two but stops at Three, whose canIgnore is false. That one has
    // to run out by itself.
    GameController::THIS->SkipAnimation();
    EXPECT_EQ(Shown(), "Three");
    Wait(2.4);
    GameController::THIS->SkipAnimation();
    EXPECT_FALSE(GameController::THIS->animations.IsPlaying());

    GameConfig::IS_SHOW_ANIMATION_START_END_IN_FREEPLAY = 0;
    OpenOn(stage);
    EXPECT_EQ(Shown(), "");
    EXPECT_FALSE(GameController::THIS->animations.IsPlaying());
}

TEST_F(StageLoaderTest, TheResultWaitsForTheSceneAfterTheSong) {
    std::ofstream(content / "maps/Scene.anim") << R"({ "states": { "Play": { "length": 2 } } })";
    OpenOn(R"({ "MapData": { "listEndAnimation": ["Bow"], "listLoseAnimation": ["Sigh"] }, "children": [
        { "name": "Bow", "active": false, "Animator": { "controller": "maps/Scene" } }, { "name": "Sigh", "active": false }] })");
    auto& game = *GameController::THIS;
    int results = 0;
    game.onSongEnded.Add(&game, [&] { results++; });
    Play();
    for (double t = 0; t < 1.9; t += 0.1) Engine::Step(0.1);
    EXPECT_TRUE(game.mapData->object->Find("Bow")->IsActive());
    EXPECT_EQ(results, 0);
    // Some 1.9 s of the scene's 2 s have passed; this step goes beyond its end.
    Engine::Step(0.4);
    Engine::Step(0.1);
    EXPECT_EQ(results, 1);
    game.SkipAnimation();
    Engine::Step(1);
    EXPECT_EQ(results, 1) << "a late press on the skip button gives no second one";
    EXPECT_FALSE(game.mapData->object->Find("Bow")->IsActive());
}

TEST_F(StageLoaderTest, AnotherStageOrSongIsTakenForOnePlay) {
    // This stage names a chart of its own, yet choosing only the stage must leave the song and its
    // chart as they were.
    std::ofstream(content / "maps/neon-canal.json") << R"({ "name": "Other", "MapData": { "noteDatas": ["Level/neon-canal"] } })";
    struct {
        const char *key, *choice, *stage, *song;
        // Whether the choice is still stored after opening. It stays only where the stage forbids
        // a change; a used one is cleared, and so is one that names no song.
        bool isLeft;
    } const cases[] = {{"MAP-InUseCharacter", "neon-canal", "Other", "rooftop-relay", false},
                       {"SONG-InUseCharacter", "neon-canal", "Own", "neon-canal", false},
                       {"SONG-InUseCharacter", "no-such-song", "Own", "rooftop-relay", false},
                       {"MAP-InUseCharacter", "neon-canal", "Own", "rooftop-relay", true}};
    for (auto& c : cases) {
        Settings::SetText(c.key, c.choice);
        OpenOn(Join(R"({ "name": "Own", "MapData": { "noteDatas": ["Level/rooftop-relay"], "isAllowChangeCharacter": )",
                    c.isLeft ? "false" : "true", " } }"));
        auto& game = *GameController::THIS;
        EXPECT_EQ(game.mapData->object->name, c.stage);
        EXPECT_EQ(game.musicController->currentSong.id, c.song);
        EXPECT_EQ(game.mapData->noteDatas[0], Resources::Load<Chart>(Join("Level/", c.song)));
        EXPECT_EQ(Settings::GetText(c.key, "") == c.choice, c.isLeft);
    }
}
