/*
 * Plays songs for two people on one screen and checks that the two halves are fair, visible and
 * independent of each other. Side 0 has the lower half and the notes whose mustHitSection is true,
 * side 1 the upper half and the other notes. Tests open a song through OpenForTwo(), let it run
 * and then read the score, the notes or the scene; AwaitNote() and Tap() together play a single
 * note by hand. The last test plays no song and works on the sheet where the sides are chosen.
 */
#include "battle/SongTest.h"
#include "core/storage/InUseSlot.h"
#include "core/ui/BannerArea.h"
#include "core/ui/CommonPopup.h"
#include "core/ui/TextAnimation.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Text.h"
#include "engine/platform/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "match/ActiveBoostState.h"
#include "match/BopsterMatch.h"
#include "match/DataTransaction.h"
#include "modes/twoplayers/TwoBopsterSongUIDetail.h"
#include "songs/Catalogue.h"
#include "songs/Change.h"
#include "songs/CurrentPlay.h"
#include "stage/MapData.h"
#include "stage/cast/Character.h"

class TwoPlayersTest : public SongTest {
protected:
    void OpenForTwo(std::function<std::unique_ptr<TouchSource>()> source, const char* difficulty = "hard", int from = 20,
                    int to = 36, const std::string& song = "rooftop-relay") {
        GameController::makeTouchSource = std::move(source);
        ChoosePart(from, to);
        Load(song, difficulty, "GameTwoBopster");
    }

    static GameController& Game() { return *GameController::THIS; }

    // Steps the game until a short, untouched note of the side is within 0.1 of its line, before
    // or after it; `ahead` is a distance in the world, not a time. The notes are looked at before
    // the first step, so a second call can return the same note at once unless the caller has
    // stepped on or touched it. Gives null when the song ends first.
    static BoxBase* AwaitNote(int side) {
        while (!DirectPlay::IsOver()) {
            for (BoxBase* note : Game().notes.live)
                if (note->side == side && !note->isTouched && !note->IsLongNote() && std::abs(note->ahead) < 0.1f) return note;
            Engine::Step(1. / 60);
        }
        return nullptr;
    }

    // Down and up come at the same moment of the song. The side serves as the finger's number, so
    // taps of the two players are those of two fingers.
    static void Tap(int side, int lane) {
        Vec at = Game().touchReader->PlaceOn(side, lane);
        Game().touchReader->Handle({Game().clock.songTime, side, BattleTouch::BEGAN, at});
        Game().touchReader->Handle({Game().clock.songTime, side, BattleTouch::ENDED, at});
    }

    // By how much more than the other one the winner has.
    static float Lead() {
        // The smaller score counts as at least 1, so that a player without points causes no
        // division by zero: 1050 to 1000 gives 0.05, and 300 to 0 gives 299.
        float first = float(Game().Score(0).points), second = float(Game().Score(1).points);
        return std::max(first, second) / std::max(1.f, std::min(first, second)) - 1;
    }
};

TEST_F(TwoPlayersTest, TwoPerfectPlayersEndCloseTogether) {
    for (bool isSelectPlayer1 : {true, false}) {
        CurrentPlay::ins->isSelectPlayer1 = isSelectPlayer1;
        OpenForTwo(Bot(), "hard", 0, 0);
        Play();
        for (int side : {0, 1}) {
            EXPECT_GT(Game().Score(side).perfectCount, 50);
            // Whatever was judged was perfect, so a difference in points comes from the chart and
            // not from the play.
            EXPECT_EQ(Game().Score(side).TotalNote(), Game().Score(side).perfectCount);
        }
        EXPECT_LT(Lead(), 0.05f);
    }
}

// Takes a while: ./test --songs
class DISABLED_ManySongsForTwo : public TwoPlayersTest {};

// GoogleTest leaves out a suite whose name begins with DISABLED_. The class above gives the test
// such a name and still shares the helpers.
TEST_F(DISABLED_ManySongsForTwo, EachSongIsFairAndInSight) {
    for (const SongRef& song : Catalogue::ins->listAllSong)
        for (const char* difficulty : {"easy", "normal", "hard", "hell"}) {
            SCOPED_TRACE(Join(song->id, ", ", difficulty));
            OpenForTwo(Bot(), difficulty, 0, 0, song->id);
            Play();
            EXPECT_LT(Lead(), 0.05f) << Game().Score(0).points << " " << Game().Score(1).points;
            // Two sides without notes would be level as well, so both must have had some.
            EXPECT_GT(std::min(Game().Score(0).perfectCount, Game().Score(1).perfectCount), 10);
        }
}

