/*
 * Plays whole battles on stages written as short JSON texts and checks what the player would see,
 * hear and be told. A test registers extra content or settings first, then opens the battle with
 * OpenOn, Open or OpenAgain, moves the clock with Play, Wait or Engine::Step, and reads the result
 * from GameController::THIS. Play takes a position in the song, while Wait and Step let time pass.
 * Opening again makes a new battle, so references into the old one have to be fetched anew. Errors
 * gather until TakeErrors hands them over, which is why a test that provokes some takes them
 * before it ends.
 */
#include "battle/ground/StageLoaderTest.h"
#include "MakeZip.h"
#include "audio/MusicPlayer.h"
#include "battle/display/GameUI.h"
#include "battle/ground/StageCamera.h"
#include "battle/notes/TapAreaController.h"
#include "core/SettingController.h"
#include "core/ui/CommonPopup.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Layers.h"
#include "engine/draw/Text.h"
#include "engine/sound/AudioClip.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "flow/loading/AlphaLoading.h"
#include "match/DataTransaction.h"
#include "songs/Change.h"
#include "songs/CurrentPlay.h"
#include "songs/SongSeries.h"
#include "songs/delivery/AssetDeliveryDownload.h"
#include "stage/AllModLoader.h"
#include "stage/IStageDialog.h"
#include "stage/InGameAnimationControl.h"
#include "stage/MapData.h"
#include "stage/cast/Character.h"
#include "stage/cosmetics/SelectedCharacterResource.h"
#include "stage/cosmetics/TouchEffect.h"

// A conversation reduced to what the battle needs of it: Load remembers which text was asked for
// and shows the object. Nothing here ever ends it, so a test has to hide the object or skip the
// conversation.
struct TestDialog : Component, IStageDialog {
    std::string path;

    void Load(const std::string& text) override {
        path = text;
        object->SetActive(true);
    }
};

// Makes the component known by its name, so that the stage texts below can ask for it with
// "TestDialog": {}.
COMPONENT(TestDialog, Component, IStageDialog);

// The same song is played on a complete stage, an empty one and one full of mistakes. In each case
// the notes must be hit as usual; what differs is the complaints.
TEST_F(StageLoaderTest, ASongPlaysOnWhateverStageThereIs) {
    struct {
        const char* stage;
        // Pieces of text that must turn up among the errors. An empty list means that the stage
        // may cause no error at all.
        std::vector<std::string> complaints;
    } const cases[] = {
        {R"({ "MapData": { "myPlayer": "Fox", "opPlayer": "Badger", "musicInst": "MusicData/rooftop-relay_Inst",
            "noteDatas": ["Level/rooftop-relay-easy", "Level/rooftop-relay", "Level/rooftop-relay-hard",
                "Level/rooftop-relay-hell"] },
            "children": [{ "name": "Fox", "Character": {} }, { "name": "Badger", "Character": {} }] })",
         {}},
        {R"({})", {"MapData"}},
        {R"({ "MapData": { "myPlayer": "Fax", "opPlayer": ".", "listTick": ["Fox"], "noteDatas": ["Level/no-such-song"],
            "listStartAnimation": ["Fox"], "noteMappingData": { "list": { "mappingTag": "odd" },
                "listNoteTemplate": { "tag": "odd", "template": "@notes/JudgementText", "templateLong": "Fox" } } },
            "children": [{ "name": "Fox", "Character": { "animator": "Nowhere" } }, { "LaserShow": {} }],
            "DataEventHandler": { "listNoteEvents": [{ "eventType": "RAIN", "startTimes": [21] },
                { "eventType": "DATA_MUSIC_TRIGGER", "startTimes": [22], "triggerType": "Play_Animation" }] } })",
         {"\"Fax\"", "no-such-song", "Nowhere", "LaserShow", "RAIN", "JudgementText: expected a BoxBase"}}};

    for (auto& c : cases) {
        SCOPED_TRACE(c.stage);
        OpenOn(c.stage);
        Play(25);
        EXPECT_EQ(GameController::THIS->gameState, GameController::PLAYING);
        EXPECT_GT(GameController::THIS->Score().perfectCount, 0);
        EXPECT_EQ(GameController::THIS->Score().missCount, 0);
        // The forced miss comes after the check for zero misses, which it could upset, and before
        // TakeErrors, so that an error raised while reacting to a miss is counted too.
        GameController::THIS->hits->MissPressButton(2);
        std::string complaints = TakeErrors();
        // Compares emptiness only: a faultless stage must be silent, while a faulty one may say
        // more than the pieces looked for in the next line.
        EXPECT_EQ(complaints.empty(), c.complaints.empty()) << complaints;
        for (auto& named : c.complaints) EXPECT_NE(complaints.find(named), std::string::npos) << named << " in " << complaints;
    }
}

// Opens the song with no stage text given. The battle must stay in PREPARING with the popup open,
// rather than run on without a map.
TEST_F(StageLoaderTest, WithoutAStageThePlayerIsToldAndNothingStarts) {
    Open(Nobody);
    EXPECT_TRUE(CommonPopup::ins()->container->IsActiveInScene());
    EXPECT_EQ(GameController::THIS->gameState, GameController::PREPARING);
    EXPECT_NE(TakeErrors().find("Map is not found from downloaded asset rooftop-relay"), std::string::npos);
}

