/*
 * Checks how a text is laid out before anything is drawn: where its lines break, in which order
 * Hebrew and Arabic letters stand, and which letters a tag colours. Read turns a text into letters
 * with their widths and colours, and Break then divides them into lines no wider than a limit and
 * gives them their places. The tests look at the flow's letters and lines directly, measured with
 * the bold font.
 */
#include "engine/draw/TextFlow.h"
#include "engine/Utf8.h"
#include "engine/draw/Font.h"
#include "engine/draw/FontsTest.h"

using TextFlowTest = FontsTest;

// The lines into which a text breaks where this much fits into one.
static std::string Broken(std::string_view text, std::string_view room) {
    TextFlow flow;
    flow.Read(room, Font::Get("bold"), false);
    // The limit is the right edge of the last letter of room, so room must not be empty. Giving it
    // as a text keeps the cases independent of the font's exact widths.
    float limit = flow.letters.back().x + flow.letters.back().width;
    flow.Read(text, Font::Get("bold"), false);
    flow.Break(limit);
    std::string lines;
    for (auto& line : flow.lines) {
        // Lines count characters, while the text is cut by bytes. The two agree here because these
        // texts contain no tags, which would have no letters of their own.
        std::size_t first = Utf8::ByteOf(text, line.first), end = Utf8::ByteOf(text, line.end);
        lines += (lines.empty() ? "" : "|") + std::string(text.substr(first, end - first));
    }
    return lines;
}

TEST_F(TextFlowTest, LinesBreakWhereTheirLanguageAllowsIt) {
    struct Case {
        const char *text, *room, *lines;
    };

    // A word is cut only if it is too long for a line of its own, as wonderland is. Where a full
    // stop doesn't fit, the character before it goes down with it: 遊ぼう would fit, but the line
    // ends after 遊ぼ, and う。 begins the next.
    for (const Case& c :
         std::initializer_list<Case>{{"one two three", "one two", "one two |three"},
                                     {"one two three", "one two three", "one two three"},
                                     {"one\n\ntwo\n", "one two", "one||two|"},
                                     {"one  two", "two", "one  |two"}, // spaces hang over the edge
                                     {"a wonderland", "wonder", "a |wonder|land"},
                                     {"", "x", ""},
                                     {"Prêt ? Oui", "Prêt ?", "Prêt ? |Oui"},
                                     {"où est-ce ?", "où est-ce ", "où |est-ce ?"}, // no line begins with a question mark
                                     {"今すぐ遊ぼう", "今すぐ遊", "今すぐ遊|ぼう"},
                                     {"遊ぼう。今すぐ", "遊ぼう", "遊ぼ|う。今|すぐ"},    // nor with a full stop
                                     {"今「遊ぼう」", "今「", "今|「遊|ぼ|う」"},         // none ends with an opening bracket
                                     {"今すぐ遊ぼう。", "今すぐ遊ぼ", "今すぐ遊|ぼう。"}, // no character stands alone at the end
                                     {"새로운 곡이 추가", "새로운 곡이 추", "새로운 곡이 |추가"}}) // Korean words stay whole
        EXPECT_EQ(Broken(c.text, c.room), c.lines);
}

TEST_F(TextFlowTest, HebrewAndArabicRunFromTheRight) {
    struct Case {
        const char* text;
        std::u32string_view drawn; // the characters as they are drawn, from the left
        // This decides the direction of a mixed text. With Latin letters in it, the game's own
        // text runs from the left even if it begins in Hebrew, while a player's text follows its
        // first letter. So the exclamation mark of the same words stands at the right in one case
        // and at the left in the other.
        bool isOurs = true;
    };

    for (const Case& c : std::initializer_list<Case>{{"Mina 2", U"Mina 2"},
                                                     {"שלום", U"םולש"},
                                                     {"Ada שלום 12!", U"Ada 12 םולש!"},
                                                     {"AVA שלום To", U"AVA םולש To"},
                                                     {"שלום Ada 12!", U"םולש Ada 12!"},
                                                     // A player has written this text, not the game.
                                                     {"שלום Ada 12!", U"!Ada 12 םולש", false},
                                                     {"Ada שלום!", U"Ada םולש!", false},
                                                     {"“שלום” für 5 ❤️!", U"“םולש” für 5 ❤!"},
                                                     {"שלום 5!", U"!5 םולש"},
                                                     {"5 ❤️!", U"5 ❤!"},
                                                     {"שיר <color=#ff0000>של</color>", U"לש ריש"},
                                                     {"سلام", U"\uFEE1\uFEFC\uFEB3"}}) {
        TextFlow flow;
        flow.Read(c.text, Font::Get("bold"), c.isOurs);
        // Without a limit the text stays in one line, so the places alone tell the order.
        flow.Break(TextFlow::ENDLESS);
        std::map<float, char32_t> letters; // the letters by their places
        float end = 0;
        for (auto& letter : flow.letters) {
            // The map sorts the letters from left to right. Those without width are left out, as
            // they show nothing and could take another letter's place: the mark behind the heart,
            // or one of the four characters of سلام, which is drawn as three because two of them
            // join.
            if (letter.width > 0) letters[letter.place] = letter.character;
            end = std::max(end, letter.place + letter.width);
        }
        EXPECT_NEAR(end, flow.Widest(), 1e-5f) << c.text;
        std::u32string drawn;
        for (auto& [place, character] : letters) drawn += character;
        EXPECT_TRUE(drawn == c.drawn) << c.text;
    }
    // The room holds the first word and one letter of the second, so the second word moves down
    // whole. The lines are compared in the order of reading, not of drawing.
    EXPECT_EQ(Broken("שלום לך", "שלום ל"), "שלום |לך") << "the text goes on in the next line";
    EXPECT_EQ(Broken("سلام سلام", "سلام سل"), "سلام |سلام");
}

TEST_F(TextFlowTest, TagsColourWhatIsBetweenThem) {
    struct Case {
        const char *text, *shown, *colours; // a colour by its red part in hexadecimal: f, 8, or . without one
    };

    // An inner tag gives way to the outer colour when it closes, and one that is never closed
    // holds to the end. Whatever isn't a complete tag stays in the text letter by letter, so
    // "<color=#ff00>a" shows all its 14 characters.
    for (const Case& c : std::initializer_list<Case>{{"a<color=#ff0000>b</color>c", "abc", ".f."},
                                                     {"<color=#ff0000>a<color=#800000>b</color>c</color>d", "abcd", "f8f."},
                                                     {"<color=#ff0000>ab", "ab", "ff"},
                                                     {"a</color>", "a</color>", "........."},
                                                     {"<color=#ff00>a", "<color=#ff00>a", ".............."},
                                                     {"<color=nope>a", "<color=nope>a", "............."},
                                                     {"<color=#ff0000", "<color=#ff0000", ".............."},
                                                     {"1 < 2 <3", "1 < 2 <3", "........"}}) {
        TextFlow flow;
        flow.Read(c.text, Font::Get("bold"), true);
        std::string shown, colours;
        for (auto& letter : flow.letters) {
            shown += char(letter.character);
            // ff is 1 and 80 is about 0.5, so 0.6 tells them apart.
            colours += !letter.hasColour ? '.' : letter.colour.r > 0.6f ? 'f' : '8';
        }
        EXPECT_EQ(shown, c.shown);
        EXPECT_EQ(colours, c.colours) << c.text;
    }
}
