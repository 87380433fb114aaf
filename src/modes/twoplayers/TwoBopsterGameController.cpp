#include "modes/twoplayers/TwoBopsterGameController.h"
#include "ads/Banner.h"
#include "battle/MusicController.h"
#include "battle/display/hits/TextScoreBonusEffect.h"
#include "battle/notes/TapAreaController.h"
#include "core/text/TextTranslator.h"
#include "core/ui/BannerArea.h"
#include "core/ui/CommonPopup.h"
#include "engine/platform/Input.h"
#include "engine/platform/Screen.h"
#include "match/BopsterMatch.h"
#include "match/DataTransaction.h"
#include "modes/twoplayers/BopsterNoteBalance.h"
#include "modes/twoplayers/TwoBopsterHealthBar.h"
#include "songs/CurrentPlay.h"
#include "stage/MapData.h"
#include "stage/events/EventHandler.h"

COMPONENT(TwoBopsterGameController, GameController);

void TwoBopsterGameController::Describe(Fields& fields) {
    GameController::Describe(fields);
    fields(FIELD(defaulBoxPos2))(FIELD(boxsContainer2))(FIELD(word2))(FIELD(turnedWords));
}

void TwoBopsterGameController::Start() {
    CurrentPlay& play = *CurrentPlay::ins;
    play.ChooseSide(!play.isSelectPlayer1); // the player at the bottom may have chosen the opponent
    GameController::Start();
}

// ---- two sides
static bool MayHaveBanner() { return GameConfig::ENABLE_BANNER_IN_TWO_BOPSTER >= 1; }

void TwoBopsterGameController::SetUpSides() {
    clock.baseBoxSpeed = GameConfig::TWO_BOPSTER_DEFAULT_BOX_SPEED;
    bool isOpposite = !Input::IsAtKeyboard();
    flow.onCountIn.Add(this, [] {
        if (!MayHaveBanner()) Banner::Hide(true);
    });
    sides = {{-1, tTapArea, boxsContainer, defaulBoxPos}, {1, tTapArea2, boxsContainer2, defaulBoxPos2}};
    sides[1].wordPlace = word2;
    sides[1].isTurned = isOpposite;
    if (isOpposite) std::ranges::reverse(sides[1].spawnPoints);
    for (auto& words : turnedWords) words->angle = isOpposite ? 180 : 0;
    word2->scale = isOpposite ? Vec{-1, -1} : Vec{1, 1};
}

// A banner pushes the lower row up. The upper row comes equally close to the middle. Players see notes only from the border on,
// and the border moves towards the player with fewer points.
void TwoBopsterGameController::FitCamerasToScreen() {
    GameController::FitCamerasToScreen();
    float height = MayHaveBanner() ? GameConfig::TWO_BOPSTER_HAS_BANNER_LINE_POS_Y : GameConfig::TWO_BOPSTER_LINE_POS_Y;
    float banner = 10 * BannerArea::heightDevideWidth * Screen::Width() / Screen::SafeArea().Size().y;
    if (banner > 0) height = std::min(height, 5 - banner - GameConfig::DEFAULT_BOX_SIZE / 2);
    sides[0].rowHeight = -height;
    sides[1].rowHeight = height;
    // Notes are seen for so many seconds at least; units by which the border may come closer.
    constexpr float IN_SIGHT = 0.6f, CLOSER = 0.4f;
    speed.highest = (height * CameraScaleRatio() - CLOSER) / IN_SIGHT;
}

void TwoBopsterGameController::OnCameraSizeChanged(float from, float to) {
    GameController::OnCameraSizeChanged(from, to);
    for (SceneObject* word : {defaultTextScoreBonusEffect->object, word2.Get()})
        word->at.y *= to / from; // the word stays between the singer and the row
}

namespace {
// Each half of the screen belongs to one player.
class HalvesOfScreen : public TouchReader {
public:
    using TouchReader::TouchReader;

    Vec PlaceOn(int on, int lane) const override {
        const NoteSide& side = battle.sides[on];
        return {side.laneX[lane], side.lineY};
    }

    int SideOfArrowKeys() const override { return 1; }

protected:
    bool IsPressLine(Vec) const override { return true; }