TEST_F(StageLoaderTest, ABattleThatLacksAPartSaysSoAndLeadsBack) {
    // The real row of receptors is altered in one place, so that everything else about it stays
    // valid. The replacement relies on "Up/Arrow" being in the file: if find gave npos, replace
    // would throw.
    std::string row = Resources::ReadText("notes/Receptors.json"), part = "Up/Arrow";
    AddContent("notes/Receptors.json", row.replace(row.find(part), part.size(), "Nowhere"));
    // A row loaded earlier would otherwise be used again, and the altered text would never be
    // read.
    Resources::Unload("notes/Receptors");
    OpenOn(R"({ "MapData": {} })");
    // Both battle scenes have to notice the lack, tell the player and lead back to the mode
    // selection by the popup's first button. Errors are taken in each round, so the second scene
    // can't pass on the first one's message.
    for (const char* scene : {"Game", "PebblehopGame"}) {
        ASSERT_TRUE(DirectPlay::Open("rooftop-relay", "hard", scene));
        Wait(1);
        ASSERT_TRUE(CommonPopup::ins()->container->IsActiveInScene()) << scene;
        EXPECT_NE(TakeErrors().find("the song can't begin"), std::string::npos);
        CommonPopup::ins()->buttons[0]->Click();
        Wait(1);
        EXPECT_EQ(Scenes::ActiveName(), "ModeSelect5");
    }
    // The altered row must not stay loaded after this test. Errors that came after the last check
    // are then dropped on purpose.
    Resources::Unload("notes/Receptors");
    TakeErrors();
}

// The chart's file exists but holds no JSON, so this is about failing to read, not failing to
// find. The error must name the chart, and the song must still not be playing after eight seconds.
TEST_F(StageLoaderTest, ASongWhoseChartCannotBeReadDoesNotStart) {
    AddContent("Level/rooftop-relay-hard.json", "<html>");
    OpenOn(R"({ "MapData": {} })");
    Wait(8);
    EXPECT_TRUE(CommonPopup::ins()->container->IsActiveInScene());
    EXPECT_NE(GameController::THIS->gameState, GameController::PLAYING);
    EXPECT_NE(TakeErrors().find("Level/rooftop-relay-hard"), std::string::npos);
}

// Stages with scenes of two seconds before and after the song.
class StageScenesTest : public StageLoaderTest {
protected:
    // Gives the scenes an animation of two seconds. A scene with "speed": 2 is therefore over
    // after one, which the waiting times in the tests below count on.
    StageScenesTest() { AddContent("maps/Scene.anim", R"({ "states": { "Play": { "length": 2 } } })"); }

    // Joins the names of the stage's active direct children in their order. Comparing with a
    // single name thus also proves that no other scene is visible: One and Two together would give
    // "OneTwo", and nothing visible gives "". The battle must have a stage when this is called.
    static std::string Shown() {
        std::string shown;
        for (auto& child : GameController::THIS->mapData->object->Children())
            if (child->IsActive()) shown += child->name;
        return shown;
    }

    // The first one runs at twice the speed, and the last one must be seen.
    static constexpr char THREE_SCENES[] = R"({ "MapData": { "listStartAnimation": ["One", "Two", "Three"] }, "children": [
        { "name": "One", "active": false, "Animator": { "controller": "maps/Scene", "speed": 2 } },
        { "name": "Two", "active": false, "Animator": { "controller": "maps/Scene" } },
        { "name": "Three", "active": false, "Animator": { "controller": "maps/Scene" },
          "InGameAnimationControl": { "canIgnore": false } }] })";
};

TEST_F(StageScenesTest, TheSongWaitsForTheScenesBeforeIt) {
    OpenOn(THREE_SCENES);
    EXPECT_EQ(Shown(), "One");
    // One lasts 1 s at double speed, so Two is on at 1.2 s. Two ends at about 3 s, so Three is on
    // at 3.2 s, and it ends at about 5 s, well before the 5.6 s reached by the last wait.
    Wait(1.2);
    EXPECT_EQ(Shown(), "Two");
    Wait(2);
    EXPECT_EQ(Shown(), "Three");
    // While the scenes run, the song may not get past second 20. Play(21) further down shows that
    // it moves on afterwards.
    EXPECT_LE(GameController::THIS->musicController->GetCurrentTimePlay(), 20);
    Wait(2.4);
    // Finished scenes are removed from the stage, not merely hidden.
    EXPECT_EQ(GameController::THIS->mapData->object->Children().size(), 0u);
    Play(21);
    EXPECT_EQ(GameController::THIS->gameState, GameController::PLAYING);
}

// One skip passes over One and Two together and stops at Three, whose canIgnore is false. After
// 2.4 s Three has run its two seconds, and a further skip must leave nothing playing.
TEST_F(StageScenesTest, OnlyASceneThatMustBeSeenIsNotSkipped) {
    OpenOn(THREE_SCENES);
    GameController::THIS->SkipAnimation();
    EXPECT_EQ(Shown(), "Three");
    Wait(2.4);
    GameController::THIS->SkipAnimation();
    EXPECT_FALSE(GameController::THIS->animations.IsPlaying());
}

