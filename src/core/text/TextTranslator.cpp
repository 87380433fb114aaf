/*
 * Looks up texts in one map that holds each entry twice, by its id and by its English text. The
 * game's own file fills the map when the instance is created, and AddTexts adds entries from
 * downloaded files. Lookups go through FindEntry; if they find nothing, the caller gets its
 * English text back or an empty one.
 */
#include "core/text/TextTranslator.h"
#include "core/GameLog.h"
#include "core/config/GameConfig.h"
#include "core/text/DownloadedTexts.h"
#include "core/text/Language.h"
#include "engine/PerRun.h"
#include "engine/Resources.h"

COMPONENT(TextTranslator, Component);

static const std::string FILE_NAME = "TextTranslator.json";

void TextTranslator::OnInstanceCreated() {
    Language::ChooseFont();
    if (!Resources::Exists(FILE_NAME)) return;
    document = Document::Read(FILE_NAME);
    document.Root().Each([this](const std::string& key, Value texts) {
        translations[key] = texts;
        // If several entries share an English text, the first one keeps it, while an id that is
        // read again replaces the entry before.
        translations.try_emplace(texts["en"].Text(), texts);
    });
}

void AddTexts(const std::string& file) {
    static std::vector<Document> added = PerRun(added); // translations point into these for the whole run
    if (!Resources::Exists(file)) return;
    auto& known = TextTranslator::Instance()->translations;
    added.push_back(Document::Read(file));
    added.back().Root().Each([&known](const std::string& key, Value texts) {
        // Keeps what is there, so a later download can't replace the texts of an earlier one
        // either.
        known.try_emplace(key, texts);
        known.try_emplace(texts["en"].Text(), texts);
    });
}

Value TextTranslator::FindEntry(const std::string& key) const {
    auto found = translations.find(key);
    // An unknown key gives an empty Value, from which callers read an empty text for whatever
    // language they ask.
    return found == translations.end() ? Value() : found->second;
}

std::string TextTranslator::GetCurrentLanguageTextByContentDefault(const std::string& english) {
    if (GameConfig::SETTING_LANGUAGE_ENABLE < 1 || english.empty()) return english;
    Value entry = FindEntry(english);
    const std::string& language = Language::CurrentCode();
    std::string text = entry[language.c_str()].Text();
    if (!text.empty()) return text;
    // Reached both without an entry and with one that lacks this language. The hook hears of both
    // cases alike; the log tells them apart.
    if (onUnknownText) onUnknownText(english);
    if (!entry)
        GameLog::LogError("Không có data ngôn ngữ của content = ", english);
    else
        GameLog::LogError("Không có data cho ngôn ngữ ", language, " của content = ", english);
    return english;
}

std::string TextTranslator::GetCurrentLanguageText(const std::string&, const std::string& english) {
    return GetCurrentLanguageTextByContentDefault(english);
}

std::string TextTranslator::GetText(const std::string& key, const std::string& language) const {
    return FindEntry(key)[language.c_str()].Text();
}

std::string TextTranslator::GetFontByCurrentLanguage(const std::string& font) const { return font.empty() ? fallbackFont : font; }

std::string Translated(const std::string& english) {
    return TextTranslator::Instance()->GetCurrentLanguageTextByContentDefault(english);
}

std::string TranslatedIfKnown(const std::string& text) {
    if (GameConfig::SETTING_LANGUAGE_ENABLE < 1) return text;
    // Uses GetText, so that onUnknownText isn't called for a name that has no translation.
    std::string translated = TextTranslator::Instance()->GetText(text, Language::CurrentCode());
    return translated.empty() ? text : translated;
}
