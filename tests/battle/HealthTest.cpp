/*
 * Checks health from the inside out: the damage rules made from a stage and a difficulty, the
 * Health object alone, then whole battles with their bars, items and stage handlers. DamageRules
 * fixes the amounts, Health applies them within its limits, and the controller ends the song when
 * nothing is left. The battle tests often overwrite amounts after opening a song, so that the
 * expected numbers don't hang on the stage. Item manager and boosts are reached through static
 * members, which tests replace or switch for a while.
 */
#include "battle/SongTest.h"
#include "battle/display/HealthBar.h"
#include "battle/display/MusicTimeBar.h"
#include "battle/display/PlayerHealth2.h"
#include "battle/lucky/LuckyItemManager.h"
#include "engine/draw/Text.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "match/ActiveBoostState.h"
#include "stage/MapData.h"
#include "stage/cast/Character.h"
#include "stage/events/GameValueChangeEventHandler.h"
#include "stage/scenery/ImageAnimate.h"
#include "stage/triggers/DoTrigger.h"

// What a stage and its difficulty set, and what follows: full health, a miss, a wrong press, an opponent's note, its floor.
TEST(DamageRulesTest, AStageSaysWhatHurts) {
    using enum DifficultMode;

    // The defaults are what a stage with nothing set gives on normal; a case names only its
    // differences. A set function changes the map before the rules are made from it.
    struct {
        const char* name;
        DifficultMode difficulty = normal;
        std::function<void(MapData&)> set = [](MapData&) {};
        float maxHealth = 30, miss = 1, wrongPress = 1, enemy = 0;
        int floor = 0;
    } const cases[] = {
        {.name = "nothing is set", .difficulty = easy},
        {.name = "the opponent hurts on hell", .difficulty = hell, .enemy = 2, .floor = 5},
        {.name = "the stage's own",
         .difficulty = hard,
         .set = [](MapData& m) { m.maxHealth = 50, m.hpReduceWhenPressWrong = 3, m.enemyDamage = 4; },
         .maxHealth = 50,
         .wrongPress = 3,
         .enemy = 4},
        {.name = "easy spares the player", .difficulty = easy, .set = [](MapData& m) { m.enemyDamage = 4; }},
        {.name = "as configured", .set = [](MapData& m) { m.hpReduceWhenPressWrong = -1; }},
        {.name = "by difficulty",
         .set =
             [](MapData& m) {
                 // The value for the difficulty goes before the stage's plain one: 80 wins over
                 // 50.
                 m.maxHealth = 50;
                 m.mapDataConfig.maxHealth.values[1] = 80;
                 m.mapDataConfig.damageReceivedWhenMissNote.values[1] = 6;
                 // Zero is a real setting and makes wrong presses free, whereas the -1 of the case
                 // above means that the usual 1 holds.
                 m.mapDataConfig.damageReceivedWhenPressWrongNote.values[1] = 0;
                 // The opponent's note costs 8 from the entry below, times 0.5, which makes 4.
                 m.mapDataConfig.bfDamageReceivedRatio.values[1] = 0.5f;
                 // The second entry, for normal, gives a damage of 8 and a floor of 2.
                 m.mapDataConfigV2.difficultyConfigs = {{}, {8, 2}};
             },
         .maxHealth = 80,
         .miss = 6,
         .wrongPress = 0,
         .enemy = 4,
         .floor = 2},
        {.name = "the last one holds for all that follow",
         .difficulty = hell,
         .set =
             [](MapData& m) {
                 // The list has entries for easy and normal only; hell lies beyond its end and
                 // takes the last one, {8, 2}.
                 m.mapDataConfigV2.difficultyConfigs = {{}, {8, 2}};
             },
         .enemy = 8,
         .floor = 2},
    };

    for (auto& c : cases) {
        SCOPED_TRACE(c.name);
        // A fresh map for each case, so nothing set by one reaches the next.
        MapData map;
        c.set(map);
        DamageRules rules(map, c.difficulty);
        EXPECT_EQ(rules.maxHealth, c.maxHealth);
        EXPECT_EQ(rules.damageReceivedWhenMissNote, c.miss);
        EXPECT_EQ(rules.damageReceivedWhenPressWrongNote, c.wrongPress);
        // Only the product is compared, as it is what a note costs; how it is split between the
        // two fields is left open.
        EXPECT_EQ(rules.enemyDamage * rules.bfDamageReceivedRatio, c.enemy);
        EXPECT_EQ(rules.minHPRemainWhenEnemyDamage, c.floor);
    }
}

class HealthTest : public SongTest {};