// Here listStartAnimation is a single reference instead of a list, and the stage has no such child
// of its own. The scene made from the template must appear directly below the stage, where Shown()
// looks.
TEST_F(StageScenesTest, ASceneMayBeATemplate) {
    AddContent("maps/Hello.json", R"({ "name": "Hello", "Animator": { "controller": "maps/Scene" } })");
    OpenOn(R"({ "MapData": { "listStartAnimation": "@maps/Hello" } })");
    EXPECT_EQ(Shown(), "Hello");
    Wait(2.4);
    EXPECT_TRUE(GameController::THIS->isStageReady);
}

TEST_F(StageScenesTest, FreePlayCanLeaveThemOut) {
    // Set before the battle is opened, because the scenes would begin with the opening. All three
    // are inactive in the stage text, so none being started shows as an empty string.
    GameConfig::IS_SHOW_ANIMATION_START_END_IN_FREEPLAY = 0;
    OpenOn(THREE_SCENES);
    EXPECT_EQ(Shown(), "");
    EXPECT_FALSE(GameController::THIS->animations.IsPlaying());
}

// The song is won here, so Bow must be shown and Sigh, which belongs to a defeat, must not.
TEST_F(StageScenesTest, TheResultWaitsForTheSceneAfterTheSong) {
    OpenOn(R"({ "MapData": { "listEndAnimation": ["Bow"], "listLoseAnimation": ["Sigh"] }, "children": [
        { "name": "Bow", "active": false, "Animator": { "controller": "maps/Scene" } }, { "name": "Sigh", "active": false }] })");
    auto& game = *GameController::THIS;
    int results = 0;
    // Counting the calls, instead of noting that one came, is what lets the end of the test detect
    // a second result. The handler has to be in place before Play lets the song end.
    game.flow.onSongEnded.Add(&game, [&] { results++; });
    Play();
    // Small steps bring the scene to about 1.9 of its 2 seconds, just short of its end, when no
    // result may have come yet.
    for (double t = 0; t < 1.9; t += 0.1) Engine::Step(0.1);
    EXPECT_EQ(Shown(), "Bow");
    EXPECT_EQ(results, 0);
    // This step carries the scene past its two seconds, to about 2.3, and the short one after it
    // leaves a frame for the result to follow.
    Engine::Step(0.4);
    Engine::Step(0.1);
    EXPECT_EQ(results, 1);
    game.SkipAnimation();
    Engine::Step(1);
    EXPECT_EQ(results, 1) << "a late press on the skip button gives no second result";
    EXPECT_EQ(Shown(), "");
}

// Opens the same stage three times: in free play, where conversations are left out, in the story,
// where both must be gone through in turn, and as a retry, which leaves them out again.
TEST_F(StageLoaderTest, AConversationComesBeforeTheSongInTheStory) {
    OpenOn(R"({ "MapData": { "listStartAnimation": ["Talk", "Talk2"] }, "children": [
        { "name": "Talk", "active": false, "TestDialog": {} },
        { "name": "Talk2", "active": false, "TestDialog": {}, "Canvas": {} }] })");
    EXPECT_TRUE(GameController::THIS->isStageReady) << "free play has no conversations";
    // An enlarged stage is needed for the check of Talk2's scale below; at a zoom of 1 that check
    // could not tell whether the zoom was passed on.
    SettingController::CommonMapZoom.Set(1.5f);
    LevelController& level = *LevelController::ins;
    // The story is played within a week, so the song's own week is made the current one before
    // StartGame.
    level.currentWeek = GameController::THIS->song->week;
    SongSeries::ins->StartGame(GameMode::StoryMode, "rooftop-relay");
    OpenAgain();
    auto& game = *GameController::THIS;
    auto* talk = game.mapData->object->Find("Talk")->Get<TestDialog>();
    EXPECT_EQ(talk->path, "maps/rooftop-relayDialogue");
    // Unlike an animated scene, a conversation has no length. Three seconds change nothing; it is
    // over when its object is hidden, and then the next in the list begins.
    Wait(3);
    EXPECT_FALSE(game.isStageReady);
    talk->object->SetActive(false);
    Wait(0.1);
    SceneObject* second = Scenes::FindObject("Talk2");
    EXPECT_TRUE(second->IsActive());
    // Talk2 has a Canvas, so its scale must be exactly one canvas unit. With the zoom passed on it
    // would be 1.5 / Canvas::UNITS.
    EXPECT_FLOAT_EQ(second->World().a, 1 / Canvas::UNITS)
        << "the larger stage would push the conversation's words off the screen";
    game.SkipAnimationOld();
    EXPECT_TRUE(game.isStageReady);
    Play(21);
    EXPECT_EQ(game.gameState, GameController::PLAYING);

    SongSeries::ins->ReplaySong(0);
    OpenAgain();
    EXPECT_TRUE(GameController::THIS->isStageReady) << "a retry begins at once";
}

