/*
 * Writes the points and score factors of two players into the bar's texts and gives the crown to
 * the leader. Points come anew after hits, the factors once the notes are balanced.
 */
#include "modes/twoplayers/TwoBopsterHealthBar.h"
#include "core/text/TextTranslator.h"
#include "core/util/TextUtility.h"
#include "engine/draw/Text.h"

COMPONENT(TwoBopsterHealthBar, HealthBar);

void TwoBopsterHealthBar::Describe(Fields& fields) {
    HealthBar::Describe(fields);
    fields(FIELD(txtPlayerHealth))(FIELD(txtOpponentHealth))(FIELD(txtPlayerScoreRatio))(FIELD(txtOpponentScoreRatio))(
        FIELD(playerCrown))(FIELD(opponentCrown));
}

void TwoBopsterHealthBar::ShowPoints(int first, int second) {
    txtPlayerHealth->text = TextUtility::FormatThousands(first);
    txtOpponentHealth->text = TextUtility::FormatThousands(second);
    // Both comparisons are strict, so equal points, such as 0 to 0 at the start, leave both
    // without a crown.
    playerCrown->SetActive(first > second);
    opponentCrown->SetActive(second > first);
}

void TwoBopsterHealthBar::UpdateScoreRatioText(double first, double second) {
    std::string format = Translated("Score x{0}");
    txtPlayerScoreRatio->text = TextUtility::FillIn(format, {TextUtility::FormatDecimal(first)});
    txtOpponentScoreRatio->text = TextUtility::FillIn(format, {TextUtility::FormatDecimal(second)});
}
