/*
 * Tests a gallery in which a dragged finger steers a sight along the lanes and notes are hit by
 * having the sight on them. Aimer stands in for the finger: at each small step of time it asks a
 * function where the sight should be and turns the answer into touch events. Hand makes it follow
 * the targets, Swing makes it sweep without looking. Other tests use real finger input or the bot,
 * or work on the chart and on the choice of toys. RewardedAd::Show and the player's settings are
 * shared state, so the order of steps matters in those.
 */
#include "battle/SongTest.h"
#include "battle/touch/FingerTouches.h"
#include "core/storage/PlayerDataKeys.h"
#include "engine/platform/Input.h"
#include "engine/sound/AudioSource.h"
#include "flow/RewardedAd.h"
#include "modes/shooting/SelectGunController.h"
#include "modes/shooting/ShottingGameController.h"
#include "modes/shooting/Targets.h"
#include "modes/shooting/WeaponSelect.h"
#include "progression/achievements/AchievementCollection.h"
#include <set>

// One finger that drags the sight: `wanted` says where to, at each moment.
class Aimer : public TouchSource {
public:
    using Wanted = std::function<float(const Battle& battle, double time, float now)>;

    explicit Aimer(Wanted wanted) : wanted(std::move(wanted)) {}

    // Adds one event for every 8 ms up to `until`, so a frame of 1/60 second gets about two, each
    // with its own time. If the song clock has moved beyond the last event, it goes on from the
    // clock and does not fill the gap.
    void Read(const Battle& battle, double until, std::vector<BattleTouch>& touches) override {
        constexpr double EVENT = 0.008; // seconds between two of a finger's
        auto& game = static_cast<const ShottingGameController&>(battle);
        // Turns sight units into finger units. The whole way of the sight, 2 * SightReach(),
        // becomes 2 * 5.625 / 4 = 2.8125, half of 5.625.
        float perUnit = 5.625f / (4 * game.SightReach());
        for (double time = std::max(last + EVENT, battle.clock.songTime); time <= until; time += EVENT) {
            x = wanted(battle, time, x);
            touches.push_back({time, 0, last < 0 ? BattleTouch::BEGAN : BattleTouch::MOVED, {x * perUnit, -4}});
            last = time;
        }
    }

private:
    Wanted wanted;
    // Stays below zero until an event at song time 0 or later has been sent; until then Read sends
    // BEGAN, and after that MOVED.
    double last = -1;
    // Where the sight is wanted, not where the finger is. It goes back into `wanted` as `now`, so
    // the function can move on from its last answer.
    float x = 0;
};

// Goes to the next target at the speed of a hand, and is there so many seconds after it.
static Aimer::Wanted Hand(double late) {
    // Picks the player's nearest note that still needs the sight and moves at most 0.15 units per
    // event towards its lane. With no such note the sight rests.
    return [late](const Battle& battle, double time, float now) {
        constexpr float SPEED = 0.15f; // units in 8 ms
        const BoxBase* next = nullptr;
        for (const BoxBase* note : battle.notes.live) {
            // A note stays eligible until isTouchEnded is set, which keeps the hand on a long note
            // while it is held.
            if (note->isOpponent || !note->isMustTouch || note->isTriggerMissed || note->isTouchEnded) continue;
            if (!next || note->ahead < next->ahead) next = note;
        }
        if (!next) return now;
        double arrival = next->boxBaseData->start_time + battle.clock.delay + late;
        float way = battle.sides[0].laneX[next->lane] - now;
        // A late hand waits until the remaining time is just enough for the way. With 1.5 units to
        // go it needs 1.5 / 0.15 * 0.008 = 0.08 seconds, so for 0.12 it sets off 0.04 seconds
        // after the note's time. With `late` at 0 it leaves at once and waits on the lane.
        if (late > 0 && time < arrival - std::abs(way) / SPEED * 0.008) return now;
        return now + std::clamp(way, -SPEED, SPEED);
    };
}

static Aimer::Wanted Swing(double period) {
    return [period](const Battle&, double time, float) {
        // A triangle wave: share 0 gives -2.3, 0.25 gives 0, 0.5 gives 2.3 and 0.75 gives 0 again.
        // Times before 0 are held at 0, since fmod would return a negative share for them.
        double share = std::fmod(std::max(0., time) / period, 1);
        return float(2.3 * (share < 0.5 ? 4 * share - 1 : 3 - 4 * share));
    };
}