// The scene begins before the stage itself is there.
TEST_F(StageLoaderTest, ADownloadedStageMayComeWithASceneOfItsOwn) {
    SongRef song = LevelController::ins->GetSong("rooftop-relay");
    // Turns the song into one that is downloaded. The package is then written straight to the
    // cache path of the hard level, so the battle finds it there as if it had been fetched before.
    song->isIncludeInBuild = false;
    song->StartAnimationPrefabId = "Arrival";
    song->songUrlCollection.songUrls = {{DifficultMode::normal, "http://127.0.0.1:9/map", ""}};
    ASSERT_TRUE(
        Files::Write(song->GetCachedAssetPath(DifficultMode::hard),
                     MakeZip({{"maps/rooftop-relay.json", R"({ "MapData": {} })"},
                              {"maps/Scene.anim", R"({ "states": { "Play": { "length": 2 } } })"},
                              {"maps/Arrival.json", R"({ "name": "Arrival", "Animator": { "controller": "maps/Scene" } })"}})));
    GameConfig::IS_SHOW_ANIMATION_START_END_IN_FREEPLAY = 0;
    Open(Bot());
    // With the setting off the scene must not even be created. The battle is then opened a second
    // time with the setting on, to show that the same package does bring it.
    EXPECT_FALSE(GameController::THIS->background->Find("Arrival")) << "nobody will see the scene";
    GameConfig::IS_SHOW_ANIMATION_START_END_IN_FREEPLAY = 1;
    Open(Bot());
    auto& game = *GameController::THIS;
    ASSERT_TRUE(game.mapData);
    SceneObject* arrival = game.background->Find("Arrival");
    ASSERT_TRUE(arrival && arrival->IsActive());
    // The scene hangs below the background and comes before the stage among the siblings, although
    // the stage is there as well by now.
    EXPECT_LT(arrival->SiblingIndex(), game.mapData->object->SiblingIndex());
    EXPECT_FALSE(game.isStageReady);
    // The scene's two seconds are over, so it must be gone from the background and the song free
    // to begin.
    Wait(2.2);
    EXPECT_FALSE(game.background->Find("Arrival"));
    Play(21);
    EXPECT_EQ(game.gameState, GameController::PLAYING);
}

// What is built in under the same names belongs to another song.
TEST_F(StageLoaderTest, ADownloadedSongHasItsOwnMusicAndNotes) {
    SongRef song = LevelController::ins->GetSong("rooftop-relay");
    song->isIncludeInBuild = false;
    song->songUrlCollection.songUrls = {{DifficultMode::normal, "http://127.0.0.1:9/map", ""}};
    auto read = [](const std::string& file) { return Resources::ReadText(file); };
    // Writes a new package with the given files and a plain stage, then opens the battle. What was
    // loaded from the previous package has to be unloaded in between, or the second call could
    // still see the files of the first.
    auto open = [&](std::vector<std::pair<std::string, std::string>> files) {
        files.push_back({"maps/rooftop-relay.json", R"({ "MapData": {} })"});
        ASSERT_TRUE(Files::Write(song->GetCachedAssetPath(DifficultMode::hard), MakeZip(files)));
        AssetDeliveryDownload::Instance()->UnloadAllCurrentAssets();
        Open(Bot());
    };
    auto count = [] { return GameController::THIS->musicController->levelData.boxes.size(); };
    // The package holds another song's notes and music under this song's names. The number of
    // notes and the length of the music therefore tell which source was used: matching neon-canal
    // means the package won over what is built in.
    open({{"Level/rooftop-relay-hard.json", read("Level/neon-canal-hard.json")},
          {"MusicData/rooftop-relay_Inst.mp3", read("MusicData/neon-canal_Inst.mp3")},
          {"MusicData/rooftop-relay_Voices.mp3", read("MusicData/neon-canal_Voices.mp3")}});
    EXPECT_EQ(count(), Resources::Load<Chart>("Level/neon-canal-hard")->notes.size());
    auto length = [] { return GameController::THIS->musicController->musicPlayer->GetLength(); };
    // The length is 0 until the music has been loaded. The loop gives it up to 500 * 0.02 = 10 s,
    // and if it never arrives the check below fails instead of the test hanging.
    for (int i = 0; i < 500 && length() == 0; i++) Wait(0.02);
    EXPECT_NEAR(length(), Resources::Load<AudioClip>("MusicData/neon-canal_Inst")->Length(), 0.01);

    // Now the song asks for files that the package doesn't have. It must end up with no notes and
    // a popup, not with notes borrowed from elsewhere.
    song->fileId = "no-such-song";
    open({});
    EXPECT_EQ(count(), 0u) << "the tutorial's notes are none of the song's own";
    EXPECT_TRUE(CommonPopup::ins()->container->IsActiveInScene());
    EXPECT_NE(TakeErrors().find("no-such-song-hard"), std::string::npos);
}

