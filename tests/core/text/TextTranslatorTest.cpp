/*
 * Checks how texts are translated, and then the game's own text file. The first group writes a
 * small file with gaps and looks texts up through Translated, by id, and through a label. The
 * second reads the real file: it must have each language with the same marks, and must know what
 * code and content show. For that, texts are gathered from calls in the sources, from the play
 * modes and from templates into one map, which is compared at the end.
 */
#include "core/text/TextTranslator.h"
#include "core/PlayMode.h"
#include "core/config/GameConfig.h"
#include "core/text/Language.h"
#include "core/text/TextTranslatorUI.h"
#include "engine/EngineTest.h"
#include "engine/TemplateSource.h"
#include "engine/data/Settings.h"
#include "engine/draw/Text.h"
#include <algorithm>
#include <array>
#include <fstream>
#include <map>
#include <regex>
#include <set>

class TextTranslatorTest : public EngineTest {
protected:
    TextTranslatorTest() {
        // The gaps matter: "vi" is empty for Hello, Bye has no "en", and text_7 is an id whose
        // English is "Failed".
        Write("TextTranslator.json", R"({"Hello": {"en": "Hello", "fr": "Salut", "vi": ""}, "Bye": {"fr": "Au revoir"},
            "text_7": {"en": "Failed", "fr": "Échec"}})");
        Language::SetCurrent(FRENCH);
    }

    ~TextTranslatorTest() override { Settings::DeleteAll(); }

    static constexpr int FRENCH = 3, VIETNAMESE = 9;
};

TEST_F(TextTranslatorTest, ShowsEnglishWhereATextIsMissing) {
    // A text is found by its key or by its English, as "Failed" under text_7. An empty translation
    // gives the English, and an unknown text comes back as it is.
    struct {
        int language;
        const char *english, *shown;
    } const cases[] = {
        {FRENCH, "Hello", "Salut"},     {FRENCH, "Failed", "Échec"},      {FRENCH, "No such", "No such"},   {FRENCH, "", ""},
        {VIETNAMESE, "Hello", "Hello"}, {VIETNAMESE, "Failed", "Failed"}, {Language::ENGLISH, "Bye", "Bye"}};

    for (auto& c : cases) {
        Language::SetCurrent(c.language);
        EXPECT_EQ(Translated(c.english), c.shown) << c.language;
    }
    Language::SetCurrent(FRENCH);
    GameConfig::SETTING_LANGUAGE_ENABLE = 0;
    EXPECT_EQ(Translated("Hello"), "Hello");
    EXPECT_EQ(errors, "") << "players needn't hear of missing texts";
}

TEST_F(TextTranslatorTest, LooksUpIdsInAnyLanguage) {
    // By id there is no way back to English: a missing language or id gives an empty text.
    TextTranslator& texts = *TextTranslator::Instance();
    EXPECT_EQ(texts.GetText("text_7", "fr"), "Échec");
    EXPECT_EQ(texts.GetText("text_7", "vi"), "");
    EXPECT_EQ(texts.GetText("text_8", "fr"), "");
}

TEST_F(TextTranslatorTest, WithoutAFileAllIsEnglish) {
    std::filesystem::remove(folder / "TextTranslator.json");
    EXPECT_EQ(Translated("Hello"), "Hello");
}

TEST_F(TextTranslatorTest, AStoredLanguageThatIsNoneIsEnglish) {
    for (int stored : {-1, 11, 1 << 30}) {
        Language::SetCurrent(stored);
        EXPECT_EQ(Language::Current(), Language::ENGLISH);
        EXPECT_EQ(Language::CurrentCode(), "en");
    }
    Language::SetCurrent(10);
    EXPECT_EQ(Language::CurrentCode(), "zh-CN");
}

TEST_F(TextTranslatorTest, LabelsFollowTheLanguage) {
    SceneObject* o = Spawn(R"({"name": "s", "children": [
        {"name": "Fixed", "Text": {"text": "Hello", "font": "regular", "shadow": [0, -8]}, "TextTranslatorUI": {}}]})");
    Text* fixed = o->Find("Fixed")->Get<Text>();
    Step();
    EXPECT_EQ(fixed->text, "Salut");
    EXPECT_EQ(fixed->font, "regular");

    // By now the label shows "Salut", which is neither a key nor an English text of the file, so
    // the component has to work from the original.
    Language::SetCurrent(Language::ENGLISH);
    fixed->Get<TextTranslatorUI>()->OnUpdateTextLandguage();
    EXPECT_EQ(fixed->text, "Hello");
    EXPECT_EQ(fixed->font, "regular");
    // Two updates have run, the first at Step(), so -8 became -4 and then -2.
    EXPECT_EQ(fixed->shadow, (Vec{0, -2})); // half of it each time
}

// ---- the game's own texts
static Document Parse(const std::string& json) {
    std::string error;
    return Document::Parse(json, error);
}

