/*
 * Checks the row of receptors and what happens around it: where it stands, what its lanes show on
 * hits, holds and misses, how another row or skin takes over, and the words that judge a hit.
 * Tests of the row open a song with a bot, with scripted fingers or with nobody, and play to a
 * chosen song time before they read lane states, splashes or pictures. Banner, screen and settings
 * may change while the battle runs, and the row follows in later steps. The words are tested on a
 * text spawned without opening a song.
 */
#include "battle/SongTest.h"
#include "battle/display/BattleLook.h"
#include "battle/display/hits/TextScoreBonusEffect.h"
#include "battle/lucky/LuckyItem.h"
#include "battle/lucky/LuckyItemController.h"
#include "battle/lucky/LuckyItemManager.h"
#include "battle/notes/TapAreaController.h"
#include "core/SettingController.h"
#include "core/ui/BannerArea.h"
#include "engine/draw/Animator.h"
#include "engine/draw/Layers.h"
#include "engine/draw/SpriteRenderer.h"
#include "songs/CurrentPlay.h"
#include "stage/cosmetics/TouchEffect.h"

// What the player sees where the notes arrive.
class ReceptorsTest : public SongTest {
protected:
    using S = SettingController;

    // Returns a factory and not a source: a call to it makes a new Source with its own copy of the
    // touches, so one script can serve several Opens.
    static std::function<std::unique_ptr<TouchSource>()> Fingers(std::vector<BattleTouch> touches) {
        struct Source : TouchSource {
            std::vector<BattleTouch> left;

            void Read(const Battle&, double until, std::vector<BattleTouch>& now) override {
                // Hands over the touches that are due and drops them, so none comes twice. It
                // looks at the front alone, so the list must be sorted by time.
                for (; !left.empty() && left[0].time <= until; left.erase(left.begin())) now.push_back(left[0]);
            }
        };

        return [touches] {
            auto source = std::make_unique<Source>();
            source->left = touches;
            return source;
        };
    }

    // Looked up anew on each call, because Open and ChangeTapArea put another row here.
    static TapAreaController& Row() { return *GameController::THIS->sides[0].row; }

    static std::string State(int lane) { return Row().lanes[lane]->State(); }

    static int Splashes() { return int(GameController::THIS->object->GetAllBelow<TouchEffect>().size()); }
};

TEST_F(ReceptorsTest, TheRowStandsWhereThePlayerWantsItAndAboveABanner) {
    Open(Fingers({}));
    Engine::Step(0.01);

    struct {
        int height = 1600, setting = 0;
        // Fields left out keep their defaults, so {.y = -4.5f} means height 1600, setting 0 and no
        // banner. From there the row scales with the screen: -4.5 * 2000 / 1600 = -5.625 and -4.5
        // * 1200 / 1600 = -3.375. At 700 it no longer does: -3.15 is 0.7 of -4.5. The banner of
        // 100 lifts setting 0 to -2.375, while settings 1 and 2 keep their heights.
        float banner = 0, y; // banner: its height in pixels; y: height of the row on the stage
    } const cases[] = {
        {.setting = 1, .y = -2.9f},
        {.setting = 2, .y = -2},
        {.y = -4.5f},
        {.banner = 100, .y = -2.375f},
        {.setting = 1, .banner = 100, .y = -2.9f},
        {.setting = 2, .banner = 100, .y = -2},
        {.height = 2000, .setting = 1, .y = -3.625f},
        {.height = 2000, .y = -5.625f},
        {.height = 700, .y = -3.15f},
        {.height = 1200, .y = -3.375f},
    };

    for (auto& c : cases) {
        SCOPED_TRACE(Join(c.height, " ", c.setting, " ", c.banner));
        Screen::Resize(900, c.height);
        BannerArea::heightDevideWidth = c.banner / 900;
        S::TapAreaPositionSetting.Set(c.setting);
        GameController::THIS->rows.UpdateTapAreaPosition(0.5f);
        // 40 steps make about 0.67 s, more than the 0.5 given for the move, so the row has
        // arrived.
        for (int i = 0; i < 40; i++) Engine::Step(1. / 60);
        EXPECT_NEAR(Row().object->WorldAt().y, c.y, 1e-4);
    }
    // Positions far beyond the screen, which settings 1 and 2 must still bring back within the
    // camera's height.
    GameConfig::LINE_POS_Y = 1e9f;
    GameConfig::LINE_POS_Y_HIGH = -1e9f;
    for (int setting : {1, 2}) {
        S::TapAreaPositionSetting.Set(setting);
        GameController::THIS->rows.UpdateTapAreaPosition(0);
        Engine::Step(1. / 60);
        EXPECT_LE(std::abs(Row().object->WorldAt().y), GameController::THIS->baseMainCameraSize) << "the row can be seen";
    }
}