TEST_F(HealthTest, HealthStaysWithinItsEndsAndTheFloor) {
    Health health;
    // Counted across the whole table. Only the last case may kill, since each round first expects
    // that nobody has died yet; add new cases before it.
    int deaths = 0;
    health.onDie.Add(Scenes::Root(), [&] { deaths++; });

    // Decrease takes an amount and a floor: 6 less 2 would be 4, but stops at 5. A start of 4.5 is
    // already below that floor and ends at 4, not raised to 5. Refilling 50 percent of 30 adds 15,
    // and with a ratio of 0.2 only 3, so 3 becomes 6.
    struct {
        const char* name;
        float health;
        std::function<void(Health&)> change;
        float left;
    } const cases[] = {
        {"down to the floor", 6, [](Health& h) { h.Decrease(2, 5); }, 5},
        {"and no further", 5, [](Health& h) { h.Decrease(2, 5); }, 5},
        {"a higher floor doesn't heal", 4.5f, [](Health& h) { h.Decrease(2, 5); }, 4},
        {"a negative amount does", 29, [](Health& h) { h.Decrease(-3, 5); }, 30},
        {"a hit", 15, [](Health& h) { h.Increase(1); }, 16},
        {"no more than full", 30, [](Health& h) { h.Increase(1); }, 30},
        {"half of it", 3, [](Health& h) { h.RefillHealth(50); }, 18},
        {"half of it, in hits of 0.2", 3, [](Health& h) { h.ChangeHealthIncreaseRatio(0.2f), h.RefillHealth(50); }, 6},
        {"a smaller bar", 25, [](Health& h) { h.SetMaxHealth(20); }, 20},
        {"all of it", 1, [](Health& h) { h.Decrease(999); }, 0},
    };

    for (auto& c : cases) {
        SCOPED_TRACE(c.name);
        // Sets the full health to 30 again, which also undoes the smaller bar of an earlier case,
        // and starts at half of it.
        health.Reset(30);
        EXPECT_EQ(health.currentHealth, 15);
        health.SetPlayerHealth(c.health);
        EXPECT_EQ(deaths, 0);
        c.change(health);
        EXPECT_FLOAT_EQ(health.currentHealth, c.left);
        // Otherwise the 0.2 of one case would go on weakening the healing in those after it.
        health.ResetHealthIncreaseRatio();
    }
    EXPECT_EQ(deaths, 1);
}

TEST_F(HealthTest, MissesLoseTheSong) {
    for (const char* difficulty : {"easy", "normal", "hard"}) {
        SCOPED_TRACE(difficulty);
        Open(Nobody, difficulty, 20, 60);
        Play(19.5);
        auto& game = *GameController::THIS;
        // With the opponent harmless, misses alone take health and their number can be worked out
        // beforehand.
        game.damage.enemyDamage = 0;
        // Rounded up because the last miss may take more than is left: 15 points at 2 a miss last
        // for 8 misses.
        float misses = std::ceil(game.health.currentHealth / game.damage.damageReceivedWhenMissNote);
        Play();
        EXPECT_EQ(game.gameState, GameController::GAME_OVER);
        EXPECT_EQ(game.Score().missCount, misses);
        // The slider trails behind the health, so it gets five seconds to run down.
        for (int i = 0; i < 300; i++) Engine::Step(1. / 60);
        EXPECT_EQ(game.healthBar->iconSlider->value, 0);
    }
}

TEST_F(HealthTest, OnHellTheOpponentHurtsDownToTheFloor) {
    Open(Bot(), "hell");
    Play(19.5);
    auto& game = *GameController::THIS;
    // Starts at 15 of 30. At 4 a note this goes 15, 11, 7 and then 5, where the floor cuts the
    // step short.
    game.health.Reset(30);
    game.damage.enemyDamage = 4;
    // The bot's own hits would heal and hide the lowest point, so they are made worth nothing.
    game.health.ChangeHealthIncreaseRatio(0);
    float lowest = game.health.MAX_HEALTH;
    // The function gives the length of the next step and notes the health on the way; the comma
    // keeps only the 1/60 as its result.
    Play(1000, [&] { return lowest = std::min(lowest, game.health.currentHealth), 1. / 60; });
    EXPECT_EQ(game.gameState, GameController::PRE_GAME_OVER);
    EXPECT_EQ(lowest, 5);
}

namespace {
// Replaces the real item manager: it counts the calls it gets and grants protection by plain
// flags.
struct Items : LuckyItemManager {
    bool isMissFree = false, isWrongPressFree = false;
    int made = 0, caught = 0;

    void GenerateLuckyItem(LuckyItemType) override { made++; }

    // A touch is caught only within one unit of the middle. The count goes up only then, and being
    // above zero it also makes the answer true.
    bool HandleTouch(Vec at, bool) override { return std::abs(at.x) < 1 && ++caught; }

    float GetScoreBoost() const override { return 1.5f; }

    bool IsNotLoseHpWhenMissNote() const override { return isMissFree; }