class ShootingTest : public SongTest {
protected:
    void OpenGallery(std::function<std::unique_ptr<TouchSource>()> fingers, const char* difficulty = "hard") {
        GameController::makeTouchSource = std::move(fingers);
        ASSERT_TRUE(DirectPlay::Open("rooftop-relay", difficulty, "ShottingGame"));
        Engine::Step(0.01);
        LoseAtOnce();
    }

    void Shoot(Aimer::Wanted wanted, const char* difficulty = "hard") {
        // The factory keeps its own copy of `wanted`, because makeTouchSource holds on to it after
        // this call has returned.
        OpenGallery([wanted] { return std::make_unique<Aimer>(wanted); }, difficulty);
        Play();
    }

    static ShottingGameController& Game() { return static_cast<ShottingGameController&>(*GameController::THIS); }

    static float SightX() { return Game().gun->gunSightTrans->at.x; }
};

TEST_F(ShootingTest, APatientFingerIsPerfectALateOneIsNotAndASwingingOneLoses) {
    for (const char* difficulty : {"easy", "hell"}) {
        SCOPED_TRACE(difficulty);
        Shoot(Hand(0), difficulty);
        EXPECT_GT(Game().Score().perfectCount, 60);
        EXPECT_EQ(Counts(), Join(Game().Score().perfectCount, " 0 0 0 0"));
    }
    std::set<std::string> earned;
    auto achievements = Resources::Load<AchievementCollection>(AchievementCollection::PATH);
    // Uses the record of the last run, the one on "hell". Although it had nothing but perfect
    // hits, the four ids below must stay out.
    for (auto& one : achievements->GetSatisfiedAchievements(FinishedSongActivity(Game().matchRecord))) earned.insert(one->id);
    EXPECT_TRUE(earned.contains("first-hell"));
    for (const char* id : {"first-clean", "clean-hell", "metronome", "hundred-perfect"}) EXPECT_FALSE(earned.contains(id)) << id;
    Shoot(Hand(0.12));
    EXPECT_GT(Game().Score().goodCount, Game().Score().perfectCount);
    EXPECT_EQ(Game().Score().missCount, 0);
    // Fast, middling and slow sweeps must all lose, so that waving about is no way to get through
    // a song.
    for (double period : {0.15, 0.6, 2.5}) {
        Shoot(Swing(period));
        EXPECT_LT(Game().clock.songTime, 60) << period << ": the song is 88 seconds long";
    }
}

TEST_F(ShootingTest, TheSightFollowsEachFingerInTheSameFrame) {
    OpenGallery([] { return std::make_unique<FingerTouches>(); });
    Play(1);
    // Puts in one touch and steps a single frame, so the value returned shows the sight's answer
    // within that frame.
    auto put = [](int finger, Touch::Phase phase, float x) {
        Input::Put({finger, phase, {x, 500}, 0});
        Engine::Step(1. / 60);
        return SightX();
    };
    // 270 pixels, half the width, carry the sight over 2 * reach. So 54 pixels are 0.4 of the
    // reach and 108 are 0.8, which takes the sight from 0.4 to -0.4 below.
    float reach = Game().SightReach(), start = SightX();
    EXPECT_EQ(put(1, Touch::BEGAN, 100), start) << "a finger that comes down moves nothing yet";
    EXPECT_NEAR(put(1, Touch::MOVED, 100 + 54), start + reach * 0.4f, 0.01) << "half of the screen's width is the whole way";
    EXPECT_NEAR(put(2, Touch::BEGAN, 500), start + reach * 0.4f, 0.01) << "a second finger that comes down moves nothing either";
    EXPECT_NEAR(put(2, Touch::MOVED, 500 - 108), start - reach * 0.4f, 0.01) << "the second finger leads the sight on from there";
    EXPECT_NEAR(put(1, Touch::MOVED, 154 + 54), start, 0.01) << "the first finger still leads the sight, too";
    put(2, Touch::ENDED, 392);
    // 331 pixels would be about 2.45 times the reach, so the sight stops at its end. What goes
    // beyond is not stored: below, a new finger moving back 15 pixels shifts the sight at once.
    EXPECT_EQ(put(1, Touch::MOVED, 539), reach);
    put(1, Touch::ENDED, 539);
    EXPECT_EQ(put(3, Touch::BEGAN, 20), reach) << "a new finger goes on from there";
    EXPECT_LT(put(3, Touch::MOVED, 5), reach);
}