TEST_F(ReceptorsTest, ABannerLiftsTheRowWithAllItsNotes) {
    S::TapAreaPositionSetting.Set(0);
    Open(Fingers({}));
    Play(20.5);
    auto& game = *GameController::THIS;
    ASSERT_FALSE(game.notes.live.empty());
    SceneObject* note = game.notes.live.back()->object;
    // The lift has to carry row and notes alike, so their distance is kept for comparison. During
    // the one step of 0.01 it shrinks by 0.01 * boxSpeed, the way that the note itself travels.
    float row = Row().object->WorldAt().y, above = note->WorldAt().y - row;
    BannerArea::heightDevideWidth = 0.15f;
    Engine::Step(0.01);
    EXPECT_GT(Row().object->WorldAt().y, row + 1);
    EXPECT_NEAR(note->WorldAt().y - Row().object->WorldAt().y, above - 0.01f * game.clock.boxSpeed, 0.01f);
}

TEST_F(ReceptorsTest, APerfectHitSplashesAndAHeldNoteGoesOnUntilItIsLetGo) {
    constexpr double HOLD = 35.625; // song time of a held note in the second lane
    // The finger is down from HOLD to HOLD + 0.7, so the checks at 0.69 and 0.72 lie just before
    // and just after it is lifted.
    auto touches = Fingers({{HOLD, 0, BattleTouch::BEGAN, {-0.7f, -2.9f}}, {HOLD + 0.7, 0, BattleTouch::ENDED, {-0.7f, -2.9f}}});
    Open(touches, "hard", 34, 40);
    Play(HOLD - 0.05);
    EXPECT_EQ(Splashes(), 0);
    LuckyItemManager::ins->GenerateLuckyItem(LuckyItemType::LuckyStarItemBoost);
    LuckyItem& star = *LuckyItemManager::ins->luckyItemsController.at(1)->luckyItems.at(0);
    star.offsetTouchX = star.offsetTouchY = 100; // the same touch catches it
    Play(HOLD + 0.69);
    EXPECT_GE(Splashes(), 1);
    EXPECT_TRUE(star.IsActivating());
    EXPECT_EQ(State(1), "Hold");
    EXPECT_NE(State(2), "Hold");
    Play(HOLD + 0.72);
    EXPECT_EQ(State(1), "Release");
    Play(HOLD + 1.3);
    EXPECT_EQ(Splashes(), 0);
    EXPECT_EQ(State(1), "Idle");

    CurrentPlay::ins->ChooseMode(GameMode::FreePlay);
    Open(touches, "hard", 34, 40);
    Play(HOLD + 0.3);
    EXPECT_EQ(State(1), "Hold");
    // Leaps back in the middle of the hold. The finger hasn't been lifted by then, so the leap
    // itself must clear the splash and the Hold state.
    GameController::THIS->SeekToTime(34);
    Play(34.6);
    EXPECT_EQ(Splashes(), 0);
    EXPECT_NE(State(1), "Hold");

    S::IsShowNoteSplash.Set(false);
    Open(Bot());
    Play(20.2);
    // The hit has been counted, so it is the setting that keeps the splash away.
    EXPECT_EQ(GameController::THIS->Score().perfectCount, 1);
    EXPECT_EQ(Splashes(), 0);
}

