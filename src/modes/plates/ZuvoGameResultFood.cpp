/*
 * Shows the end of a series at the table as a timed sequence. ShowResultRoutine reads the totals,
 * waits for PileUp to stack the plates, lets the guest react and then has Write add the two lines
 * of text one after the other. isHurried silences the plates, and isResultShown is set once all is
 * written.
 */
#include "modes/plates/ZuvoGameResultFood.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/text/TextTranslator.h"
#include "core/util/SoundEffects.h"
#include "core/util/TextUtility.h"
#include "engine/Tween.h"
#include "engine/draw/Text.h"
#include "match/DataTransaction.h"
#include "menus/result/ResultLine.h"
#include "songs/SongSeries.h"
#include "stage/cast/Character.h"

COMPONENT(ZuvoGameResultFood, ZuvoGameResult);

void ZuvoGameResultFood::Describe(Fields& fields) { fields(FIELD(plate))(FIELD(guest)); }

void ZuvoGameResultFood::SetupResult() {
    // Of the buttons in this group only home and replay stay.
    for (auto& button : btnReplayFirst->Parent()->Children())
        button->SetActive(button.get() == btnHome || button.get() == btnReplayFirst);
}

Routine ZuvoGameResultFood::PileUp(int plates) {
    constexpr int MOST = 21; // plates that fit on the screen
    constexpr float HEIGHT = 0.17f;
    // A larger count stops at 21 plates, while the text still gives the full number.
    for (int i = 0; i < std::min(plates, MOST); i++) {
        SceneObject* next = plate->Clone(plate->Parent());
        // Plates lean left and right by turns: the first three lie at -0.03, 0.03 and -0.03, at
        // heights 0, 0.17 and 0.34 above the template.
        next->at = plate->at + Vec{i % 2 ? 0.03f : -0.03f, i * HEIGHT};
        float rest = next->at.y;
        next->at.y += 2;
        MoveY(next, rest, 0.2f).With(Ease::IN_QUAD);
        if (!isHurried) SoundEffects::Play("clickText");
        co_yield Pause(0.12f);
    }
}

Routine ZuvoGameResultFood::Write(std::string line) {
    SoundEffects::Play("confirmMenu");
    txtResult->label->text += line;
    co_yield Pause(1);
}

Routine ZuvoGameResultFood::ShowResultRoutine() {
    int eaten = DataTransaction::Instance()->totalDisk, score = SongSeries::ins->currentScore;
    int mostEaten = PlayerDataKeys::GetHighScore(GameMode::Food, "disk");
    // The stored record may be lower than this score, so the larger one is shown as the best.
    int bestScore = std::max(score, PlayerDataKeys::GetHighScore(GameMode::Food, "mode-story"));
    gameResultText->text = Translated(eaten > 0 ? "What a feast!" : "Still hungry!");
    co_await PileUp(eaten);
    guest->PlayAnimationByName(eaten > 0 ? "Hey" : "Lose");
    if (eaten > 0) SetShown(groupWin, true);
    panel->SetActive(true);
    SetShown(gNewHighScore, DataTransaction::Instance()->isMostDisks);
    txtResult->label->text.clear();
    txtResult->object->SetActive(true);
    co_yield Pause(0.5f);
    co_await Write(TextUtility::FillIn(Translated("\nDisk:{0} - <color=#FBEF73>Best : {1}</color>"),
                                       {Join(eaten), TextUtility::FormatThousands(std::max(eaten, mostEaten))}));
    co_await Write(TextUtility::FillIn(Translated("\nScore:{0} - <color=#FBEF73>High score: {1}</color>"),
                                       {TextUtility::FormatThousands(score), TextUtility::FormatThousands(bestScore)}));
    isResultShown = true;
}
