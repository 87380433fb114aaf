/*
 * Plays songs in the game of the hopping ball and checks what a player would notice: that the ball
 * follows the finger, lands with the music and can reach the platforms. Hop() puts the maker of
 * touches in place and then loads the song; Game() and Ball() cast the running game without a
 * check, so they are valid only after it. Steerer stands for a human player: it reads the road of
 * the running game and answers with a stream of small drags. The last test needs no game and hands
 * a made-up chart straight to the LevelGenerator.
 */
#include "battle/SongTest.h"
#include "battle/touch/FingerTouches.h"
#include "core/storage/InUseSlot.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/ui/TextAnimation.h"
#include "engine/draw/Animator.h"
#include "engine/draw/Text.h"
#include "engine/platform/Input.h"
#include "modes/tilehop/HopBall.h"
#include "modes/tilehop/HopLevelConfig.h"
#include "modes/tilehop/PebblehopGameController.h"
#include "stage/MapData.h"

using Config = HopLevelConfig;

// One finger that drags the ball to the next platform, as quick as a calm hand, and so many seconds after it could.
class Steerer : public TouchSource {
public:
    explicit Steerer(double late) : late(late) {}

    // Makes touches up to `until`, however long the frame was: a frame of 0.2 seconds gives about
    // 25 moves, so the finger is no slower when the frames are. The first call just puts the
    // finger down in the middle.
    void Read(const Battle& battle, double until, std::vector<BattleTouch>& touches) override {
        constexpr double EVENT = 0.008;    // seconds between two of a finger's
        constexpr float QUICKNESS = 0.05f; // units of the screen in that time
        auto& road = *static_cast<const PebblehopGameController&>(battle).road;
        if (last < 0) touches.push_back({last = until, 0, BattleTouch::BEGAN, {x, -4}});
        // The push is the loop's step and so runs after the body, with the time and the place that
        // the body has just set.
        for (; last + EVENT <= until; touches.push_back({last, 0, BattleTouch::MOVED, {x, -4}})) {
            last += EVENT;
            double now = last - battle.clock.delay;
            // The finger stays with a platform until `late` seconds after its time: with 0.06, a
            // platform at 10.0 is the goal up to 10.06, and then the next one is. After the last
            // platform the finger rests where it is.
            auto next = std::ranges::find_if(road.platforms, [&](auto& platform) { return platform.time + late > now; });
            // At most 0.05 units in 0.008 seconds make 6.25 units in a second. The goal is the
            // platform's place at the moment of landing, since a moving one can be elsewhere
            // before.
            if (next != road.platforms.end()) x += std::clamp(next->XAt(next->time) * 5.625f / 24 - x, -QUICKNESS, QUICKNESS);
        }
    }

private:
    double late, last = -1;
    float x = 0;
};

class TileHopTest : public SongTest {
protected:
    void Hop(std::function<std::unique_ptr<TouchSource>()> source, const std::string& song = "rooftop-relay",
             const char* difficulty = "hard") {
        GameController::makeTouchSource = std::move(source);
        Load(song, difficulty, "PebblehopGame");
        LoseAtOnce();
    }

    static PebblehopGameController& Game() { return static_cast<PebblehopGameController&>(*GameController::THIS); }

    static HopBall& Ball() { return static_cast<HopBall&>(*Game().touchReader); }
};

TEST_F(TileHopTest, ACalmFingerWinsAndASleepingOneLoses) {
    for (const char* difficulty : {"easy", "hell"})
        for (bool isAsleep : {false, true}) {
            SCOPED_TRACE(Join(difficulty, isAsleep ? ", asleep" : ""));
            Hop([isAsleep] { return isAsleep ? Nobody() : std::make_unique<Steerer>(0.06); }, "rooftop-relay", difficulty);
            Play(1000, [frame = 0]() mutable { return ++frame % 40 ? 1. / 60 : 0.2; }); // some frames take long
            EXPECT_EQ(Game().gameState, isAsleep ? GameController::GAME_OVER : GameController::PRE_GAME_OVER);
            // The first number holds all platforms and the other four are zero, so a single
            // landing of another kind fails the test.
            if (!isAsleep) EXPECT_EQ(Counts(), Join(Game().road->platforms.size(), " 0 0 0 0"));
        }
}

