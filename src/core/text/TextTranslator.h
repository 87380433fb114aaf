#pragma once
#include "core/Singleton.h"
#include "engine/Document.h"
#include <functional>
#include <map>

// Translates texts for the player. Code and content write texts in English; the content's file "TextTranslator.json" has their
// translations. English players read the English wording of that file, which may be better than the one in code.
class TextTranslator : public Singleton<TextTranslator> {
public:
    // Objects with a text for each language code, by the English text, and by an id.
    std::map<std::string, Value, std::less<>> translations;
    inline static std::function<void(const std::string& english)> onUnknownText; // lets tests find texts without a translation

    std::string GetCurrentLanguageTextByContentDefault(const std::string& english);
    // Finds the translation by the English text. The id isn't used.
    std::string GetCurrentLanguageText(const std::string& id, const std::string& english);
    std::string GetText(const std::string& key, const std::string& language) const; // empty if there is no translation

    // The given font, or a default if it is empty. All fonts of the game have the characters of every language.
    std::string GetFontByCurrentLanguage(const std::string& font) const;

protected:
    void OnInstanceCreated() override;

private:
    Value FindEntry(const std::string& key) const;
    std::string fallbackFont = "bold";
    Document document;
};

// The text in the player's language, or in English if it isn't translated.
std::string Translated(const std::string& english);

// Like Translated, but without an error in the log if there is no translation: for names, and for words in downloaded songs.
std::string TranslatedIfKnown(const std::string& text);