    bool IsNotLoseHpWhenTouchWrong() const override { return isWrongPressFree; }
};
} // namespace

TEST_F(HealthTest, RevivalItemsAndBoostsProtectThePlayer) {
    Open(Nobody);
    Play(20.01);
    auto& game = *GameController::THIS;
    game.damage.damageReceivedWhenPressWrongNote = 1;
    Items items;
    LuckyItemManager::ins = &items;
    // A reference to the shared flag, so setting it in a case switches the boost itself.
    bool& isGhostTap = ActiveBoostState::isInUse[ActiveBoostState::GhostTap];

    // Each protection has its own reach: some save only the health while the miss still counts,
    // others keep the press from being a miss at all.
    struct {
        const char* name;
        std::function<void()> protect;
        int points, misses;
    } const cases[] = {
        {"nothing", [] {}, 1, 1},
        {"just revived", [&] { game.hits->undyingEndTime = 30; }, 0, 1},
        {"an item", [&] { items.isMissFree = true; }, 0, 1},
        {"another one", [&] { items.isWrongPressFree = true; }, 0, 0},
        {"a boost", [&] { isGhostTap = true; }, 0, 0},
        {"tried out", [&] { Hits::notDie = true; }, 0, 1},
    };

    for (auto& c : cases) {
        SCOPED_TRACE(c.name);
        c.protect();
        // Any number above zero would do; it shows whether the combo was broken or kept.
        game.Score().combo = 7;
        float health = game.health.currentHealth;
        int misses = game.Score().missCount;
        game.hits->MissPressButton(2);
        EXPECT_EQ(game.health.currentHealth, health - float(c.points));
        EXPECT_EQ(game.Score().missCount, misses + c.misses);
        EXPECT_EQ(game.Score().combo, c.misses ? 0 : 7);
        // Undoes every protection, whichever the case used. The time lies far before the song's,
        // so the revival no longer covers anything.
        game.hits->undyingEndTime = -1000;
        items.isMissFree = items.isWrongPressFree = isGhostTap = Hits::notDie = false;
    }
    // Only the first case loses health, hence a single item for six wrong presses.
    EXPECT_EQ(items.made, 1) << "an item comes where the player is hurt";
}

TEST_F(HealthTest, ATouchThatCatchesAnItemIsNoWrongPress) {
    Open(Nobody);
    Play(20.01);
    auto& game = *GameController::THIS;
    Items items;
    LuckyItemManager::ins = &items;
    // Lane 0 lies outside the reach of the test's items and counts as a miss. Lane 1 lies inside,
    // so the item takes the touch and the miss count stays at 1.
    for (auto [lane, caught] : {std::pair(0, 0), {1, 1}}) {
        game.touchReader->Handle({game.clock.songTime, lane, BattleTouch::BEGAN, game.touchReader->PlaceOn(0, lane)});
        EXPECT_EQ(items.caught, caught);
        EXPECT_EQ(game.Score().missCount, 1);
    }
    int score = game.Score().points;
    // 5 times 1.5 is 7.5, of which the score keeps 7.
    game.hits->AddScore(5);
    EXPECT_EQ(game.Score().points, score + 7) << "an item's boost raises the score";
}

TEST_F(HealthTest, TheBarShowsWhoIsAhead) {
    Open(Nobody);
    Play(19.5);
    auto& game = *GameController::THIS;
    HealthBar& bar = *game.healthBar;
    game.health.Reset(30);
    Character &mine = *game.mapData->myPlayer, &theirs = *game.mapData->opPlayer;
    // Asks for activity in the scene, so an icon below a hidden parent doesn't pass.
    auto Shows = [](const Ref<Image>& icon, const Asset<Sprite>& face) {
        return icon->object->IsActiveInScene() && icon->sprite == face;
    };
    EXPECT_TRUE(Shows(bar.myIcon, mine.icon) && Shows(bar.opIcon, theirs.icon));
    // 22.5 of 30 is three quarters: the player gets the winning face and the opponent the losing
    // one. At 7.5 it is the other way round.
    game.health.SetPlayerHealth(22.5f);
    EXPECT_TRUE(Shows(bar.myIcon, mine.iconFull) && Shows(bar.opIcon, theirs.iconDie));
    game.health.SetPlayerHealth(7.5f);
    EXPECT_TRUE(Shows(bar.myIcon, mine.iconDie) && Shows(bar.opIcon, theirs.iconFull));
    // 7.5 is shown without its fraction.
    EXPECT_EQ(bar.txtHealth->text, "7");
    Colour usual = bar.myHealthImage->colour;
    // The second round leaves the green set but no longer asked for, so the bar has to find its
    // usual colour again.
    for (bool isCustom : {true, false}) { // singers come and go
        mine.isCustomHealthBarColor = isCustom;
        mine.healthBarColor = {0, 1, 0};
        bar.UpdateBar();
        EXPECT_EQ(bar.myHealthImage->colour, isCustom ? mine.healthBarColor : usual);
    }
    auto& moving = *bar.opIcon->object->Add<ImageAnimate>(); // other bars have such a moving icon
    // The losing face comes first in the list, so that the moving icon can be told from the still
    // winning one.
    theirs.iconFullAnimated = {theirs.iconDie, theirs.iconFull};
    bar.UpdateBar();
    EXPECT_EQ(moving.spriteList, theirs.iconFullAnimated);
    EXPECT_TRUE(Shows(bar.opIcon, theirs.iconDie));

    // No step has run since the health changed, so the slider still stands at half. It then glides
    // to 7.5 / 30 = 0.25, while the fill shows the other side's 0.75.
    EXPECT_EQ(bar.iconSlider->value, 0.5f);
    Engine::Step(0.1);
    EXPECT_TRUE(bar.iconSlider->value > 0.25f && bar.iconSlider->value < 0.5f) << bar.iconSlider->value;
    Engine::Step(0.5);
    EXPECT_EQ(bar.iconSlider->value, 0.25f);
    EXPECT_EQ(bar.fillImage->fillAmount, 0.75f);
}

