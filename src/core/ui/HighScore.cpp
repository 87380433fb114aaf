/*
 * RefreshInfo reads the stored score for a mode and key, hides the object if it is below 1, and
 * otherwise writes the text. It remembers the mode and key, so that a change of language can write
 * the text again.
 */
#include "core/ui/HighScore.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/text/TextTranslator.h"
#include "core/util/TextUtility.h"
#include "engine/draw/Text.h"

COMPONENT(HighScore, TextTranslatorUI);

void HighScore::Describe(Fields& fields) {
    TextTranslatorUI::Describe(fields);
    fields(FIELD(gameMode))(FIELD(hasPrefix));
}

void HighScore::Wake() {
    textUI = object->GetBelow<Text>(true);
    TakeFont(); // RefreshInfo makes the text
}

void HighScore::OnUpdateTextLandguage() {
    TextTranslatorUI::OnUpdateTextLandguage();
    RefreshInfo(gameMode, id);
}

void HighScore::RefreshInfo(GameMode mode, const std::string& key) {
    int score = PlayerDataKeys::GetHighScore(mode, key);
    object->SetActive(score >= 1);
    if (score < 1) return;
    gameMode = mode;
    id = key;
    // RefreshInfo may run before Wake, so the text is looked up here too.
    if (!textUI) textUI = object->GetBelow<Text>(true);
    std::string number = TextUtility::FormatThousands(score);
    textUI->text = hasPrefix ? Join(TextTranslator::Instance()->GetCurrentLanguageText("text_3000", "HighScore"),
                                    TranslatedIfKnown(": "), number)
                             : number;
}