// The stage gives a usable short note and a bar of its own, but names the bar as its long note
// too. That one must be refused without harm to the rest.
TEST_F(StageLoaderTest, AStageBringsItsOwnNotesAndBars) {
    AddContent("maps/Bar.json", R"({ "name": "OwnBar",
        "HealthBar": { "myIcon": "Me", "opIcon": "You", "timeBarTransformPosition": "Below" },
        "children": [{ "name": "Me", "Image": {} }, { "name": "You", "Image": {} }, { "name": "Below", "at": [7, -50] }] })");
    OpenOn(R"({ "MapData": { "shortNote": "@notes/LongNote", "longNote": "@maps/Bar", "healthBarCustom": "@maps/Bar",
        "timeBarCustom": "@TimeBar" } })");
    auto& game = *GameController::THIS;
    EXPECT_NE(TakeErrors().find("OwnBar: expected a BoxBase"), std::string::npos);
    // The refused bar must not become the long note. Since the stage chose notes/LongNote for
    // short ones, both kinds end up with the same prefab.
    EXPECT_EQ(game.boxSquarePrefab, game.boxSquareLongPrefab);
    EXPECT_EQ(game.healthBar->object->name, "OwnBar");
    EXPECT_EQ(game.health.currentHealth, game.health.MAX_HEALTH / 2);
    // The order of this list matters here: the time bar is the first entry and the health bar the
    // second. The stage's own bar must take over the second place, or the old one would be shown
    // at the start.
    auto& bars = Scenes::Find<GameUI>()->listStartGame;
    EXPECT_EQ(bars[1], game.healthBar->object);
    // The time bar goes to the child that the health bar names in timeBarTransformPosition,
    // wherever that child lies in the scene.
    EXPECT_NEAR(bars[0]->WorldAt().x, game.healthBar->object->Find("Below")->WorldAt().x, 1e-4);
    EXPECT_NEAR(bars[0]->WorldAt().y, game.healthBar->object->Find("Below")->WorldAt().y, 1e-4);
    EXPECT_TRUE(bars[0]->IsActive() && bars[1]->IsActive());
    Play(21);
    EXPECT_EQ(game.gameState, GameController::PLAYING);
}

// What belongs to the scenery gets the layer "Map", and what the player needs for playing gets
// "Default", even when the stage brings it. The tag LayerSkip exempts a single object: Glow stays
// on "Default" though its parent Lamp is on "Map".
TEST_F(StageLoaderTest, WhatAStageBringsForThePlayDoesNotZoomWithIt) {
    OpenOn(R"({ "MapData": { "tapArea": "@notes/Receptors", "textScoreBonusEffect": "Word", "introAsset": "Count",
            "tapEffect": "Splash" }, "children": [
        { "name": "Splash", "use": "notes/TouchEffect", "template": true },
        { "name": "Word", "at": [0, 2], "use": "notes/JudgementText" }, { "name": "Count", "use": "notes/CountIn" },
        { "name": "Lamp", "children": [{ "name": "Glow", "tag": "LayerSkip" }] }] })");
    auto& game = *GameController::THIS;
    auto layer = [&](const char* name) { return Layers::Name(game.mapData->object->Find(name)->layer); };
    EXPECT_EQ(layer("Lamp"), "Map");
    EXPECT_EQ(layer("Lamp/Glow"), "Default");
    EXPECT_EQ(layer("Count"), "Default");
    EXPECT_EQ(Layers::Name(game.sides[0].row->object->layer), "Default");
    // The touch effect is looked up below the battle's own object, not in the stage, where Splash
    // is just the template.
    EXPECT_EQ(Layers::Name(game.object->GetBelow<TouchEffect>(true)->object->layer), "Default");
    Play(21);
    EXPECT_EQ(game.gameState, GameController::PLAYING);
}

// ---- another stage, or another song on this one
TEST_F(StageLoaderTest, AnotherStageOrSongIsTakenForOnePlayAndItsReplays) {
    AddContent("maps/neon-canal.json", R"({ "name": "Other", "children": [{ "name": "Owl", "Character": {} }],
        "MapData": { "myPlayer": "Owl", "noteDatas": ["Level/neon-canal"] } })");

    struct {
        // stage and song are what the replay must have. The defaults are the song's own, so a case
        // names just what its choice changes.
        const char *key, *choice, *stage = "Own", *song = "rooftop-relay";
        bool isMissing = false; // the choice can't be had
        bool isAllowed = true;  // the song's own stage allows the choice
    } const cases[] = {
        {.key = "MAP-InUseCharacter", .choice = "neon-canal", .stage = "Other"},
        {.key = "SONG-InUseCharacter", .choice = "neon-canal", .song = "neon-canal"},
        {.key = "SONG-InUseCharacter", .choice = "rooftop-relay"},
        {.key = "SONG-InUseCharacter", .choice = "no-such-song", .isMissing = true},
        {.key = "MAP-InUseCharacter", .choice = "tin-roof-thunder", .isMissing = true},
        {.key = "MAP-InUseCharacter", .choice = "neon-canal", .isAllowed = false},
    };

    for (auto& c : cases) {
        SCOPED_TRACE(Join(c.key, " ", c.choice, c.isAllowed ? "" : ", which isn't allowed"));
        Settings::SetText(c.key, c.choice);
        OpenOn(Join(R"({ "name": "Own", "children": [{ "name": "Fox", "Character": { "isBoyfriendTemplate": true } }],
            "MapData": { "myPlayer": "Fox", "noteDatas": ["Level/rooftop-relay"], "isAllowChangeCharacter": )",
                    c.isAllowed ? "true" : "false", " } }"));
        auto isKept = [&] { return Settings::GetText(c.key, "") == c.choice; };
        // The two sides must differ: a choice that can be had is still stored at this point, and a
        // missing one has already been cleared.
        EXPECT_NE(isKept(), c.isMissing) << "a choice stays until the song is heard, unless it can't be had";
        Play(21.5);
        // Once the song has been heard, an allowed choice is used up. One that the stage doesn't
        // allow was never used and stays stored. Missing choices pass as well: they are gone
        // already, and isAllowed is true for them.
        EXPECT_NE(isKept(), c.isAllowed);
        // By now the setting may be empty, so what the replay shows must come from what was
        // remembered for this play.
        SongSeries::ins->ReplaySong(0);
        OpenAgain();
        auto& game = *GameController::THIS;
        EXPECT_EQ(game.mapData->object->name, c.stage);
        EXPECT_EQ(game.musicController->currentSong.id, c.song);
        EXPECT_EQ(DataTransaction::Instance()->hasCustomSong, c.song != game.song->id)
            << "a score with another song's music doesn't count";
        // The notes follow the music, not the stage. In the first case the stage is "Other", whose
        // text names Level/neon-canal, yet the notes must be those of rooftop-relay, the song that
        // is heard.
        EXPECT_EQ(game.mapData->noteDatas[0], Resources::Load<Chart>(Join("Level/", c.song)));
        // Of the two stages, just the song's own has a singer with this flag, so it shows whose
        // singer took the place, whatever the object is called.
        EXPECT_TRUE(game.mapData->myPlayer->isBoyfriendTemplate) << "the song's own singer is on stage";
    }
    // Errors were not taken inside the loop, so this compares those of all cases at once. The
    // missing song must therefore have left none; the missing stage leaves one on opening and one
    // on the replay.
    std::string error = "there is no stage map for tin-roof-thunder\n";
    EXPECT_EQ(TakeErrors(), error + error) << "the replay misses the stage once more";
}