TEST_F(TwoPlayersTest, NotesComeFromTheMiddleAndAreInSightLongEnough) {
    for (auto [width, height] : {std::pair(540, 960), std::pair(1280, 720)}) {
        Screen::Resize(width, height);
        OpenForTwo(Nobody, "hell");
        Play(24);
        // The way from the middle of the screen, at 0, to the line, divided by the speed: a note
        // is in sight for 0.6 seconds, less a little for rounding.
        for (const NoteSide& side : Game().sides) EXPECT_GE(std::abs(side.lineY) / Game().clock.boxSpeed, 0.599f);
        int seen[2] = {};
        for (const BoxBase* note : Game().notes.live) {
            seen[note->side]++;
            const NoteSide& side = Game().sides[note->side];
            // With `ahead` at 0 a note lies on its line; the greater it is, the closer the note
            // still is to the middle.
            EXPECT_NEAR(note->object->WorldAt().y, side.lineY - side.direction * note->ahead, 0.001);
            EXPECT_EQ(note->side == 0, note->boxBaseData->mustHitSection);
        }
        // Without live notes the loop would have checked nothing.
        EXPECT_GT(seen[0] + seen[1], 0);
    }
}

TEST_F(TwoPlayersTest, EachPlayerSeesHisOwnSingerBesideHisPoints) {
    for (bool isSelectPlayer1 : {true, false}) {
        CurrentPlay::ins->isSelectPlayer1 = isSelectPlayer1;
        OpenForTwo(Nobody);
        Play(24);
        SceneObject& border = *Scenes::FindObject("Border");
        EXPECT_NEAR(border.at.y, 0, 0.001) << "nobody leads";
        Ref<Character> singers[] = {Game().mapData->CurrentMyPlayer(), Game().mapData->CurrentOpPlayer()};
        for (int side : {0, 1}) {
            SCOPED_TRACE(Join(isSelectPlayer1, ' ', side));
            const Camera& view = *Scenes::FindObject(side ? "FarCamera" : "MapCamera")->Get<Camera>();
            float middle = float(Screen::Width()) / 2;
            // Pixels from the middle of the screen; the sign tells the half.
            auto aside = [&](const Camera& camera, Vec at) { return (camera.ToPixels() * at).x - middle; };
            float own = aside(view, singers[side]->GetCenterPosition());
            EXPECT_LT(std::abs(own), middle);
            // More than half the width away from the middle is outside the picture, so the other
            // player's singer is out of this camera's sight.
            EXPECT_GT(std::abs(aside(view, singers[1 - side]->GetCenterPosition())), middle);
            // A negative product means opposite halves: a singer at -100 and points at 150 give
            // -15000.
            EXPECT_LT(own * aside(*Game().mainCamera, border.Find(side ? "Far/Points" : "Near")->WorldAt()), 0);
        }
    }
}

TEST_F(TwoPlayersTest, NoBannerLiesOverARowAndNoWordsOverASinger) {
    BannerArea::heightDevideWidth = 0.15f;
    OpenForTwo(Nobody, "normal", 0, 0, "night-bus-waltz");
    Play(9);
    // The banner's height is a share of the width: on a screen 540 pixels wide, 0.15 makes 81
    // pixels above the bottom edge. Its upper edge is taken into the world, where the lower edge
    // of the row, half a box below the line, must lie above it.
    float banner = Game().mainCamera->ToWorld({0, float(Screen::Height()) - 0.15f * float(Screen::Width())}).y;
    EXPECT_GT(Game().sides[0].lineY - GameConfig::DEFAULT_BOX_SIZE / 2, banner - 0.001f);
    EXPECT_EQ(Game().sides[1].lineY, -Game().sides[0].lineY) << "both players have the same time";
    // When one person plays this song, it does show words at the same second, as the test of the
    // hopping ball proves.
    EXPECT_EQ(Game().mapData->object->GetBelow<TextAnimation>(true)->textUI->text, "")
        << "one of the players couldn't read the stage's words";
}

TEST_F(TwoPlayersTest, TheLeaderHasMoreRoomForHisNotes) {
    OpenForTwo(Nobody, "hell");
    const BoxBase* note = AwaitNote(0);
    ASSERT_TRUE(note);
    // One hit is enough for a lead, as nobody plays on the other side.
    Tap(0, note->lane);
    Wait(1);
    const SceneObject& border = *Scenes::FindObject("Border");
    EXPECT_GT(border.at.y, 0.3f);
    // The border has come closer to the line of side 1, so the time that is left to a note there
    // counts from the border and no longer from 0.
    EXPECT_GE((Game().sides[1].lineY - border.at.y) / Game().clock.boxSpeed, 0.599f) << "the player who is behind still has time";
    for (const char* half : {"Half", "FarHalf"}) { // the halves of the screen, beyond which nothing of a player is seen
        const SceneObject& shown = *Scenes::FindObject(half);
        Rect rect = shown.LocalRect();
        // The lower half is measured at its upper edge and the upper half at its lower one. Both
        // must meet at the border, or the halves would overlap or leave a gap.
        EXPECT_NEAR((shown.World() * (shown.at.y < 0 ? rect.high : rect.low)).y, border.at.y, 0.01f);
    }
    for (const BoxBase* live : Game().notes.live) {
        const NoteSide& side = Game().sides[live->side];
        EXPECT_NEAR(live->object->WorldAt().y, side.lineY - side.direction * live->ahead, 0.01f) << "the notes go on as before";
    }
    // The button lies on the canvas and the border in the world, so both are turned into pixels
    // before they are compared; one pixel of difference is allowed.
    Vec pause = Canvas::ToPixels() * Scenes::FindObject("Pause")->WorldAt();
    EXPECT_NEAR(pause.y, (Game().mainCamera->ToPixels() * border.WorldAt()).y, 1);
}

