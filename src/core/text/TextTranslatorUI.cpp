/*
 * Remembers a label's English text and font when it wakes, and derives from them what the label
 * shows at each update.
 */
#include "core/text/TextTranslatorUI.h"
#include "core/config/GameConfig.h"
#include "core/text/TextTranslator.h"
#include "engine/draw/Text.h"

COMPONENT(TextTranslatorUI, Component);

void TextTranslatorUI::Describe(Fields& fields) { fields(FIELD(textUI)); }

void TextTranslatorUI::TakeFont() {
    if (!textUI) textUI = Get<Text>();
    originFont = textUI->font;
    isInitialised = true;
}

void TextTranslatorUI::Wake() {
    TakeFont();
    originText = textUI->text;
}

void TextTranslatorUI::OnUpdateTextLandguage() {
    // Until TakeFont has run, there is neither a label nor a font to work with.
    if (!isInitialised || GameConfig::SETTING_LANGUAGE_ENABLE <= 0) return;
    // Starts from the English text, not from the shown one, which may already be a translation.
    if (!originText.empty()) textUI->text = Translated(originText);
    textUI->font = TextTranslator::Instance()->GetFontByCurrentLanguage(originFont);
    textUI->shadow = textUI->shadow * 0.5f; // with each call, the shadow gets shorter
}