TEST_F(ShootingTest, ALongNoteIsHeldUntilTheFingerOrTheSightLeavesIt) {
    for (bool isLifted : {false, true}) {
        const BoxBase* held = nullptr;
        OpenGallery(Bot());
        for (int frame = 0; frame < 6000 && !held; frame++) {
            Engine::Step(1. / 60);
            for (const BoxBase* note : Game().notes.live)
                if (!note->isOpponent && note->IsLongNote() && note->IsHeld() && note->heldLength > 0) held = note;
        }
        ASSERT_TRUE(held);
        // Takes the bot away, so that nothing but the touches below can change the hold.
        Game().touchSource = Nobody();
        TouchReader& hands = *Game().touchReader;
        double now = Game().clock.songTime;
        // Lifts every finger, as it is not known which one holds the note. In the other round a
        // new finger lands on lane 3 - lane, which is never the note's own: 0 and 3 change places,
        // as do 1 and 2.
        if (isLifted)
            for (int finger = 0; finger < TouchSource::FINGERS; finger++) hands.Handle({now, finger, BattleTouch::ENDED, {}});
        else
            hands.Handle({now, 19, BattleTouch::BEGAN, hands.PlaceOn(0, 3 - held->lane)});
        EXPECT_FALSE(held->IsHeld());
    }
}

TEST_F(ShootingTest, NotesThatNoSightCanReachAreLeftOut) {
    // The gap needed grows with the distance: from lane 0 to 1, 0.1 seconds is too short and 0.2
    // is enough; two lanes fail at 0.2 and pass at 0.4. After a long note the gap counts from its
    // end, here 1.7 + 1 = 2.7. Notes left out do not count as the one before: 2.8 is dropped
    // although the dropped note at 2 has the same lane.
    struct Note {
        float start, length;
        int lane;
        bool isLeftOut;
    } const notes[] = {{1, 0, 0, false},   {1, 0, 3, true},     {1.1f, 0, 0, false}, {1.2f, 0, 1, true}, {1.3f, 0, 1, false},
                       {1.5f, 1, 3, true}, {1.7f, 1, 3, false}, {2, 0, 0, true},     {2.8f, 0, 0, true}, {3, 0, 0, false}};

    std::vector<BoxBaseData> chart;
    for (auto& note : notes) {
        chart.emplace_back();
        chart.back().start_time = note.start;
        chart.back().length = note.length;
        chart.back().note_id = note.lane;
    }
    // The predicate accepts every note, so the whole chart is thinned out.
    LeaveOutOfReach(chart, [](auto&) { return true; });
    for (std::size_t i = 0; i < chart.size(); i++) EXPECT_EQ(chart[i].isSkip, notes[i].isLeftOut) << i;
}

TEST_F(ShootingTest, EachToyIsThereAndAnUnknownOneIsTheFirst) {
    std::set<const AudioClip*> sounds;
    for (const char* id : {"gun-1", "gun-2", "gun-3", "gun-4", "gun-5", "gone", "../../x"}) {
        PlayerDataKeys::SetCurrentGunId(id);
        OpenGallery(Bot());
        Play(5);
        ASSERT_TRUE(Game().gun) << id;
        EXPECT_EQ(Game().gun->gunID, std::string_view(id).starts_with("gun-") ? id : "gun-1");
        EXPECT_GT(Game().Score().perfectCount, 0);
        sounds.insert(Game().gun->audioSource->clip.get());
    }
    // Seven ids but five sounds: each toy has its own, and the two unknown ids share that of the
    // first.
    EXPECT_EQ(sounds.size(), 5u);
}