TEST_F(TwoPlayersTest, HitsAndMistakesBelongToOneSide) {
    for (int side : {0, 1}) {
        ActiveBoostState::isInUse[ActiveBoostState::GhostTap] = true; // nobody's mistakes are free here
        OpenForTwo(Nobody, "hard", 0, 0);
        int other = 1 - side;
        auto isFree = [other] { // no note of his can be hit, but one is coming
            auto isNear = [other](BoxBase* note) { return note->side == other && std::abs(note->ahead) < 3; };
            return Game().notes.HasPlayerNoteOnScreen(other) && !Game().notes.HasMissedPlayerNote(other) &&
                   std::ranges::none_of(Game().notes.live, isNear);
        };
        BoxBase* note = AwaitNote(side);
        // AwaitNote() returns without a step when a note is already near, so the loop has to step
        // by itself, or it would stay at the same moment for good.
        for (; note && !isFree(); note = AwaitNote(side)) Engine::Step(1. / 60);
        ASSERT_TRUE(note);
        // Notes may have passed unplayed by now, so the misses are compared with their number just
        // before the taps.
        int missed = Game().Score(side).missCount, missedByOther = Game().Score(other).missCount;
        // A combo is put in so that its fall to 0 can be seen.
        Game().Score(other).combo = 7;
        Tap(side, note->lane); // both touch at the same moment, and neither excuses the other
        Tap(other, 0);
        EXPECT_TRUE(note->isTouched);
        EXPECT_EQ(Game().Score(side).combo, 1);
        EXPECT_EQ(Game().Score(side).missCount, missed);
        EXPECT_GT(Game().Score(side).points, 0);
        EXPECT_EQ(Game().Score(other).combo, 0);
        EXPECT_EQ(Game().Score(other).missCount, missedByOther + 1);
        EXPECT_EQ(Game().Score(other).points, 0);
    }
}

TEST_F(TwoPlayersTest, AtAKeyboardEachPlayerHasKeysOfHisOwn) {
    // The first index is the side, the second the lane from left to right.
    constexpr Input::Key KEYS[][4] = {{Input::D, Input::F, Input::J, Input::K},
                                      {Input::LEFT, Input::DOWN, Input::UP, Input::RIGHT}};
    Input::PutKey(Input::ENTER, true);
    Input::PutKey(Input::ENTER, false);
    // No maker of touches is given, so the hits must come from the keys.
    OpenForTwo(nullptr, "hard", 0, 0);
    for (int side : {0, 1, 0, 1}) {
        BoxBase* note = AwaitNote(side);
        ASSERT_TRUE(note);
        Input::PutKey(KEYS[side][note->lane], true);
        Engine::Step(1. / 60);
        EXPECT_TRUE(note->isTouched);
        // The key is up for a frame, so that pressing it for a later note is a new press.
        Input::PutKey(KEYS[side][note->lane], false);
        Engine::Step(1. / 60);
    }
    EXPECT_FALSE(Game().sides[1].isTurned);
    EXPECT_LT(Game().sides[1].laneX[0], 0) << "the left lane is on the left to both";
}