TEST_F(HealthTest, TheTimeBarFollowsThePartThatIsPlayed) {
    Open(Bot());
    Engine::Step(0.01);
    auto& time = *Scenes::Find<MusicTimeBar>();
    EXPECT_EQ(time.txtTimeLeft->text, "") << "nobody knows the part's length as yet";
    while (!GameController::THIS->musicController->CanStartGame()) Engine::Step(0.01);
    Engine::Step(0.01);
    EXPECT_EQ(time.txtTimeLeft->text, "16") << "before the song begins, all of the part is left";
    Play(28);
    EXPECT_NEAR(time.sliderTime->value, 0.5, 0.01);
    EXPECT_EQ(time.txtTimeLeft->text, "08");
    // From 28 the click leads to 32. At 32.5 the bar stands at 12.5 of the part's 16 seconds,
    // about 0.78.
    time.timeSkip = 4;
    time.OnBtnSkipTimeClick();
    Play(32.5);
    EXPECT_NEAR(time.sliderTime->value, 0.78, 0.01);
}

namespace {
struct CountedTrigger : DoTrigger {
    int times = 0;

    void Trigger() override { times++; }
};

COMPONENT(CountedTrigger, DoTrigger);
} // namespace

// A stage that counts a health of its own, and one that follows the player's.
TEST_F(HealthTest, StagesAnswerToHealth) {
    Open(Nobody);
    Engine::Step(0.01);
    auto& game = *GameController::THIS;
    game.health.Reset(30);
    game.damage.damageReceivedWhenMissNote = 1;
    auto* stage = new SceneObject("Second", Scenes::Root());
    auto& low = *stage->Add<CountedTrigger>();
    auto& second = *stage->Add<PlayerHealth2>();
    second.listHealthChangeTrigger = {{0, 5, &low}};
    second.Change(-15);
    EXPECT_EQ(second.currentHealth, 20) << "the song hasn't begun";

    auto& handler = *stage->Add<GameHealthChangeEventHandler>();
    game.mapData->listGameHealthChangeHandlers.push_back(&handler);
    std::string bands;
    // The bands overlap between 0.2 and 0.3, where only the first in the list answers.
    handler.listEvents = {{0, 0.3f, {}}, {0.2f, 0.5f, {}}};
    for (std::size_t i : {0, 1}) handler.listEvents[i].trigger.Add(&handler, [&bands, i] { bands += Join(i); });
    // As shares of 30 these run from 0.1 up to 0.5, down to 0.2, to 1 and back to 0.27. Entering a
    // band sets it off and staying in it doesn't: the second by 14, the first by 8, nothing at 6,
    // and the first again after the full 30.
    for (float health : {3.f, 15.f, 14.f, 9.f, 8.f, 6.f, 30.f, 8.f}) game.health.SetPlayerHealth(health);
    EXPECT_EQ(bands, "100") << "the first value sets off nothing";

    Play(21);
    second.Change(-15);
    EXPECT_EQ(low.times, 1);
    EXPECT_EQ(PlayerHealth2::ins->currentHealth, 5);
    // 5 less 15 stops at 0, and losing the stage's own health loses the song as well.
    second.Change(-15);
    EXPECT_EQ(second.currentHealth, 0);
    EXPECT_EQ(game.gameState, GameController::GAME_OVER);
    second.RecoverFull();
    EXPECT_EQ(second.currentHealth, 20);
    EXPECT_EQ(low.times, 2);
}