TEST_F(TileHopTest, TheBallIsOnAPlatformWhenItsNoteIsHeardAlsoAfterAPause) {
    GameConfig::DELAY_TIME_PLAY_MUSIC = 0.05f;
    Hop(Bot());
    Play(20);
    const HopRoad& road = *Game().road;
    int landed = Game().Score().TotalNote();
    auto isAhead = [&](const Platform& platform) { return platform.state == Platform::AHEAD; };
    // The index of the first platform still ahead equals the number of landings, so none was
    // skipped and the score agrees with the road.
    EXPECT_EQ(std::ranges::find_if(road.platforms, isAhead) - road.platforms.begin(), landed);
    double before = Game().clock.songTime;
    Game().PauseGame();
    Wait(1);
    Game().ResumeGame();
    Wait(0.5);
    EXPECT_EQ(road.ballAt.y, road.path.HeightAt(road.now, road.now)); // the ball waits on the ground
    EXPECT_LE(road.now, before);
    // Up to just before the moment of the pause, so what is played again holds platforms that were
    // already hit and no new ones.
    Play(before - 0.01);
    EXPECT_EQ(Game().Score().TotalNote(), landed); // no platform counts twice
    Play(40);
    for (const Platform& platform : road.platforms) {
        // The song's time includes the delay: with 0.05, a platform at 10.0 must be hit once the
        // song stands at 10.05, and not before.
        EXPECT_EQ(platform.state == Platform::HIT, platform.time + Game().clock.delay <= Game().clock.songTime);
        EXPECT_NEAR(road.path.HeightAt(platform.time, 0), road.path.HeightAt(platform.time + 0.001, 0), 0.1);
        EXPECT_EQ(road.path.LastContact(platform.time), platform.time);
    }
}

TEST_F(TileHopTest, AThirdOfTheWidthLeadsOverAllLanesAtEachHeightAndFrameRate) {
    Hop(Nobody);
    Play(2);
    HopBall& ball = Ball();
    double now = Game().clock.songTime;
    // The 0.1 seconds of a drag are shared among its frames, and `now` moves on with them, so
    // later drags don't begin in the past.
    auto drag = [&](int finger, float x, float to, float y, int frames) {
        ball.Handle({now, finger, BattleTouch::BEGAN, {x, y}});
        ball.Handle({now, finger, BattleTouch::MOVED, {to, y}});
        for (int i = 0; i < frames; i++) ball.MoveTo(now += 0.1 / frames);
        ball.Handle({now, finger, BattleTouch::ENDED, {to, y}});
    };
    constexpr float THIRD = 5.625f / 3;
    // The finger goes 5.625 / 6 = 0.9375 to the left, half of the third, which takes the ball from
    // the middle lane 2 to lane 0.
    drag(0, 0, -THIRD / 2, -4, 1);
    float left = ball.x;
    EXPECT_NEAR(left, Config::LaneX(0), 0.25);
    ball.MoveTo(now += 1);
    drag(1, 2, 2, 4, 1); // a new touch takes it where it is
    EXPECT_NEAR(ball.x, Config::LaneX(0), 0.01);
    drag(0, -1, -1 + THIRD / 2, 4, 12);
    // Lane 0 was approached from the right and lane 2 is from the left, so the distance still
    // missing after 0.1 seconds has the opposite sign.
    EXPECT_NEAR(ball.x - Config::LaneX(2), Config::LaneX(0) - left, 0.01); // the ball gets as far in twelve frames as in one
    ball.MoveTo(now += 1);
    drag(0, -1, -1 + THIRD / 2, 0, 1);
    EXPECT_NEAR(ball.x, Config::LaneX(4), 0.25);
    // From lane 4 the three presses lead to 3, to 2 and back to 3.
    for (int key : {0, 1, 3}) ball.Handle({now, 5, BattleTouch::BEGAN, ball.PlaceOn(0, key)}); // two to the left, one back
    ball.MoveTo(now += 1);
    EXPECT_NEAR(ball.x, Config::LaneX(3), 0.01);
}

TEST_F(TileHopTest, NoFingerTakesTheBallFromAnother) {
    Hop([] { return std::make_unique<FingerTouches>(); });
    Play(1);
    auto put = [](int finger, Touch::Phase phase, float x) {
        // The wait lets the ball catch up with the finger, so the place returned is the one where
        // it comes to rest.
        Input::Put({finger, phase, {x, 700}, 0});
        Wait(0.3);
        return Ball().x;
    };
    put(0, Touch::BEGAN, 200);
    // `start` is read before the finger moves, because declarators are evaluated from left to
    // right.
    float start = Ball().x, way = put(0, Touch::MOVED, 240) - start;
    EXPECT_GT(way, 0.5f);
    put(1, Touch::BEGAN, 500);
    EXPECT_NEAR(put(0, Touch::MOVED, 200), start, 0.01) << "the second finger rests";
    // The same 40 pixels as the first finger went. The 300 pixels between the places where the two
    // came down must not count.
    EXPECT_NEAR(put(1, Touch::MOVED, 540), start + way, 0.01);
    put(0, Touch::ENDED, 200);
    EXPECT_NEAR(put(1, Touch::MOVED, 500), start, 0.01) << "the finger that stays steers on";
}

