/*
 * Plays songs on a screen held sideways, in three layouts of the touch areas, and follows the way
 * there through the menu. The battle tests begin with OpenSideways and then read lanes, notes and
 * score from GameController::THIS, while the menu tests tap their way with scripts. Both meet in
 * CurrentPlay::ins: its tapAreaControlMode holds the layout, set directly by OpenSideways or by
 * the player's answer in the menu.
 */
#include "battle/SongTest.h"
#include "battle/lucky/LuckyItem.h"
#include "battle/lucky/LuckyItemController.h"
#include "battle/lucky/LuckyItemManager.h"
#include "battle/notes/TapAreaController.h"
#include "core/SettingController.h"
#include "core/ui/BannerArea.h"
#include "engine/Palette.h"
#include "engine/draw/Animator.h"
#include "engine/ui/Image.h"
#include "menus/HomeTest.h"
#include "menus/hub/ModeSelectController.h"
#include "modes/landscape/SelectTapAreaControlMode.h"
#include "songs/Change.h"
#include "songs/CurrentPlay.h"

class LandscapeTest : public SongTest {
protected:
    // The source of touches, the layout and the part of the song are set before the scene opens.
    // One short step then gives it a first frame.
    void OpenSideways(int layout, std::function<std::unique_ptr<TouchSource>()> source) {
        GameController::makeTouchSource = std::move(source);
        CurrentPlay::ins->tapAreaControlMode = layout;
        ChoosePart(40, 60);
        ASSERT_TRUE(DirectPlay::Open("rooftop-relay", "hard", "GameLandscape"));
        Engine::Step(0.01);
    }
};

TEST_F(LandscapeTest, EachLayoutCanBePlayedWithoutAMistake) {
    for (int layout : {1, 2, 3}) {
        SCOPED_TRACE(layout);
        OpenSideways(layout, Bot());
        Play(44);
        auto& game = *GameController::THIS;
        EXPECT_GT(Screen::Width(), Screen::Height());
        EXPECT_EQ(game.sides.at(0).lineY, game.sides.at(1).lineY);
        // The camera's size is half the height of the view, so this is half its width: size 5 on a
        // screen of 960 by 540 gives about 8.9. A lane beyond it would be out of sight.
        float edge = game.baseMainCameraSize * float(Screen::Width()) / float(Screen::Height());
        for (const NoteSide& side : game.sides)
            for (std::size_t lane = 0; lane < side.laneX.size(); lane++) {
                EXPECT_LT(std::abs(side.laneX[lane]), edge);
                EXPECT_NEAR(side.row->lanes[lane]->object->WorldAt().x, side.laneX[lane], 0.001);
            }
        Play();
        // The next line compares the counts with the score's own number and would also hold for a
        // song without notes, so a least number is asked for here.
        EXPECT_GT(game.Score().perfectCount, 15);
        EXPECT_EQ(Counts(), Join(game.Score().perfectCount, " 0 0 0 0"));
    }
}

TEST_F(LandscapeTest, AFingerHitsOnlyTheLaneThatItIsOn) {
    // Half a lane is the border: 0.4 aside hits and 0.6 misses. The height matters as well: with
    // layout 1 a touch at 2 misses even in the middle of the lane, while with layout 3 one at 3
    // still hits.
    struct Case {
        int layout;
        float aside, y; // aside: lanes between touch and note; y: height of the touch in units
        bool isHit;
    } cases[] = {{1, 0.4f, -2, true},  {1, 0.6f, -2, false},  {1, 0, 2, false},   {2, -0.4f, -2, true},
                 {2, 0.6f, -2, false}, {2, -0.6f, -2, false}, {3, 0.4f, 3, true}, {3, -0.6f, -2, false}};

    for (const Case& c : cases) {
        SCOPED_TRACE(Join("layout ", c.layout, ", ", c.aside, " lanes aside, at ", c.y));
        OpenSideways(c.layout, Nobody);
        auto& game = *GameController::THIS;
        BoxBase* due = nullptr;
        auto isDue = [](BoxBase* note) { return !note->isOpponent && note->lane == 1 && std::abs(note->ahead) < 0.2f; };
        // Should no such note come, the loop ends with the song and the ASSERT below fails,
        // instead of the test running on for good.
        while (!due && !DirectPlay::IsOver()) {
            Engine::Step(1. / 60);
            auto found = std::ranges::find_if(game.notes.live, isDue);
            if (found != game.notes.live.end()) due = *found;
        }
        ASSERT_TRUE(due);
        const NoteSide& side = game.sides[0];
        // The touch is handed over directly with the current song time, so no frame passes between
        // finding the note and touching it. With 0.4 aside, it lands four tenths of a lane's width
        // right of the middle of lane 1.
        game.touchReader->Handle({game.clock.songTime, 0, BattleTouch::BEGAN, {side.laneX[1] + c.aside * side.laneWidth, c.y}});
        EXPECT_EQ(due->isTouched, c.isHit);
    }
}

