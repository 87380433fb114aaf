/*
 * Shows how a match of two players ended and offers ways on. Start turns the upper player's half,
 * picks the button that fits the song, and hands a copy of the stored match to a routine. That
 * routine reveals the winner, either score and the buttons in turn, with pauses of animTime
 * between them. The buttons pass their work to the scene's controller.
 */
#include "modes/twoplayers/TwoBopsterGameResult.h"
#include "core/text/TextTranslator.h"
#include "core/util/SoundEffects.h"
#include "core/util/TextUtility.h"
#include "engine/draw/Text.h"
#include "engine/platform/Input.h"
#include "match/BopsterMatch.h"
#include "match/DataTransaction.h"
#include "menus/result/GameResultSceneController.h"
#include "menus/songs/SongUI.h"
#include "songs/LevelController.h"

COMPONENT(TwoBopsterGameResult, Component);

void TwoBopsterGameResult::Describe(Fields& fields) {
    fields(FIELD(gameResult))(FIELD(gameResult2))(FIELD(comforts))(FIELD(firstPlayerContainer))(FIELD(secondPlayerContainer))(
        FIELD(firstPlayerScore))(FIELD(secondPlayerScore))(FIELD(firstPlayerGameInformation))(FIELD(secondPlayerGameInformation))(
        FIELD(buttonContainer))(FIELD(btnReplay))(FIELD(btnUnlockAndReplay))(FIELD(txtNumAdsRemain))(FIELD(turnedHalf))(
        FIELD(animTime));
    fields.Command("OnClickBtnReplay", &TwoBopsterGameResult::OnClickBtnReplay)
        .Command("OnClickBtnUnlockAndReplay", &TwoBopsterGameResult::OnClickBtnUnlockAndReplay)
        .Command("OnClickBtnHome", &TwoBopsterGameResult::OnClickBtnHome);
}

void TwoBopsterGameResult::Start() {
    for (auto& half : turnedHalf) half->angle = Input::IsAtKeyboard() ? 0 : 180;
    OfferWaysOn();
    // Without a stored match the show runs on a default BopsterMatchResult instead of reading
    // through a null pointer.
    auto match = DataTransaction::Instance()->twoBopsterGamePlay;
    StartRoutine(ShowRoutine(match ? *match : BopsterMatchResult()));
}

// ---- showing the result
static void Write(const BopsterPlayerState& player, Text& score, Text& counts) {
    score.text = TextUtility::FormatThousands(player.points);
    // The lines below are appended, so text left from the scene must go first. An empty text also
    // tells the loop that no line break is due yet.
    counts.text.clear();

    struct {
        const char *label, *colour;
        int count;
    } lines[] = {{"Perfect", "moon", player.perfectCount},
                 {"Good", "teal", player.goodCount},
                 {"Cool", "violet", player.coolCount},
                 {"Bad", "coral", player.badCount},
                 {"Miss", "coral", player.missCount}};

    for (auto& [label, colour, count] : lines)
        counts.text += Join(counts.text.empty() ? "" : "\n", "<color=", colour, ">", Translated(label), ":</color> ", count);
}

// Near means more than three quarters of the winner's points: against 1000, a loser with 751 is
// near and one with 750 isn't.
static std::string KindWord(const PlayScore& loser, const PlayScore& winner) {
    bool isNear = loser.points > winner.points * 0.75;
    return isNear ? Translated("Nearly there!") : Translated("Everybody misses a beat at first. Come back any time.");
}

// The match is taken by value, since the routine goes on after Start has returned; winner refers
// to this copy.
Routine TwoBopsterGameResult::ShowRoutine(BopsterMatchResult match) {
    TwoPlayerResult result = match.Result();
    bool isDraw = result == TwoPlayerResult::Draw;
    auto show = [](const Ref<SceneObject>& part) {
        part->SetActive(true);
        SoundEffects::Play("clickText");
    };
    // After a draw this is the first player, but then neither the tag nor the comfort is used.
    const BopsterPlayerState& winner = result == TwoPlayerResult::SecondPlayerWin ? match.SecondPlayer : match.FirstPlayer;
    gameResult->text = gameResult2->text = isDraw ? Translated("DRAW") : Join(Translated("WIN"), ": ", winner.Tag);
    // Each test excludes only the other player's win, so a draw passes both and shows the text in
    // both halves.
    if (result != TwoPlayerResult::SecondPlayerWin) show(gameResult->object);
    if (result != TwoPlayerResult::FirstPlayerWin) show(gameResult2->object);
    if (!isDraw) {
        // True if the first player lost, as the comfort goes to the loser: comforts[0] is for the
        // first player, comforts[1] for the second.
        bool isFirst = result == TwoPlayerResult::SecondPlayerWin;
        const Ref<Text>& comfort = comforts.at(isFirst ? 0 : 1);
        comfort->text = KindWord(isFirst ? match.FirstPlayer : match.SecondPlayer, winner);
        comfort->object->SetActive(true);
    }
    co_yield Pause(animTime);
    Write(match.FirstPlayer, *firstPlayerScore, *firstPlayerGameInformation);
    show(firstPlayerContainer);
    co_yield Pause(animTime);
    Write(match.SecondPlayer, *secondPlayerScore, *secondPlayerGameInformation);
    show(secondPlayerContainer);
    co_yield Pause(animTime);
    show(buttonContainer);
}

// ---- buttons
static GameResultSceneController& TheScene() { return *GameResultSceneController::ins; }

// Exactly one of the two replay buttons is shown. Without a current song there is nothing to
// unlock, so the plain one appears.
void TwoBopsterGameResult::OfferWaysOn() {
    SongRef song = LevelController::ins->GetCurrentSong();
    bool isOpen = !song || song->IsUnlocked(GameMode::TwoBopster);
    SetShown(btnReplay, isOpen);
    SetShown(btnUnlockAndReplay, !isOpen);
    // A locked song asks for at least one ad, so a count of 0 still reads "x1".
    if (!isOpen) txtNumAdsRemain->text = Join("x", std::max(1, SongCellInfo::Of(song, GameMode::TwoBopster).adsLeft));
}

void TwoBopsterGameResult::OnClickBtnReplay() { TheScene().ReplayLevel(); }

void TwoBopsterGameResult::OnClickBtnUnlockAndReplay() {
    TheScene().WatchAdFor(LevelController::ins->GetCurrentSong(), &GameResultSceneController::ReplayLevel);
}

void TwoBopsterGameResult::OnClickBtnHome() { TheScene().OnBtnHomeClick(); }