TEST_F(ReceptorsTest, AnotherRowTakesThePlaceOfTheFirst) {
    Open(Bot());
    Play(20);
    // What hangs on the old row has to move to the new one and keep its place in the world.
    SceneObject* guest = new SceneObject("Guest", Row().object);
    guest->at = {1, 1};
    Vec place = guest->WorldAt();
    Ref<SceneObject> old = Row().object;
    // Hidden before the swap, to see that the new row takes over this state too.
    GameController::THIS->rows.Show(false);
    SceneObject* onStage = Resources::Template("notes/Receptors")->Clone(GameController::THIS->background.Get());
    GameController::THIS->rows.ChangeTapArea(onStage);
    EXPECT_FALSE(old);
    EXPECT_EQ(Layers::Name(Row().object->layer), "Default") << "the new row isn't drawn with the stage on which it lay";
    EXPECT_FALSE(Row().object->IsActive()) << "the new row comes when the old one would have";
    GameController::THIS->rows.Show(true);
    EXPECT_EQ(guest->Parent(), Row().object);
    EXPECT_EQ(guest->WorldAt(), place);
    EXPECT_NEAR(Row().sNotesLayer1[0]->colour.a, 155 / 255.f, 1e-4);
    S::TapAreaTransparentEnabled.Set(false);
    GameController::THIS->rows.SetTapAreaTransparent();
    EXPECT_EQ(Row().sNotesLayer1[0]->colour.a, 1);
    Play(20.2);
    EXPECT_EQ(State(1), "Touch");
    // The number runs on past the four lanes: 6 - 4 = 2, the index of the third.
    Row().PlayMissAnim(6, false); // the third lane once more
    Engine::Step(0.01);
    EXPECT_EQ(State(2), "Press");
}

// An older kind of skin: notes and receptors are pictures one after another.
TEST_F(ReceptorsTest, PicturesCanMoveInPlaceOfParts) {
    std::string lanes, frames, names;
    for (const char* lane : {"Left", "Down", "Up", "Right"}) {
        // Empty in the first turn alone, since lanes has grown by the time of the next.
        const char* comma = lanes.empty() ? "" : ", ";
        names += Join(comma, "\"", lane, "\"");
        frames += Join(comma, R"({ "sprites": ["notes/Hold/)", lane, R"(", "notes/HoldEnd/)", lane, "\"] }");
        lanes += Join(comma, R"({ "name": ")", lane,
                      R"(", "SpriteRenderer": {}, "ImageAnimate": { "timeChange": 0.05, "autoPlay": false,
            "spriteList": ["notes/Arrow/Left", "notes/Arrow/Down"],
            "dataList": [{ "name": "press", "spriteList": ["notes/Arrow/Up"] }] } })");
    }
    AddContent("Skin.json", Join(R"({ "children": [
        { "name": "Row", "TapAreaFrames": { "listTouchEffect": [)",
                                 names, R"(] }, "children": [)", lanes, R"(] },
        { "name": "Note", "use": "notes/ShortNote", "NoteSpriteList": { "iconSpriteList": [)",
                                 frames, R"(] },
          "Head/ImageAnimate": { "timeChange": 0.05 } } ] })"));
    Open(Bot());
    auto& game = *GameController::THIS;
    SceneObject* skin = Resources::Template("Skin");
    BattleLook::Looks own;
    own.tapArea = skin->Find("Row");
    own.shortNote = skin->Find("Note");
    BattleLook::Take(game, own);
    Play(19.8);
    BoxBase* note = *std::ranges::find(game.notes.live, false, &BoxBase::isOpponent);
    std::set<const Sprite*> shown;
    SceneObject* receptor = Row().object->Children()[note->lane].get();
    float lowest = 0;
    // 60 steps of 0.01 make 0.6 s, in which pictures that change every 0.05 s both get their turn.
    // The note's pictures are gathered until it is touched, the receptor's lowest point over the
    // whole time, as it dips by 0.18 and comes back.
    for (int i = 0; i < 60; i++) {
        if (!note->isTouched) shown.insert(note->icon->sprite.get());
        lowest = std::min(lowest, receptor->at.y);
        Engine::Step(0.01);
    }
    EXPECT_EQ(shown.size(), 2);
    EXPECT_NEAR(lowest, -0.18f, 0.001f);
    EXPECT_EQ(receptor->at.y, 0);
    Row().PlayMissAnim(2, false);
    // Up is the press picture of this skin's lanes and not one of their usual two, so seeing it
    // proves that the animation has begun.
    EXPECT_EQ(Row().object->Children()[2]->Get<SpriteRenderer>()->sprite, Resources::Load<Sprite>("notes/Arrow/Up"));
}

TEST_F(ReceptorsTest, AMissEndsTheLastWordAndShowsInItsLane) {
    Open(Nobody);
    auto& game = *GameController::THIS;
    Play(20);
    // Nobody plays, so a hit is counted by hand to bring up a word.
    game.hits->CountHit(Judgement::PERFECT);
    Ref<TextScoreBonusEffect> word = game.object->GetBelow<TextScoreBonusEffect>();
    ASSERT_TRUE(word);
    while (game.Score().missCount == 0 && word->object->IsActive()) Play(game.clock.songTime + 0.01);
    // The loop would also end if the word went away by itself. A count of 1 shows that the miss
    // had come by then.
    EXPECT_EQ(game.Score().missCount, 1);
    EXPECT_FALSE(word->object->IsActive());
    BoxBase* missed = *std::ranges::find(game.notes.live, true, &BoxBase::isTriggerMissed);
    for (int lane = 0; lane < 4; lane++) EXPECT_EQ(State(lane), lane == missed->lane ? "Passed" : "Idle");
}

// Whoever takes the opponent's notes for his own loses by it.
TEST_F(ReceptorsTest, TheOpponentsNotesLookUnlikeThePlayersInEachSkin) {
    AddContent("Skin.json", R"({ "children": [
        { "name": "Plain", "use": "notes/ShortNote", "BoxBase": { "iconSpriteListOpponent": [] } },
        { "name": "Coloured", "use": "notes/ShortNote",
          "BoxBase": { "customColors": ["#ff0000", "#00ff00", "#0000ff", "#ffffff"] } } ] })");
    for (std::string skin : {"", "Plain", "Coloured"}) {
        Open(Bot());
        auto& game = *GameController::THIS;
        if (!skin.empty()) game.boxSquarePrefab = Resources::Template("Skin")->Find(skin);
        // A look is made of sprite, size and opacity, with the player's in looks[0] and the
        // opponent's in looks[1]. Tint isn't part of it, so notes that differ in hue alone would
        // count as alike.
        std::set<std::tuple<const Sprite*, float, float>> looks[2];
        for (double time = 20; time < 35; time += 0.2) {
            Play(time);
            for (BoxBase* note : game.notes.live)
                if (!note->IsLongNote() && !note->isTriggerMissed)
                    looks[note->isOpponent].emplace(note->icon->sprite.get(), note->object->scale.x, note->icon->colour.a);
        }
        EXPECT_FALSE(looks[0].empty());
        EXPECT_FALSE(looks[1].empty());
        for (auto& look : looks[1]) EXPECT_FALSE(looks[0].contains(look)) << skin;
    }
}

