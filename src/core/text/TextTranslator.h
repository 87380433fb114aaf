#pragma once
#include "core/Singleton.h"
#include "engine/Document.h"
#include <functional>
#include <map>

// Translates texts for the player. Code and content write them in English. The translations lie in the content as
// "TextTranslator.json", by the English text, or by an id. An entry's own English wording is what English players read; it may
// improve on the text that the code asks for.
class TextTranslator : public Singleton<TextTranslator> {
public:
    // By English text, and by id: an object with a text for each language code.
    std::map<std::string, Value, std::less<>> translations;
    inline static std::function<void(const std::string& english)> onUnknownText; // lets tests find texts without a translation

    std::string GetCurrentLanguageTextByContentDefault(const std::string& english);
    // The English text finds the translation; the id isn't used.
    std::string GetCurrentLanguageText(const std::string& id, const std::string& english);
    std::string GetText(const std::string& key, const std::string& language) const; // empty if there is no translation

    // The label's own font, or a default if it has none. All our fonts have the characters of every language.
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

// For texts that may have no translation, such as names, and what is said in downloaded songs. Those stay as they are.
std::string TranslatedIfKnown(const std::string& text);