TEST_F(ShootingTest, ASongWithoutTargetsLeadsBackToTheMenu) {
    LeaveOneNote(5, false);
    OpenGallery(Bot());
    // Gives the scene 300 * 0.02 = 6 seconds to leave by itself.
    for (int frame = 0; frame < 300 && Scenes::ActiveName() == "ShottingGame"; frame++) Engine::Step(0.02);
    EXPECT_EQ(Scenes::ActiveName(), "ModeSelect5");
}

TEST_F(ShootingTest, AnotherToyIsWorthAnAd) {
    auto network = RewardedAd::Show;
    Scenes::Load("ModeSelect5");
    Wait(0.1);
    auto& toys = *Scenes::Root()->GetBelow<SelectGunController>(true);
    // The panel may lie below closed objects, so everything above it is opened up to the root.
    for (SceneObject* above = toys.object; above != Scenes::Root(); above = above->Parent()) above->SetActive(true);
    toys.PrevGun(); // from the first toy back to the last one
    // The checks at the top of each round also judge the round before: after a failed and a
    // skipped ad the toy in use is still the first. Only the last outcome may change it.
    for (auto outcome : {RewardedAd::FAILED, RewardedAd::SKIPPED, RewardedAd::EARNED}) {
        EXPECT_EQ(PlayerDataKeys::GetCurrentGunId(), "gun-1");
        EXPECT_TRUE(toys.btnSelectGun->IsActive());
        // The coroutine reads `outcome` from the function object kept in RewardedAd::Show, so it
        // has to finish, within the Wait below, before the next round replaces that object.
        RewardedAd::Show = [outcome]() -> RoutineOf<RewardedAd::Outcome> { co_return outcome; };
        toys.SelectGun();
        Wait(1);
    }
    EXPECT_EQ(PlayerDataKeys::GetCurrentGunId(), "gun-5");
    EXPECT_FALSE(toys.btnSelectGun->IsActive());
    toys.NextGun();
    EXPECT_TRUE(toys.btnSelectGun->IsActive());
    RewardedAd::Show = network;
}

TEST_F(ShootingTest, TheOlderListKeepsWhatThePlayerHasInIt) {
    auto network = RewardedAd::Show;
    RewardedAd::Show = []() -> RoutineOf<RewardedAd::Outcome> { co_return RewardedAd::EARNED; };
    std::string cells;
    for (const char* weapon : {"stick", "hoop"})
        cells +=
            Join(cells.empty() ? "" : ", ", R"({ "name": "Cell", "WeaponSelectCell": { "BGSelect": "../..", "weaponModel": ")",
                 weapon, R"(" }, "children": [{ "name": ")", weapon, R"(" }] })");
    AddContent("Weapons.json", Join(R"({ "name": "Weapons", "WeaponSelect": { "listDefault": ["stick"], "tParentIcon": "Cells" },
        "children": [{ "name": "Cells", "children": [)",
                                    cells, "] }] }"));
    // The first round finds the default in use and the hoop locked, and unlocks it. The second
    // spawns a new list, which must learn from the saved settings that the hoop is open and in
    // use.
    for (const char* used : {"stick", "hoop"}) {
        auto& list = *Resources::Spawn("Weapons")->Get<WeaponSelect>();
        list.Open();
        EXPECT_EQ(list.GetWeapon()->name, used);
        WeaponSelectCell& hoop = *list.object->GetAllBelow<WeaponSelectCell>()[1];
        EXPECT_EQ(hoop.isLock, used == std::string("stick"));
        hoop.OnClick();
        list.OnPreviewUnlockWithAds();
        Wait(0.1);
        EXPECT_TRUE(hoop.isInUse);
        list.object->Destroy();
    }
    EXPECT_EQ(Settings::GetInt("UnlockWeaponhoop"), 1);
    EXPECT_EQ(PlayerDataKeys::GetCurrentGunId(), "gun-1") << "the gallery's toy is another thing";
    RewardedAd::Show = network;
}

TEST_F(ShootingTest, AStageWithoutAnOpponentCanBePlayed) {
    AddContent("maps/rooftop-relay.json", R"({ "use": "maps/neon-canal", "MapData": { "opPlayer": "" } })");
    OpenGallery(Bot());
    Play(20);
    // Hits by second 20 show that the song is really played, not just that the scene opens.
    EXPECT_GT(Game().Score().perfectCount, 10);
}
