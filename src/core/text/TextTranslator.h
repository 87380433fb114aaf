#pragma once
#include "core/Singleton.h"
#include "engine/Document.h"
#include <functional>
#include <map>

// Every text that the player sees is written in English in code and content, and shown through here in the player's language. The
// texts lie in the content as "TextTranslator.json": by the wording in which they are asked for, or by an id, and then also by
// the English one. What the player reads in English stands there as well, and may be put better.
class TextTranslator : public Singleton<TextTranslator> {
public:
    std::map<std::string, Value, std::less<>> translations;                      // each an object of texts by language
    inline static std::function<void(const std::string& english)> onUnknownText; // tests want to hear of it

    std::string GetCurrentLanguageTextByContentDefault(const std::string& english);
    std::string GetCurrentLanguageText(const std::string& id, const std::string& english); // the id only says which text is meant
    std::string GetText(const std::string& key, const std::string& language) const;        // empty where there is none

    // Each of our fonts has the characters of every language, so a label keeps its own, and with it its weight.
    std::string GetFontByCurrentLanguage(const std::string& font) const;

protected:
    void OnInstanceCreated() override;

private:
    Value FindEntry(const std::string& key) const;
    std::string fallbackFont = "bold";
    Document document;
};

// The text in the player's language; the English one where it isn't translated.
std::string Translated(const std::string& english);

// For what may not be among our texts, as names and what is said in songs from elsewhere: then it stays as it is.
std::string TranslatedIfKnown(const std::string& text);