static std::string TextOf(const std::filesystem::path& file) {
    std::ifstream stream(file);
    return {std::istreambuf_iterator<char>(stream), {}};
}

static Document GameTexts() { return Parse(TextOf(SOURCE_FOLDER "/../assets/core/TextTranslator.json")); }

// What stands in {} and <> has to be in every language: values are put in there, and colours begin and end.
static std::multiset<std::string> Marks(const std::string& text) {
    // A multiset lets a language reorder marks but not lose or double one: "<b>{0}</b>" gives
    // "<b>", "{0}" and "</b>".
    std::multiset<std::string> marks;
    for (std::size_t start = 0; (start = text.find_first_of("{<", start)) != text.npos;) {
        std::size_t end = text.find_first_of("}>", start);
        marks.insert(text.substr(start, end + 1 - start));
        // Without a closing sign end is npos, and the next search from there ends the loop.
        start = end;
    }
    return marks;
}

TEST(GameTexts, AreThereInEveryLanguage) {
    Document document = GameTexts();
    ASSERT_GT(document.Root().Size(), 0u);
    document.Root().Each([](const std::string& key, Value texts) {
        std::string english = texts["en"].Text();
        if (!key.starts_with("text_")) EXPECT_EQ(Marks(english), Marks(key));
        EXPECT_EQ(texts.Size(), GameConfig::LANGUAGES_CODE.size()) << key;
        for (auto& language : GameConfig::LANGUAGES_CODE) {
            std::string text = texts[language.c_str()].Text();
            EXPECT_NE(text, "") << key << " in " << language;
            EXPECT_EQ(Marks(text), Marks(english)) << key << " in " << language;
        }
    });
}

using ShownTexts = std::map<std::string, std::string>; // texts, each with the place that shows it

// Texts of content that are shown in the player's language: those of labels, and of lists of things.
static void FindTexts(Value any, const std::string& place, ShownTexts& texts) {
    // An object with the member on the left shows the texts named on the right: one with "filters"
    // shows its title and content. The second place of "skillName" is null, which is why name is
    // tested before it is used.
    static constexpr std::pair<const char*, std::array<const char*, 2>> OF_THINGS[] = {
        {"Name", {"Name", "line"}},
        {"filters", {"title", "content"}},
        {"eventWeeksData", {"eventName", "eventDescription"}},
        {"skillName", {"skillName"}},
        {"gameDifficultMode", {"weekName"}}};
    if (any["TextTranslatorUI"].IsObject()) texts[any["Text"]["text"].Text()] = place;
    for (auto& [sign, shown] : OF_THINGS)
        for (const char* name : shown)
            if (any[sign] && name) texts[any[name].Text()] = place;
    any.Each([&](const std::string&, Value member) { FindTexts(member, place, texts); });
    for (std::size_t i = 0; i < any.Size(); i++) FindTexts(any[i], place, texts);
}

TEST(GameTexts, CoverWhatCodeAndContentShow) {
    // Matches calls with a plain string literal; a variable or a joined text isn't seen. The
    // literal is caught with its quotes and escapes, so that Parse can read it as JSON and undo
    // them.
    static const std::regex CALL(R"re(\bTranslated\(("([^"\\]|\\.)*")\))re");
    std::set<std::string> known;
    ShownTexts shown;
    Document document = GameTexts();
    // Content may hold a text's key or its English, and both can be looked up.
    document.Root().Each([&](const std::string& key, Value texts) { known.insert({key, texts["en"].Text()}); });
    for (auto& entry : std::filesystem::recursive_directory_iterator(SOURCE_FOLDER)) {
        if (entry.path().extension() != ".cpp") continue;
        std::string text = TextOf(entry.path());
        for (std::sregex_iterator call(text.begin(), text.end(), CALL), end; call != end; ++call)
            shown[Parse((*call)[1]).Root().Text()] = entry.path().filename();
    }
    for (auto& mode : PlayMode::All()) {
        std::string label = mode.label ? mode.label : "", description = mode.description ? mode.description : "";
        // The description may be part of a longer text.
        auto isAbout = [&](const std::string& text) { return text.find(description) != text.npos; };
        shown[label] = "PlayMode.cpp";
        if (std::ranges::none_of(known, isAbout)) shown[description] = "PlayMode.cpp";
    }
    Resources::Open(CONTENT_FOLDER);
    for (auto& entry : std::filesystem::recursive_directory_iterator(CONTENT_FOLDER)) {
        std::string path = std::filesystem::relative(entry.path(), CONTENT_FOLDER);
        if (path.ends_with(".json")) FindTexts(TemplateSource::Get(path.substr(0, path.size() - 5)).Root(), path, shown);
    }
    // A mode without a label or description gives an empty text, which needs no entry.
    for (auto& [text, place] : shown)
        EXPECT_TRUE(text.empty() || known.contains(text))
            << place << " shows \"" << text << "\", which assets/core/TextTranslator.json doesn't have";
}
