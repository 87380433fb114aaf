/*
 * A game mode is set up with one side of rising notes, or with a falling and a rising side at
 * once, and is then played by a bot or by touches made by hand. OpenSides stores the static switch
 * and the touch source before it opens the mode, since SetUpSides and MakeTouchReader read the
 * switch. The first test follows the heights of the notes frame by frame and compares each side's
 * score with the chart. The second hands touches straight to the touch reader, to see which side
 * pays for a wrong press.
 */
#include "battle/SongTest.h"
#include "battle/notes/TapAreaController.h"
#include "engine/draw/Camera.h"

// Notes rise, or two players face each other over one screen, each with the notes of one singer.
namespace {
class SidesBattle : public GameController {
public:
    inline static bool isForTwo = false;

    void SetUpSides() override {
        tTapArea2 = Resources::Template("notes/Receptors")->Clone(object)->Get<TapAreaController>();
        std::vector<Ref<SceneObject>> below;
        // Every lane keeps its x and gets a point at height -8, below both lines, for the notes
        // that rise.
        for (auto& point : defaulBoxPos) {
            below.push_back(new SceneObject("Below", object));
            below.back()->at = {point->at.x, -8};
        }
        NoteSide falling{-1, tTapArea, boxsContainer, defaulBoxPos}, rising{1, tTapArea2, boxsContainer, below};
        rules.isForTwo = isForTwo;
        // The rising side is the last one in both modes, so the test can find it with back().
        // Alone it is also side 0, the side of the player.
        sides = isForTwo ? std::vector{falling, rising} : std::vector{rising};
    }

    std::unique_ptr<TouchReader> MakeTouchReader() override;
};

COMPONENT(SidesBattle, GameController);

class Halves : public TouchReader {
public:
    using TouchReader::TouchReader;

    // The same lane has a place on either side, so both the x and the height must come from the
    // side that is asked for.
    Vec PlaceOn(int on, int lane) const override {
        const NoteSide& side = battle.sides[on];
        return {side.laneX[lane], side.lineY};
    }

protected:
    // Height serves to choose the side here, so a press counts however far it is from the line.
    bool IsPressLine(Vec) const override { return true; }

    // The bool becomes the index: a press at 3.8 goes to side 1, one at -2.9 to side 0, and so
    // does one at exactly 0.
    int SideAt(Vec at) const override { return at.y > 0; }
};

std::unique_ptr<TouchReader> SidesBattle::MakeTouchReader() {
    return isForTwo ? std::make_unique<Halves>(*this) : std::make_unique<TouchReader>(*this);
}
} // namespace

class SidesTest : public SongTest {
protected:
    void OpenSides(bool isForTwo, double shift) {
        SidesBattle::isForTwo = isForTwo;
        GameController::makeTouchSource = Bot(shift);
        OpenMode("SidesBattle");
    }
};

TEST_F(SidesTest, NotesCanRiseAndTwoCanPlay) {
    for (bool isForTwo : {false, true})
        for (double shift : {0., 0.11, -0.11}) {
            SCOPED_TRACE(Join(isForTwo, " ", shift));
            OpenSides(isForTwo, shift);
            auto& game = *GameController::THIS;
            Play(41);
            EXPECT_NEAR(game.sides.back().lineY, 3.8, 0.001);
            EXPECT_NEAR(game.tTapArea->object->WorldAt().y, -2.9, 0.001);
            std::map<const BoxBase*, float> heights;
            int risen = 0, fallen = 0;
            while (!DirectPlay::IsOver()) {
                // Heights are taken anew before each step. A note that appears during the step has
                // no earlier height and is left out, and one that is gone is not looked up.
                heights.clear();
                for (const BoxBase* note : game.notes.live) heights[note] = note->object->WorldAt().y;
                Engine::Step(1. / 60);
                for (const BoxBase* note : game.notes.live)
                    if (auto before = heights.find(note); before != heights.end())
                        (note->object->WorldAt().y > before->second ? risen : fallen)++;
            }
            EXPECT_GT(risen, 100);
            // With one player nearly all notes must rise. A note that stands still for a frame
            // counts as fallen, so the limit is 100 and not 0.
            EXPECT_EQ(fallen > 100, isForTwo);
            for (int side = 0; side <= isForTwo; side++) {
                // The chart's notes from second 40 up to, but not including, 58. Side 0 sings
                // those with mustHitSection, side 1 the others.
                int sung = int(std::ranges::count_if(game.musicController->levelData.boxes, [&](auto& note) {
                    return note.start_time >= 40 && note.start_time < 58 && note.mustHitSection == (side == 0);
                }));
                const PlayScore& score = game.Score(side);
                // A bot that is exactly on time earns perfect hits, one that is 0.11 early or late
                // earns good ones. A tenth may be lacking, rounded in whole numbers: of 45 notes,
                // 405 / 10 = 40 are enough.
                EXPECT_GE(shift == 0 ? score.perfectCount : score.goodCount, sung * 9 / 10) << side;
                EXPECT_EQ(score.missCount + score.badCount, 0) << side;
                EXPECT_EQ(score.longestCombo, score.TotalNote());
                EXPECT_GT(score.points, sung);
            }
        }
}

// A mistake of one player costs the other nothing.
TEST_F(SidesTest, AWrongPressCountsWhereItFalls) {
    OpenSides(true, 0);
    Play(42);
    auto& game = *GameController::THIS;
    auto onlyOn = [&](int side) { return game.notes.HasPlayerNoteOnScreen(side) && !game.notes.HasPlayerNoteOnScreen(1 - side); };
    while (!DirectPlay::IsOver() && !onlyOn(0)) Engine::Step(1. / 60);
    // The loop also ends when the song is over, which would leave nothing to test.
    ASSERT_TRUE(onlyOn(0));

    // The misses are the total after each press, so the order matters: the press in the upper half
    // must leave side 0 at 0 before the one in the lower half brings it to 1.
    struct {
        float y;
        int misses;
    } const cases[] = {{3.8f, 0}, {-2.9f, 1}};

    // Set by hand, so that a combo broken by either press would show at the end.
    game.Score(1).combo = 7;
    for (auto& c : cases) {
        int lane = 0; // a lane without a note near the line
        while (
            std::ranges::any_of(game.notes.live, [&](BoxBase* note) { return note->lane == lane && std::abs(note->ahead) < 3; }))
            lane++;
        Vec at{game.sides[0].laneX[lane], c.y};
        // Both touches carry the same song time and no frame passes between them, so the notes
        // stay where they were when the lane was chosen.
        game.touchReader->Handle({game.clock.songTime, 7, BattleTouch::BEGAN, at});
        game.touchReader->Handle({game.clock.songTime, 7, BattleTouch::ENDED, at});
        EXPECT_EQ(game.Score().missCount, c.misses);
    }
    EXPECT_EQ(game.Score(1).combo, 7);
}