TEST_F(ReceptorsTest, EachHitIsJudgedInWordsWithItsCombo) {
    auto* text = Resources::Spawn("notes/JudgementText")->Get<TextScoreBonusEffect>();
    auto shown = [&](Judgement judgement, int combo) {
        text->PlayEffectByState(judgement, combo, "");
        std::string all;
        // Starts inside out, with low at 10 and high at -10, so that the first sprite sets both
        // edges.
        Rect place{{10, 0}, {-10, 0}};
        for (auto* sprite : text->object->GetAllBelow<SpriteRenderer>()) {
            // A sprite from numSpritesSource is written as its index there, which is its digit;
            // another one gives its object's name and a space.
            auto digit = std::ranges::find(text->numSpritesSource, sprite->sprite);
            all +=
                digit == text->numSpritesSource.end() ? sprite->object->name + " " : Join(digit - text->numSpritesSource.begin());
            place = {{std::min(place.low.x, sprite->WorldBounds().low.x), 0},
                     {std::max(place.high.x, sprite->WorldBounds().high.x), 0}};
        }
        if (!all.empty()) EXPECT_NEAR(place.Centre().x, 0, 0.01) << all;
        return all;
    };
    // The combo is filled up to three digits, so 7 reads 007, while 1234 keeps its four and 0
    // shows none.
    EXPECT_EQ(shown(Judgement::PERFECT, 7), "Perfect 007");
    EXPECT_EQ(shown(Judgement::BAD, 1234), "Bad 1234");
    EXPECT_EQ(shown(Judgement::GOOD, 0), "Good ");
    S::IsShowRating.Set(false);
    // Without the rating the digits stand alone, and the check in shown wants them centred anew.
    EXPECT_EQ(shown(Judgement::COOL, 42), "042");
    S::IsShowHUD.Set(false);
    EXPECT_EQ(shown(Judgement::COOL, 42), "");
}
