/*
 * Tables of inputs and expected results for the text helpers: writing numbers and times, reading
 * decimals and enumerations, comparing letters without case or accents, and checking e-mail
 * addresses. The functions are called directly, without an engine or any state between the tests.
 */
#include "core/util/TextUtility.h"
#include "core/GameMode.h"
#include <gtest/gtest.h>

using namespace TextUtility;

TEST(TextUtility, WritesNumbersAndTimes) {
    struct {
        double number;
        // Numbers are rounded before they are grouped, so -999.6 becomes -1,000. The sign takes no
        // part in the grouping, as -100 shows.
        const char* text;
    } numbers[] = {{0, "0"}, {999.4, "999"}, {12345, "12,345"}, {-1234567, "-1,234,567"}, {-999.6, "-1,000"}, {-100, "-100"}};

    for (auto& [number, text] : numbers) EXPECT_EQ(FormatThousands(number), text);

    struct {
        int seconds;
        // 90061 is 86400 + 3600 + 60 + 1, one of each unit. Parts that are zero are left out, and
        // a negative time counts as 0.
        const char *clock, *words;
    } times[] = {{5, "05", "5sec"},
                 {65, "01:05", "1m 5sec"},
                 {3605, "1:05", "1h 5sec"},
                 {3725, "1:02:05", "1h 2m 5sec"},
                 {90061, "1:1:01:01", "1d 1h 1m 1sec"},
                 {-3, "00", "0sec"}};

    for (auto& [seconds, clock, words] : times) {
        EXPECT_EQ(FormatDuration(seconds), clock);
        EXPECT_EQ(FormatDurationText(seconds), words);
    }
    for (auto& [number, text] : {std::pair{1, "1st"}, {2, "2nd"}, {3, "3rd"}, {4, "4th"}, {11, "11th"}, {22, "22th"}})
        EXPECT_EQ(GetOrdinalText(number), text);
    EXPECT_THROW(GetOrdinalText(0), std::exception);
}

TEST(TextUtility, ReadsDecimalsAsAnyLanguageWritesThem) {
    // Either sign may stand before the decimals, whatever the system's language. Both in one text
    // make it no number, and the result is then empty.
    for (const char* text : {"-0.5", "-0,5"}) EXPECT_EQ(ParseDecimal(text), -0.5f) << text;
    for (const char* text : {"", "far", "1,2.3"}) EXPECT_FALSE(ParseDecimal(text)) << text;
}

TEST(TextUtility, ReadsMembersOfEnumerationsInAnyCase) {
    EXPECT_EQ(ParseEnumOrDefault("storymode", GameMode::FreePlay), GameMode::StoryMode);
    // A number is read as the member's value. A name has to match in full: a piece of one, or one
    // with more behind it, gives the default.
    EXPECT_EQ(ParseEnumOrDefault("9", GameMode::FreePlay), GameMode::TwoBopster);
    for (const char* text : {"", "Story", "StoryModes"}) EXPECT_EQ(ParseEnumOrDefault(text, GameMode::Food), GameMode::Food);
}

TEST(TextUtility, SmallLettersAndCapitalsAreTheSame) {
    constexpr const char* PAIRS[][2] = {{"az 09", "AZ 09"},
                                        {"é à ü ñ þ ÷ ß", "É À Ü Ñ Þ ÷ ß"},
                                        {"аяё", "АЯЁ"},
                                        {"đêm mưa ở phố cổ", "ĐÊM MƯA Ở PHỐ CỔ"},
                                        {"\xffz猫", "\xffZ猫"}};
    for (auto& [small, capital] : PAIRS) {
        EXPECT_EQ(TextUtility::UpperCase(small), capital);
        EXPECT_EQ(TextUtility::UpperCase(capital), capital);
        EXPECT_TRUE(TextUtility::IsSameIgnoringCase(small, capital));
        // The letter in front makes the match start later than the first character.
        EXPECT_TRUE(TextUtility::ContainsIgnoringCase(std::string("a") + capital, small));
    }
    // Two different broken bytes must not count as equal, as they would if both were read as the
    // same replacement character.
    EXPECT_FALSE(TextUtility::IsSameIgnoringCase("é", "e") || TextUtility::IsSameIgnoringCase("\xfe", "\xff") ||
                 TextUtility::IsSameIgnoringCase("a", "ab"));
}

TEST(TextUtility, TakesTheAccentsOffVietnameseLettersAlone) {
    EXPECT_EQ(RemoveVietnameseAccents("Đêm Ở phố CŨ, ẩm ướt"), "Dem O pho CU, am uot");
    // Accents are taken off both the text and what is searched for, so either may be written
    // without them.
    EXPECT_TRUE(ContainsIgnoringCase("Phố đêm", "DEM") && ContainsIgnoringCase("Pho dem", "Đêm"))
        << "searches ignore Vietnamese accents";
    // The ú is a Vietnamese letter and loses its accent; ñ, ç and ö are not, and stay.
    EXPECT_EQ(RemoveVietnameseAccents("ñandú Ñ çö 夜 \xff plain"), "ñandu Ñ çö 夜 \xff plain");
}

TEST(TextUtility, KnowsTheFormOfAnEmailAddress) {
    for (const char* good : {"a@b.c", "Fox.And+Co@street-band.example.org", "x_{1}`@1.2"})
        EXPECT_TRUE(IsValidEmail(good)) << good;
    // The domain needs a dot, its parts can't be empty or have a hyphen at either end, and the
    // whole text has to match, so a space or line break at an end is refused.
    for (const char* bad : {"", "fox", "fox@street", "@b.c", "a@", "a..b@c.d", ".a@b.c", "a@b.c.", "a@-b.c", "a@b-.c", "a b@c.d",
                            "a@b@c.d", " a@b.c", "a@b.c\n", "ä@b.c"})
        EXPECT_FALSE(IsValidEmail(bad)) << bad;
    EXPECT_FALSE(IsValidEmail(std::string(1 << 20, 'a'))); // a very long text is read without harm
}