TEST_F(TileHopTest, OnThePlatformsLieTheNotesThatThePlayerHasChosenInHisColours) {
    const Colour blue{0, 0, 1, 1};
    PlayerDataKeys::SetNoteColor("planes_1", blue);
    PlayerDataKeys::SetNoteColor("default-note_1", blue);
    for (std::string theme : {"planes", "default-note"}) {
        Settings::SetText(InUseSlot::NOTE.Key(), theme);
        Hop(Nobody);
        std::string seen;
        for (auto& note : Game().road->notes) seen += Join(note.picture->path, note.colour == blue ? " in blue\n" : "\n");
        EXPECT_EQ(seen, theme == "planes" ? "notethemes/planes/Note/Left\nnotethemes/planes/Note/WhiteDown in blue\n"
                                            "notethemes/planes/Note/Up\nnotethemes/planes/Note/Right\n"
                                          : "")
            << "with the usual notes the platforms are plain";
    }
}

TEST_F(TileHopTest, TheWordsOfASongLeaveTheRoadBeforeTheBallFree) {
    Hop(Bot(), "night-bus-waltz");
    Play(9);
    auto* words = Game().mapData->object->GetBelow<TextAnimation>();
    // Without words on the screen the comparison below would prove nothing.
    ASSERT_FALSE(words->textUI->text.empty());
    EXPECT_GT(words->object->WorldAt().y, Game().road->ball->object->WorldAt().y + 1.5f);
}

TEST(LevelGenerator, NoPlatformAsksMoreOfAFingerThanItCan) {
    std::vector<BoxBaseData> notes;
    auto add = [&](int id, float time, float length = 0) {
        BoxBaseData& note = notes.emplace_back();
        note.note_id = id, note.start_time = time, note.length = length;
        note.mustHitSection = true;
    };
    // The lanes run 0, 3, 2, 1, and the times are out of order: note 30 lies at 7.5 + 3 = 10.5 and
    // note 31 at 6.2 + 3 = 9.2. The road must come out in order all the same, since the gaps below
    // have to be at least 0.15.
    for (int i = 0; i < 400; i++) add(i * 7 % 4, float(i) * (i % 3 ? 0.2f : 0.25f) + float(i / 10));
    add(3, 1000, 1);
    // Shorter than two steps of 0.2, so it gets a single platform, the last of the road.
    add(0, 1002, 0.39f);
    // The pointers are taken once all notes are in, because a vector that grows can move its
    // elements.
    std::vector<const BoxBaseData*> wanted;
    for (const BoxBaseData& note : notes) wanted.push_back(&note);
    std::vector<Platform> road = LevelGenerator().Lay(wanted);
    int moving = 0;
    for (std::size_t i = 1; i < road.size(); i++) {
        float gap = road[i].time - road[i - 1].time;
        int aside = std::abs(road[i].lane - road[i - 1].lane);
        EXPECT_GE(gap, 0.15f);
        // Under 0.3 seconds the neighbouring lane is the farthest allowed, under 0.6 the one after
        // it, and from then on the whole width of five lanes.
        EXPECT_LE(aside, gap < 0.3f ? 1 : gap < 0.6f ? 2 : 4);
        moving += road[i].isMoving;
        if (road[i].isMoving) EXPECT_GE(gap, 0.5f);
    }
    // Without moving platforms the check of their gaps would pass untested.
    EXPECT_GT(moving, 5);
    ASSERT_GE(road.size(), 6u); // a held note has a platform for each step, all in a row
    std::span held(road.end() - 6, 6);
    for (int step = 0; step < 5; step++) {
        const Platform& platform = held[step];
        EXPECT_NEAR(platform.time, 1000 + 0.2 * step, 0.001);
        EXPECT_EQ(platform.lane, held[0].lane);
        EXPECT_EQ(std::pair(platform.isFirst, platform.isLast), std::pair(step == 0, step == 4));
    }
    EXPECT_EQ(held[5].time, 1002);
}
