/*
 * Shows how a mode changes the battle by overriding little: how touches are read, what a won or
 * lost song leads to, or only the scene's own data. The touch readers replace single steps of
 * TouchReader, and BattleWith makes a controller that creates the chosen one. The controllers are
 * registered as components, and OpenMode then finds them by name.
 */
#include "battle/SongTest.h"
#include "battle/display/GameUI.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Text.h"
#include "songs/SongSeries.h"
#include "stage/MapData.h"

// Game modes, each of which is a small variation of the battle.
class ModesTest : public SongTest {};

namespace {
// The whole screen is four strips.
class Strips : public TouchReader {
public:
    using TouchReader::TouchReader;

    // Maps the width to 0 to 4 and cuts off the fraction: on a screen 16 wide, x = -3 gives 1.25
    // and so lane 1. The clamp is for the right edge, which would give 4.
    Vec PlaceMeantBy(Vec at) const override { return PlaceOn(0, std::clamp(int(at.x / Width() * 4 + 2), 0, 3)); }

    float Width() const { return battle.mainCamera->size * Camera::Aspect() * 2; }
};

// A finger drags a sight along the line, which shoots what it meets.
class Sight : public TouchReader {
public:
    using TouchReader::TouchReader;

    void Handle(const BattleTouch& touch) override {
        x = touch.at.x;
        isDown = touch.phase != BattleTouch::ENDED;
        Hold();
    }

    // Also called by Handle, so a touch shoots at once and not only while it is held.
    void Hold() override {
        if (isDown) FindNotes({x, 0}, UNTOUCHED);
        // The conditional yields a copy of the list, so the loop isn't disturbed if a hit changes
        // "reached". With the finger up it is empty, and notes found earlier aren't shot.
        for (BoxBase* note : isDown ? reached : std::vector<BoxBase*>()) battle.hits->touchedBox(*note);
    }

    float x = 0;
    bool isDown = false;
};

// Any touch takes the next note.
class Anywhere : public TouchReader {
public:
    using TouchReader::TouchReader;

    bool IsPressLine(Vec) const override { return true; }

    // Ignores the place and takes at most one note, the first wanted one of the player's in the
    // order of the live list.
    void FindNotes(Vec, Wanted wanted) override {
        reached.clear();
        for (BoxBase* note : battle.notes.live)
            if (reached.empty() && !note->isOpponent && IsWanted(*note, wanted)) reached.push_back(note);
    }
};

template <class Hands> class BattleWith : public GameController {
    // The only difference from the ordinary battle.
    std::unique_ptr<TouchReader> MakeTouchReader() override { return std::make_unique<Hands>(*this); }
};

using StripsBattle = BattleWith<Strips>;
using SightBattle = BattleWith<Sight>;
using AnywhereBattle = BattleWith<Anywhere>;
COMPONENT(StripsBattle, GameController);
COMPONENT(SightBattle, GameController);
COMPONENT(AnywhereBattle, GameController);
} // namespace

TEST_F(ModesTest, AModeCanReadTouchesInItsOwnWay) {
    struct {
        const char* battle;
        // For strips the lanes come out at -1.95, -0.65, 0.65 and 1.95, one in each quarter.
        Vec (*touch)(int lane); // where it plays a note of this lane, on the upper half of the screen
    } const cases[] = {{"StripsBattle",
                        [](int lane) {
                            return Vec{float(lane) * 1.3f - 1.95f, 4};
                        }},
                       {"SightBattle",
                        [](int lane) {
                            return Vec{float(lane) * 1.4f - 2.1f, 4};
                        }},
                       {"AnywhereBattle", [](int) {
                            return Vec{2, 4};
                        }}};

    GameController::makeTouchSource = Nobody;
    Hits::notDie = true;
    for (auto& c : cases) {
        SCOPED_TRACE(c.battle);
        OpenMode(c.battle);
        auto& game = *GameController::THIS;
        int arrived = 0;
        while (!DirectPlay::IsOver()) {
            Engine::Step(1. / 60);
            // Goes over a copy, since a hit may take notes out of the live list.
            for (BoxBase* note : std::vector(game.notes.live)) {
                if (note->isOpponent || note->isTouched || std::abs(note->ahead) > 0.1f) continue;
                arrived++;
                game.touchReader->Handle({game.clock.songTime, 0, BattleTouch::BEGAN, c.touch(note->lane)});
                // Lifts the finger at once, or the sight would go on shooting at this place.
                game.touchReader->Handle({game.clock.songTime, 0, BattleTouch::ENDED, c.touch(note->lane)});
                EXPECT_TRUE(note->isTouched);
            }
        }
        // Guards against a run in which no note came and nothing was tested.
        EXPECT_GT(arrived, 15);
        EXPECT_EQ(Counts(), Join(game.Score().perfectCount, " 0 0 0 0"));
    }
    Hits::notDie = false;
}