TEST_F(TwoPlayersTest, TheResultNamesTheWinnerAndLeadsOn) {
    struct OneSided : BotTouches { // only one side plays

        explicit OneSided(int side) : side(side) {}

        // The bot plays for both, and the touches of the other half are then removed: those above
        // the middle belong to side 1, the rest to side 0.
        void Read(const Battle& battle, double until, std::vector<BattleTouch>& touches) override {
            BotTouches::Read(battle, until, touches);
            std::erase_if(touches, [&](auto& touch) { return (touch.at.y > 0) != (side == 1); });
        }

        int side;
    };

    for (int winner : {0, 1}) {
        OpenForTwo([winner] { return std::make_unique<OneSided>(winner); });
        Play();
        auto match = DataTransaction::Instance()->twoBopsterGamePlay;
        ASSERT_TRUE(match);
        EXPECT_EQ(match->Result(), winner == 0 ? TwoPlayerResult::FirstPlayerWin : TwoPlayerResult::SecondPlayerWin);
        Wait(10);
        SceneObject* result = Scenes::Root()->Find("Hud/Result");
        ASSERT_TRUE(result);
        EXPECT_EQ(result->Find("Near/Result")->IsActive(), winner == 0);
        EXPECT_EQ(result->Find("Far/Result")->IsActive(), winner == 1);
        EXPECT_EQ(result->Find("Far/Comfort")->IsActive(), winner == 0);
        EXPECT_EQ(result->Find("Near/Result")->Get<Text>()->text, winner == 0 ? "WIN: P1" : "WIN: P2");
        // The second result stays open, because the Home button below is pressed on it.
        if (winner == 1) break;
        result->Find("Buttons/Replay")->Get<Button>()->Click();
        Wait(5);
        EXPECT_TRUE(GameController::THIS);
    }
    Scenes::Root()->Find("Hud/Result/Buttons/Home")->Get<Button>()->Click();
    Wait(5);
    EXPECT_FALSE(Scenes::Root()->Find("Hud/Result"));
}

TEST_F(TwoPlayersTest, ASongForOneSaysSoAndLeadsHome) {
    OpenForTwo(Bot());
    // The loaded chart is changed in place so that all its notes belong to side 0, and is then
    // divided anew. Side 1 is left without notes, which must open the popup before anything is
    // scored.
    for (BoxBaseData& note : Game().musicController->levelData.boxes) note.mustHitSection = true;
    Game().AdjustChartEventsForMode();
    Wait(3);
    ASSERT_TRUE(CommonPopup::ins()->IsOpen());
    EXPECT_EQ(Game().Score(0).TotalNote(), 0);
    CommonPopup::ins()->buttons[0]->Click();
    Wait(5);
    EXPECT_FALSE(CommonPopup::ins()->IsOpen());
    EXPECT_FALSE(GameController::THIS);
}

TEST_F(TwoPlayersTest, AStageWithoutOpponentIsPlayedToItsEnd) {
    OpenForTwo(Bot());
    // The singer goes before the song is played, so the whole song has to do without him while
    // side 1 still has notes to hit.
    Game().mapData->opPlayer->object->DestroyNow();
    Play();
    EXPECT_GT(Game().Score(1).perfectCount, 0);
    Wait(10);
    EXPECT_TRUE(Scenes::Root()->Find("Hud/Result/Buttons")->IsActive());
}

TEST_F(TwoPlayersTest, TestersCanEndTheSong) {
    OpenForTwo(Bot());
    Play(24);
    Console::isAllowed = true;
    Console::Run("DebugGameOver");
    Wait(10);
    EXPECT_TRUE(Scenes::FindObject("GameOver")->IsActive());
}

TEST_F(TwoPlayersTest, TheSidesAreChosenByHandOrByChance) {
    SceneObject* sheet = Resources::Spawn("twoplayers/Sides");
    auto& sides = *sheet->GetBelow<TwoBopsterSongUIDetail>(true);
    LevelController& level = *LevelController::ins;
    const CurrentPlay& play = *CurrentPlay::ins;
    int played = 0;
    // The opponent is set before Ask(), and the sheet must show him instead of the singer that the
    // song brings along.
    Settings::SetText(InUseSlot::OPPONENT.Key(), "heron");
    sides.Ask(level.GetSong("rooftop-relay"), [&] { played++; });
    Wait(0.1);
    EXPECT_NE(sides.character1->sprite->path.find("fox"), std::string::npos);
    EXPECT_NE(sides.character2->sprite->path.find("heron"), std::string::npos) << "the heron will sing in the badger's place";
    for (bool isFirst : {false, true}) {
        isFirst ? sides.SelectCharacter1() : sides.SelectCharacter2();
        EXPECT_EQ(play.isSelectPlayer1, isFirst);
        // The first singer's picture is turned by 180 degrees, upside down, when the player takes
        // the second one.
        EXPECT_EQ(sides.character1->object->angle, isFirst ? 0 : 180);
        EXPECT_EQ(sides.selectCharacter1->IsActive(), isFirst);
    }
    sides.SelectRandomCharacter();
    Wait(1);
    sides.playButton->Click();
    EXPECT_EQ(played, 0) << "chance is still choosing";
    Wait(3);
    // The choice is read four seconds after the draw began and again a second later: once chance
    // has decided, it may not change any more.
    bool isFirst = play.isSelectPlayer1;
    Wait(1);
    EXPECT_EQ(play.isSelectPlayer1, isFirst);
    sides.playButton->Click();
    // The early click was dropped and not kept for later, so the song starts once.
    EXPECT_EQ(played, 1);
}