TEST_F(LandscapeTest, StarsKeepToTheirLaneAndWaitWhereNobodyPlays) {
    GameConfig::LANDSCAPE_CAMERA_ZOOM_OUT = 0; // the arrows are seen whatever this value says
    OpenSideways(3, Nobody);
    Play(41);
    auto& game = *GameController::THIS;
    Hits::notDie = true;
    auto& items = LuckyItemManager::ins->luckyItemsController;
    auto& stars = static_cast<LuckyStarItemController&>(*items[0]);
    stars.probability_hp1 = stars.probability_hp2 = stars.probability_hp3 = 100;
    for (auto kind : {LuckyItemType::LuckyStar, LuckyItemType::LuckyStarItemBoost})
        LuckyItemManager::ins->GenerateLuckyItem(kind);
    const SceneObject &falls = *items[0]->luckyItems.at(0)->object, &waits = *items[1]->luckyItems.at(0)->object;
    // Noted before the wait and later compared without tolerance, since a falling star may not
    // drift sideways at all.
    float lane = falls.WorldAt().x;
    Wait(2.5); // more than four beats
    EXPECT_TRUE(falls.IsActive());
    EXPECT_EQ(falls.WorldAt().x, lane);
    EXPECT_GT(waits.WorldAt().y, 0.7f * game.baseMainCameraSize) << "the star that waits is beside the health bar";
    EXPECT_GT(game.baseMainCameraSize, 3);
}

TEST_F(LandscapeTest, ASongWithoutNotesForThePlayerLeadsBackToTheMenu) {
    LeaveOneNote(45, false);
    OpenSideways(1, Nobody);
    // At most 300 frames of 0.02, so the way back has six seconds.
    for (int frame = 0; frame < 300 && Scenes::ActiveName() == "GameLandscape"; frame++) Engine::Step(0.02);
    EXPECT_EQ(Scenes::ActiveName(), "ModeSelect5");
    EXPECT_LT(Screen::Width(), Screen::Height());
}

TEST_F(LandscapeTest, RowsStandLowOrAboveABanner) {
    OpenSideways(2, Nobody);
    Engine::Step(0.01);
    auto& game = *GameController::THIS;
    float edge = -game.baseMainCameraSize;

    // With setting 1 and no banner the row keeps a fixed height, with setting 0 it stands 1.3
    // above the lower edge. A banner lifts it from that edge even with setting 1: 0.05 * 16.2 is
    // 0.81, so the row is 2.11 above the edge.
    struct Case {
        int setting;
        float banner, y; // banner: its height divided by the screen's width; y: height of the row in units
    } cases[] = {{1, 0, -2.7f}, {0, 0, edge + 1.3f}, {1, 0.05f, edge + 0.05f * 16.2f + 1.3f}};

    for (const Case& c : cases) {
        SettingController::TapAreaPositionSetting.Set(c.setting);
        BannerArea::heightDevideWidth = c.banner;
        Engine::Step(0.01);
        Engine::Step(0.01);
        for (const NoteSide& side : game.sides) EXPECT_NEAR(side.lineY, c.y, 0.02) << c.setting << ' ' << c.banner;
    }
}

class LandscapeMenuTest : public HomeTest {};

TEST_F(LandscapeMenuTest, ASongBeginsOnceThePlayerHasSaidWhereHisThumbsAre) {
    Open(SceneNames::SCENE_MODE_SELECT().c_str());
    ModeSelectController::ins->OnClickMode("FreePlayLandscape");
    Follow("tap FreePlay/Play");
    auto& question = *SelectTapAreaControlMode::ins;
    auto isChosen = [](const Ref<Image>& button) { return button->colour == Palette::Get("teal"); };
    EXPECT_TRUE(isChosen(question.imageButtonControl1));
    Follow("back\ntap FreePlay/Head/Any"); // nothing has begun, and chance asks as well
    Follow("tap \"Apart\"");
    // The answer is stored as soon as it is tapped, before Play, and the colours and the picture
    // of the thumbs follow it.
    EXPECT_EQ(CurrentPlay::ins->tapAreaControlMode, 2);
    EXPECT_TRUE(!isChosen(question.imageButtonControl1) && isChosen(question.imageButtonControl2));
    EXPECT_TRUE(!question.tapAreaControl1->IsActive() && question.tapAreaControl2->IsActive());
    Follow("tap Thumbs/Play");
    EXPECT_EQ(SceneAfter("ModeSelect5"), "GameLandscape");
    EXPECT_EQ(CurrentPlay::ins->gameMode(), GameMode::FreePlayLandscape);
}

TEST_F(LandscapeMenuTest, NotesRiseOnAPhoneHeldUprightSoNobodyIsAskedForHisThumbs) {
    GameConfig::IS_LOCK_NOTE_UP = 0;
    Open(SceneNames::SCENE_MODE_SELECT().c_str());
    ModeSelectController::ins->OnClickMode("FreePlayLandscape");
    Follow("tap FreePlay/Direction\ntap FreePlay/Play");
    // The script taps nothing between FreePlay/Play and the battle, so a question about the thumbs
    // would keep the scene from changing.
    EXPECT_EQ(SceneAfter("ModeSelect5"), "GameDownToUpLandscape");
    EXPECT_EQ(CurrentPlay::ins->gameMode(), GameMode::FreePlayNoteUpLandscape);
    EXPECT_EQ(CurrentPlay::ins->GetRecordMode(), GameMode::FreePlayNoteUp)
        << "the list of songs with rising notes shows what was reached";
    EXPECT_FALSE(CurrentPlay::ins->IsPCMode());
}