namespace {
// Plays one song after another.
class RunBattle : public GameController {
public:
    void OnSongWon() override { songsWon++; }

    // Replaces the usual course of a defeat, so it is only counted.
    void PreGameOver() override { deaths++; }

    int songsWon = 0, deaths = 0;
};

COMPONENT(RunBattle, GameController);
} // namespace

TEST_F(ModesTest, SongsFollowOneAnotherInOneScene) {
    GameController::makeTouchSource = Bot();
    OpenMode("RunBattle");
    auto& game = static_cast<RunBattle&>(*GameController::THIS);
    int total = 0;
    for (const char* song : {"rooftop-relay", "tin-roof-thunder", "neon-canal", "rooftop-relay"}) {
        SCOPED_TRACE(song);
        int before = game.songsWon;
        // The first song was already opened with the scene; total is still 0 then. The last one
        // repeats the first, to show that a song can come back.
        if (total > 0) game.StartSong(LevelController::ins->GetSong(song));
        EXPECT_EQ(game.Score().TotalNote(), 0);
        for (int frame = 0; frame < 60 * 40 && game.songsWon == before; frame++) Engine::Step(1. / 60);
        ASSERT_EQ(game.songsWon, before + 1);
        EXPECT_GT(game.Score().perfectCount, 10);
        EXPECT_EQ(Counts(), Join(game.Score().perfectCount, " 0 0 0 0"));
        EXPECT_EQ(game.matchRecord->SongId, song);
        // Adds this song's points while comparing, so the series must hold the sum of all songs so
        // far.
        EXPECT_EQ(SongSeries::ins->currentScore, total += game.Score().points);
        // The stage of the song before must be gone, not just covered.
        EXPECT_EQ(Scenes::FindAll<MapData>().size(), 1u);
    }
    game.health.Decrease(1000);
    EXPECT_EQ(game.deaths, 1);
}

TEST_F(ModesTest, ASceneBringsItsOwnStageAndRules) {
    GameController::makeTouchSource = Nobody;
    // The scene names a stage that is already in it, and its rules switch off healing, revival and
    // the moving camera.
    OpenMode("GameController", R"({ "mapData": "/Background/Own", "rules": { "isHealedByHits": false, "hasRevival": false,
                 "isCameraFollowing": false, "infoLine": "BOT PLAY\n{3} | {4} | Speed:x{5:0.#}", "resultScene": "StagePreview" } })",
             R"(, { "name": "Background", "children": [{ "name": "Own", "use": "maps/neon-canal" }] })");
    auto& game = *GameController::THIS;
    EXPECT_EQ(game.mapData->object->name, "Own");
    EXPECT_EQ(Scenes::FindAll<MapData>().size(), 1u);
    // Fails the test if a revival is offered at any time in the song.
    game.flow.onRevivalOffer.Add(&game, [] { ADD_FAILURE() << "nobody comes back"; });
    Play(44);
    EXPECT_EQ(Scenes::Find<GameUI>()->textInfo->text, "BOT PLAY\nBodo | Rooftop Relay | Speed:x1");
    float health = game.health.currentHealth;
    // The first live note that isn't the opponent's. Hitting it by hand must leave the health as
    // it was.
    auto own = std::ranges::find(game.notes.live, false, &BoxBase::isOpponent);
    ASSERT_NE(own, game.notes.live.end());
    game.hits->HandleTouchSuccessNote(**own);
    EXPECT_EQ(game.health.currentHealth, health);
    while (!DirectPlay::IsOver()) {
        Engine::Step(1. / 60);
        EXPECT_EQ(game.background->at.x, 0);
    }
    // Ten seconds for the change to the result scene named in the rules.
    for (int frame = 0; frame < 600; frame++) Engine::Step(1. / 60);
    EXPECT_EQ(Scenes::ActiveName(), "StagePreview");
}