// Place and singer are mixed: the name, position, scale and tag come from the other stage's Owl,
// while the flag and the look with the Brush come from the song's own Fox. Opening again must give
// the same mixture.
TEST_F(StageLoaderTest, OnAnotherStageTheSongsSingerTakesThePlaceThatHeFindsThere) {
    AddContent("maps/neon-canal.json", R"({ "MapData": { "myPlayer": "Owl", "opPlayer": "Heron" }, "children": [
        { "name": "Owl", "at": [2, 1], "scale": 0.5, "Character": { "tag": "solo" } }, { "name": "Heron", "Character": {} }] })");
    Settings::SetText("MAP-InUseCharacter", "neon-canal");
    OpenOn(R"({ "MapData": { "myPlayer": "Fox", "isAllowChangeCharacter": true }, "children": [
        { "name": "Fox", "Character": { "isBoyfriendTemplate": true, "characterSelectionScale": 2 },
          "children": [{ "name": "Brush" }] }] })");
    for (bool isReplay : {false, true}) {
        if (isReplay) OpenAgain();
        MapData& map = *GameController::THIS->mapData;
        auto& player = map.myPlayer;
        EXPECT_TRUE(player->isBoyfriendTemplate);
        EXPECT_EQ(player->object->name, "Owl");
        EXPECT_EQ(player->object->WorldAt(), (Vec{2, 1}));
        EXPECT_EQ(player->object->scale, (Vec{0.5f, 0.5f})) << "the stage may move the singer";
        // The place's scale 0.5 times the singer's 2 gives 1, with x mirrored. The point (1, 1)
        // therefore becomes (-1, 1), and added to the place at (2, 1) that is (1, 2).
        EXPECT_EQ(player->object->Find("Look/Brush")->World() * Vec(1, 1), (Vec{1, 2}))
            << "the singer's look is twice as large, and turned round";
        EXPECT_EQ(map.GetPlayers({.mustHitSection = true, .note_tag = "solo"}), MapData::Characters{player});
        EXPECT_EQ(map.opPlayer->object->name, "Heron");
    }
}

// Both songs get the very same stage text, so a difference in the outcome can come only from whose
// stage it is. The conversation and the lyric must be left out when the stage is another song's.
TEST_F(StageLoaderTest, AnotherStageTellsNothingOfItsOwnSong) {
    const std::string stage = R"({ "MapData": { "listStartAnimation": ["Talk"], "isAllowChangeCharacter": true,
            "noteDatas": ["Level/rooftop-relay"] },
        "DataEventHandler": { "listNoteEvents": [{ "noteTag": "hello", "eventType": "DATA_MUSIC_TRIGGER", "curBeats": 4,
            "triggerType": "Lyric", "mappingEventData2": "Hello" }] },
        "children": [{ "name": "Talk", "active": false, "TestDialog": {} },
            { "name": "Words", "Text": {},
              "TextAnimation": { "textUI": ".", "isPlayAnimation": false, "autoHideWhenFinish": false } }] })";
    AddContent("maps/neon-canal.json", stage);
    OpenOn(stage);
    LevelController& level = *LevelController::ins;
    level.currentWeek = GameController::THIS->song->week;
    for (std::string chosen : {"default-map", "neon-canal", "rooftop-relay"}) {
        SCOPED_TRACE(chosen);
        // Of the three choices just neon-canal leads to another stage; default-map and the song's
        // own name both mean its own.
        bool isOther = chosen == "neon-canal";
        Settings::SetText("MAP-InUseCharacter", chosen);
        SongSeries::ins->StartGame(GameMode::StoryMode, "rooftop-relay");
        OpenAgain();
        auto& game = *GameController::THIS;
        EXPECT_EQ(game.isStageReady, isOther) << "only the song's own stage has the conversation";
        game.SkipAnimationOld();
        // At 128 beats a minute the lyric at beat 4 is due after 1.875 s, so by second 4 it has
        // been shown if it is ever going to be.
        Play(4);
        EXPECT_EQ(game.mapData->object->Find("Words")->Get<Text>()->text, isOther ? "" : "Hello");
    }
}