    int SideAt(Vec at) const override { return at.y >= 0; }

    bool AllowLaneSlide() const override { return false; }
};
} // namespace

std::unique_ptr<TouchReader> TwoBopsterGameController::MakeTouchReader() { return std::make_unique<HalvesOfScreen>(*this); }

// ---- points
namespace {
// Hits bring points, which the health bar compares. Nothing costs health.
class PointsForTwo : public Hits {
public:
    using Hits::Hits;

    TwoBopsterHealthBar& Bar() const { return static_cast<TwoBopsterHealthBar&>(*battle.healthBar); }

    // Returns false if only one player has notes.
    bool BalanceNotes() {
        balance = {};
        points = {};
        inARow = {};
        std::array<NoteFilter, 2> filters = battle.notes.filters;
        for (const BoxBaseData& note : battle.musicController->levelData.boxes) {
            int side = battle.notes.SideOf(note);
            bool isPlayed = !note.isSkip && note.note_id >= 0 && filters[side].Accept(note, false);
            if (isPlayed) balance.Add(note, side, battle.clock.boxSpeed);
        }
        Bar().UpdateScoreRatioText(balance.ratios[0], balance.ratios[1]);
        return balance.IsForTwo();
    }

    void DecreaseHP(float, int) override {}

    // The free taps boost doesn't help here, since it protects health.
    void MissPressButton(int lane, int side) override {
        battle.rows.Play(&TapAreaController::PlayMissAnim, side, lane);
        ApplyMiss(side, lane, 0, battle.sides[side].lastHit);
    }

    void PayHit(const BoxBase& note) override {
        constexpr int POINTS[] = {3, 2, 1, 1}; // by Judgement
        std::size_t side = std::size_t(note.side);
        PlayScore& own = battle.Score(note.side);
        // Players can hold a note until half of its end is in the receptor.
        float held = std::min(note.heldLength + GameConfig::DEFAULT_BOX_SIZE / 2, note.sizeY);
        int units = note.IsLongNote() ? BopsterNoteBalance::UnitsOf(held) : 1;
        if (own.combo <= 1) inARow[side] = 0; // the note before was a mistake
        for (; units > 0; units--) {
            int bonus = std::min(++inARow[side], GameConfig::MAX_COMBO_SCORE_BONUS);
            int worth = POINTS[int(note.touchJudgement)] + (note.touchJudgement == Judgement::PERFECT ? bonus : 0);
            points[side] += balance.ratios[side] * worth;
        }
        own.points = int(std::lround(points[side]));
        int first = battle.Score(0).points, all = first + battle.Score(1).points;
        Bar().ShowPoints(first, all - first);
        if (all > 0) battle.health.SetPlayerHealth(battle.health.MAX_HEALTH * first / all);
    }

private:
    BopsterNoteBalance balance;
    std::array<double, 2> points{}; // exact points by side, which are rounded only for display
    std::array<int, 2> inARow{};    // notes hit since the last mistake, by side; a held note counts as several
};
} // namespace

std::unique_ptr<Hits> TwoBopsterGameController::MakeHits() { return std::make_unique<PointsForTwo>(*this); }

void TwoBopsterGameController::AdjustChartEventsForMode() {
    if (EventHandler::ins) EventHandler::ins->DisableNoteHitEvents();
    mapData->introAsset = nullptr; // a stage's own count-in would face only one of the players
    if (static_cast<PointsForTwo&>(*hits).BalanceNotes()) return;
    PauseGame();
    auto goHome = [this] {
        CommonPopup::ins()->Hide();
        flow.GoToHome();
    };
    CommonPopup::ins()->Show("", Translated("In this song only one of you would have notes"), {{Translated("OK"), goHome}},
                             false);
}

// ---- the end
void TwoBopsterGameController::GrantResult() {
    DataTransaction& last = *DataTransaction::Instance();
    last.twoBopsterGamePlay = std::make_shared<BopsterMatchResult>(BopsterMatchResult{{Score(0), "P1"}, {Score(1), "P2"}});
    if (last.IsWin()) flow.handOver.RecordFinishedGame();
}
