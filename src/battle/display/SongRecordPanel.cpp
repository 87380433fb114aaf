/*
 * Fills the result panel from the data of the last play and reveals it after the closing show.
 * Start sets the texts, stars and counts at once, then the routine Show waits for the finale
 * before it darkens the stage, opens the box and runs the score up. Both buttons go through the
 * battle's flow.
 */
#include "battle/display/SongRecordPanel.h"
#include "battle/GameController.h"
#include "battle/display/SongFinale.h"
#include "core/text/TextTranslator.h"
#include "core/ui/NumberRunning.h"
#include "engine/Scenes.h"
#include "engine/Tween.h"
#include "engine/draw/Text.h"
#include "engine/ui/Image.h"

COMPONENT(SongRecordPanel, Component);

void SongRecordPanel::Describe(Fields& fields) {
    fields(FIELD(shade))(FIELD(box))(FIELD(title))(FIELD(song))(FIELD(rating))(FIELD(accuracy))(FIELD(fullCombo))(FIELD(coins))(
        FIELD(score))(FIELD(newBest))(FIELD(stars))(FIELD(counts));
    fields.Command("OnBtnAgainClick", &SongRecordPanel::OnBtnAgainClick);
    fields.Command("OnBtnHomeClick", &SongRecordPanel::OnBtnHomeClick);
}

static const char* NameOfRating(RatingLevel rating) {
    // The rating's value is the index, so the names must keep the order of RatingLevel, and a new
    // level needs an entry here.
    static constexpr const char* NAMES[] = {"", "Keep at it", "Good", "Great", "Excellent", "Perfect", "Flawless"};
    return NAMES[int(rating)];
}

void SongRecordPanel::Start() {
    const DataTransaction& last = *DataTransaction::Instance();
    GameController& battle = *GameController::THIS;
    ResultHandOver& handOver = battle.flow.handOver;
    title->text = Translated(last.IsWin() ? "Song cleared" : "Song lost");
    song->text = battle.song->songName;
    rating->text = last.ratingLevel == RatingLevel::None ? "" : Translated(NameOfRating(last.ratingLevel));
    accuracy->text = Join(last.gameAccuracy, "%");
    fullCombo->text = Join(battle.Score().longestCombo);
    SetShown(coins, last.coinBonus > 0);
    coins->text = Join("+", last.coinBonus);
    newBest->SetActive(handOver.isNewBest);
    // A rating with the value 3 lights the stars 0, 1 and 2; a lost song lights none.
    for (std::size_t i = 0; i < stars.size(); i++) stars[i]->SetActive(last.IsWin() && int(last.ratingLevel) > int(i));
    // Same order as the texts in `counts`, which may hold five at most.
    int hits[] = {last.perfectCount, last.goodCount, last.coolCount, last.badCount, last.missCount};
    for (std::size_t i = 0; i < counts.size(); i++) counts[i]->text = Join(hits[i]);
    Run(Show());
}
Routine SongRecordPanel::Show() {
    // Without a finale in the scene, the panel opens without waiting.
    co_yield Until([finale = Ref<SongFinale>(Scenes::Find<SongFinale>())] { return !finale || !finale->IsOn(); });
    Fade(shade, 0.65f, 0.4f);
    box->SetActive(true);
    score->startRun(0, DataTransaction::Instance()->matchRecorder->Score, 0.8f);
}
void SongRecordPanel::OnBtnAgainClick() { GameController::THIS->flow.ReplayLevel(); }
void SongRecordPanel::OnBtnHomeClick() { GameController::THIS->flow.GoToHome(); }