// The song is taken up near second 20, after both events: the zoom at beat 8 is at 3.75 s and the
// shake at 5 s. A change that lasts must be made up for, and one that passes must not be repeated.
TEST_F(StageLoaderTest, APlayThatBeginsInTheMiddleIsSeenAsItWouldBeByThen) {
    OpenOn(R"({ "MapData": {}, "DataEventHandler": { "listNoteEvents": [
        { "noteTag": "close", "eventType": "DATA_MUSIC_TRIGGER", "curBeats": 8, "triggerType": "Set_Cam_Zoom",
          "mappingEventData1": "2", "mappingEventData2": "0.5" },
        { "noteTag": "thunder", "eventType": "DATA_MUSIC_TRIGGER", "startTimes": 5, "triggerType": "Screen_Shake",
          "mappingEventData1": "9, 0.5" }] } })");
    Play(20.1);
    EXPECT_EQ(GameController::THIS->mapData->object->at, Vec{}) << "the thunder was long ago";
    Play(23);
    EXPECT_NEAR(GameController::THIS->stageCamera->mapCamera->size, 2.5f, 0.001f);
}

// ---- testers
TEST_F(StageLoaderTest, TestersSkipToWhatAStageDoesNext) {
    OpenOn(R"({ "MapData": {}, "children": [{ "TimeMusicTrigger": { "timeTrigger": 31 } }],
        "DataEventHandler": { "listNoteEvents": [{ "eventType": "DATA_MUSIC_TRIGGER", "curBeats": [58, 70] }] } })",
           Nobody);
    // Nobody hits the notes in this play, so the misses must not be allowed to end it before the
    // last skip.
    Hits::notDie = true;
    Play(21);
    auto skip = [] {
        Console::Run("DebugSkipToNextEvent");
        return GameController::THIS->musicController->GetCurrentTimePlay();
    };
    // Beat 58 lies at 27.19 s, and the skip goes to two seconds before it, 25.19 s.
    EXPECT_NEAR(skip(), 58 * 60. / 128 - 2, 0.1) << "the song goes on shortly before the event";
    Play(28);
    // From second 28 the next event is the trigger at 31, not beat 70 at 32.81 s, so events of
    // both kinds have to be compared by time.
    EXPECT_NEAR(skip(), 29, 0.1) << "the trigger comes before the beat";
    Play(31.1);
    // The target may lie slightly behind the present position: from 31.1 the skip goes back to
    // 30.81, two seconds before beat 70.
    EXPECT_NEAR(skip(), 70 * 60. / 128 - 2, 0.1);
    Play(33);
    EXPECT_NEAR(skip(), 33, 0.1) << "the stage has no more events";
}

TEST_F(StageLoaderTest, TestersSwapAndChangeTheSingers) {
    OpenOn(R"({ "MapData": { "myPlayer": "Fox", "opPlayer": "Badger" }, "children": [
        { "name": "Fox", "Character": {} }, { "name": "Badger", "Character": {} }] })");
    Play(21);
    Console::Run("DebugSwapCharacter");
    EXPECT_EQ(GameController::THIS->mapData->myPlayer->object->name, "Badger");
    EXPECT_TRUE(CurrentPlay::ins->choices().isSwapCharacter);

    // The reference turns false when the old battle is destroyed, which is how the loops below
    // notice that the scene has been replaced.
    Ref<GameController> first = GameController::THIS;
    // A name that no singer has, so that finding a singer under the stored name after the first
    // command proves that the command chose one.
    Settings::SetText("GF-InUseCharacter", "nobody");
    for (bool isByChance : {true, false}) { // first a singer by chance, then the stage's own again
        Console::Run("DebugChangeCharacter");
        std::string chosen = Settings::GetText("GF-InUseCharacter");
        EXPECT_EQ(bool(SelectedCharacterResource::Instance()->GetCollection(CharacterRole::Girlfriend)->Find(chosen)), isByChance)
            << chosen;
        // The old battle has to go first: until then THIS could still be the old one, whose level
        // is loaded already, and the second loop would end too early. Each loop gives up after 300
        // frames, or five seconds.
        for (int frame = 0; first && frame < 300; frame++) Engine::Step(1. / 60);
        EXPECT_FALSE(first);
        for (int frame = 0; !GameController::THIS->isLevelLoaded && frame < 300; frame++) Engine::Step(1. / 60);
        first = GameController::THIS;
    }
}

TEST_F(StageLoaderTest, OnlyTestersLoseAtACommand) {
    OpenOn(R"({ "MapData": {} })");
    Play(21);
    // Both rounds share one battle, so the round without permission has to come first; after a
    // game over there would be nothing left to compare.
    for (bool isTester : {false, true}) {
        Console::isAllowed = isTester;
        Console::Run("DebugGameOver");
        Wait(0.1);
        EXPECT_EQ(GameController::THIS->gameState, isTester ? GameController::GAME_OVER : GameController::PLAYING);
    }
}

