/*
 * Checks what a language changes besides the words: the shapes of shared Chinese characters and
 * the marks in numbers. Choose turns a code into its place in GameConfig::LANGUAGES_CODE, and Font
 * and TextUtility then follow the language set there.
 */
#include "core/text/Language.h"
#include "core/config/GameConfig.h"
#include "core/util/TextUtility.h"
#include "engine/data/Settings.h"
#include "engine/draw/Font.h"
#include "engine/draw/FontsTest.h"
#include <algorithm>
#include <set>

class LanguageTest : public FontsTest {
protected:
    // The language and the font outlive the test. ChooseFont has to come second, when the stored
    // language is gone, to go back to the default one.
    ~LanguageTest() override {
        Settings::DeleteAll();
        Language::ChooseFont();
    }

    static void Choose(std::string_view code) {
        auto& codes = GameConfig::LANGUAGES_CODE;
        Language::SetCurrent(int(std::ranges::find(codes, code) - codes.begin()));
    }
};

TEST_F(LanguageTest, EachLanguageDrawsSharedCharactersInItsOwnWay) {
    auto draw = [] { return Font::Get("bold").Draw(U'直', 128, 0, 0).coverage; };
    std::set<std::vector<std::uint8_t>> shapes;
    for (const char* code : {"ja", "zh-CN"}) {
        Choose(code);
        shapes.insert(draw());
    }
    EXPECT_EQ(shapes.size(), 2u);
    Font::SetLanguage("zh-TW");
    EXPECT_TRUE(shapes.contains(draw())) << "our Chinese texts are written in traditional characters";
}

TEST_F(LanguageTest, EachLanguageWritesNumbersInItsOwnWay) {
    struct {
        const char *code, *large, *small, *padded;
    } const cases[] = {
        {"en", "-1,234,567", "0.9", "2.00"}, {"de", "-1.234.567", "0,9", "2,00"}, {"fr", "-1\u202f234\u202f567", "0,9", "2,00"}};

    for (auto& c : cases) {
        Choose(c.code);
        EXPECT_EQ(TextUtility::FormatThousands(-1234567), c.large);
        EXPECT_EQ(TextUtility::FormatDecimal(0.9f), c.small);
        EXPECT_EQ(TextUtility::FormatDecimal(2, 2), c.padded);
    }
    // French groups digits with this narrow space. Had the font no width for it, the groups would
    // run together.
    EXPECT_GT(Font::Get("regular").Width(U'\u202f'), 0.05f);
}