// ---- several stages in one song
// It opens on the first one, and each of the others takes over on time, however few are kept ready. A missing one changes
// nothing. Events come from the song's own stage alone, also where the others are those of other songs.
TEST_F(StageLoaderTest, ASongCanLeadThroughSeveralStages) {
    // The three stages differ in name alone. Their event would hide Fox, who is myPlayer in the
    // round without the swap, so the check that myPlayer is active also shows that the event was
    // not taken over.
    for (const char* name : {"First", "Second", "Third"})
        AddContent(Join("maps/", name, ".json"),
                   Join(R"({ "name": ")", name, R"(", "MapData": { "myPlayer": "Fox", "opPlayer": "Badger" },
            "DataEventHandler": { "listNoteEvents": { "eventType": "DATA_MUSIC_TRIGGER", "startTimes": 1,
                "onTrigger": { "target": "Fox", "command": "SetActive", "value": false } } },
            "children": [{ "name": "Fox", "Character": {} }, { "name": "Badger", "Character": {} }] })"));
    for (bool isSwapped : {false, true}) {
        SCOPED_TRACE(isSwapped);
        Change(&PlayChoices::isSwapCharacter, isSwapped);
        // The pool has room for all stages in the first round and for a single one in the second,
        // where the others can't all be kept ready. "None" has no file, so Second must stay on
        // from 24 until Third comes at 26.
        OpenOn(Join(R"({ "MapData": { "allModLoader": "." }, "AllModLoader": { "mapPoolSize": )", isSwapped ? 1 : 5, R"(,
            "listMapId": [{ "mapId": "First" }, { "mapId": "Second", "time": 22 }, { "mapId": "None", "time": 24 },
                { "mapId": "Third", "time": 26 }] } })"));
        // Gives "Second/Fox", for example, so one comparison covers both the stage that is on and
        // the singer in that role. Without a singer the text is empty.
        auto singer = [](const Ref<Character>& one) {
            return one ? Join(one->object->Parent()->name, "/", one->object->name) : "";
        };
        const char *own = isSwapped ? "/Badger" : "/Fox", *other = isSwapped ? "/Fox" : "/Badger";
        auto& game = *GameController::THIS;
        // The times lie just before and after the changes at 22 and 26. 25.9 also shows that
        // nothing happened at 24.
        for (auto& [until, stage] : std::vector<std::pair<double, std::string>>{
                 {21.9, "First"}, {22.2, "Second"}, {25.9, "Second"}, {26.2, "Third"}, {30, "Third"}}) {
            Play(until);
            EXPECT_EQ(singer(game.mapData->myPlayer), stage + own) << until;
            EXPECT_EQ(singer(game.mapData->opPlayer), stage + other) << until;
            EXPECT_TRUE(game.mapData->myPlayer->object->IsActiveInScene());
            EXPECT_EQ(Layers::Name(game.mapData->myPlayer->object->layer), "Map");
            EXPECT_FALSE(Scenes::Find<AlphaLoading>()) << "nothing hides the notes";
        }
        EXPECT_EQ(game.Score().missCount, 0);
        EXPECT_NE(TakeErrors().find("maps/None"), std::string::npos);
    }
    // The choice outlives a battle, as both the loop and this line rely on, so it is set back for
    // whatever is opened next.
    Change(&PlayChoices::isSwapCharacter, false);
}

// The song's own stage has no singer itself; Badger with his Cap stands on the first stage of its
// list. He must still be found there and put in Heron's place, where his look hangs below "Look".
TEST_F(StageLoaderTest, ASongWithSeveralStagesBringsItsSingersToAnother) {
    AddContent("maps/First.json", R"({ "MapData": { "opPlayer": "Badger" }, "children": [
        { "name": "Badger", "Character": {}, "children": [{ "name": "Cap" }] }] })");
    AddContent("maps/neon-canal.json",
               R"({ "MapData": { "opPlayer": "Heron" }, "children": [{ "name": "Heron", "Character": {} }] })");
    Settings::SetText("MAP-InUseCharacter", "neon-canal");
    OpenOn(R"({ "MapData": { "allModLoader": "." }, "AllModLoader": { "listMapId": { "mapId": "First" } } })");
    EXPECT_TRUE(GameController::THIS->mapData->opPlayer->object->Find("Look/Cap"));
}

// Uses the loader without a battle. A single short step is enough to bring up the loading screen,
// and the stage is then destroyed while the screen is still there.
TEST_F(StageLoaderTest, TheLoadingScreenGoesWithTheStageThatIsLeft) {
    AddContent("maps/First.json", "{}");
    auto* stage = new SceneObject("Stage", Scenes::Root());
    stage->Add<AllModLoader>()->listMapId.emplace_back().mapId = "First";
    Engine::Step(0.01);
    EXPECT_TRUE(Scenes::Find<AlphaLoading>());
    stage->DestroyNow();
    // The screen gets a second to disappear, though the stage that called for it no longer exists.
    Wait(1);
    EXPECT_FALSE(Scenes::Find<AlphaLoading>());
}
