#include "engine/draw/TextFlow.h"
#include "engine/Palette.h"
#include "engine/Utf8.h"
#include "engine/draw/Font.h"
#include <algorithm>
#include <array>
#include <fribidi.h>
#include <span>
#include <utility>

namespace {
// The colours set by open tags, the innermost last.
struct Tags {
    std::array<Colour, 8> colours;
    std::size_t depth = 0;

    // Length of the tag at the beginning of the text; 0: there is none.
    std::size_t Read(std::string_view text) {
        constexpr std::string_view OPEN = "<color=", CLOSE = "</color>";
        if (text.starts_with(CLOSE) && depth > 0) {
            depth--;
            return CLOSE.size();
        }
        std::size_t end = text.find('>');
        if (!text.starts_with(OPEN) || end == text.npos || depth == colours.size()) return 0;
        if (!Palette::Find(text.substr(OPEN.size(), end - OPEN.size()), colours[depth])) return 0;
        depth++;
        return end + 1;
    }
};

constexpr std::u32string_view NOT_FIRST =
    U"!%),.:;?]}¢°·»’”…‥、。々〉》」』】〕〗〙〛ー！％），．：；？］｝～｡｣､･ｰぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ";
constexpr std::u32string_view NOT_LAST = U"([{«‘“〈《「『【〔〖〘〚（［｛｢";

bool IsFromRight(char32_t c) { // a letter of Hebrew or Arabic
    return (c >= 0x590 && c < 0x900) || (c >= 0xfb1d && c < 0xfe00) || (c >= 0xfe70 && c < 0xff00);
}

// Chinese and Japanese are written without spaces, Korean isn't.
bool HasNoSpaces(char32_t c) { return c >= 0x2e80 && (c < 0xac00 || c > 0xd7a3) && !IsFromRight(c); }

bool MayBreakBetween(char32_t before, char32_t after) {
    if (after == ' ' || NOT_FIRST.find(after) != NOT_FIRST.npos || NOT_LAST.find(before) != NOT_LAST.npos) return false;
    return before == ' ' || HasNoSpaces(before) || HasNoSpaces(after);
}

// ---- Hebrew and Arabic
// Finds each letter's writing direction, and joins Arabic letters. True: the text as a whole runs from the right. A text of the
// game does so only without other words, since it may begin with a name; what players write follows its first letter.
bool SetTurns(std::vector<TextFlow::Letter>& letters, bool isOurs) {
    std::vector<FriBidiChar> text;
    for (auto& letter : letters) text.push_back(letter.character);
    auto count = FriBidiStrIndex(text.size());
    std::vector<FriBidiCharType> types(text.size());
    std::vector<FriBidiLevel> levels(text.size());
    std::vector<FriBidiArabicProp> joins(text.size());
    fribidi_get_bidi_types(text.data(), count, types.data());
    bool hasOthers = std::ranges::count(types, FriBidiCharType(FRIBIDI_TYPE_LTR)) > 0;
    FriBidiParType direction = !isOurs ? FRIBIDI_PAR_ON : hasOthers ? FRIBIDI_PAR_LTR : FRIBIDI_PAR_RTL;
    if (!fribidi_get_par_embedding_levels_ex(types.data(), nullptr, count, &direction, levels.data())) return false;
    fribidi_get_joining_types(text.data(), count, joins.data());
    fribidi_join_arabic(types.data(), count, levels.data(), joins.data());
    fribidi_shape(FRIBIDI_FLAGS_DEFAULT | FRIBIDI_FLAGS_ARABIC, levels.data(), count, joins.data(), text.data());
    for (std::size_t i = 0; i < text.size(); i++) {
        letters[i].character = text[i] == FRIBIDI_CHAR_FILL ? 0 : text[i]; // two letters have been joined into one
        letters[i].turns = levels[i];
    }
    return FRIBIDI_IS_RTL(direction);
}

void Turn(std::span<TextFlow::Letter> line, int turns) {
    std::vector<TextFlow::Letter*> drawn;
    for (auto& letter : line) drawn.push_back(&letter);
    for (; turns > 0; turns--) { // the innermost direction first
        auto isWithin = [turns](auto* letter) { return letter->turns >= turns; };
        for (auto end = drawn.begin(); end != drawn.end();) {
            auto start = std::find_if(end, drawn.end(), isWithin);
            end = std::find_if_not(start, drawn.end(), isWithin);
            std::reverse(start, end);
        }
    }
    float x = 0;
    for (auto* letter : drawn) {
        const TextFlow::Letter* readBefore = letter == line.data() ? nullptr : letter - 1;
        float kerning = readBefore ? letter->x - readBefore->x - readBefore->width : 0;
        letter->place = letter->turns % 2 ? x : x + kerning;
        x += kerning + letter->width;
    }
}
} // namespace

void TextFlow::Read(std::string_view text, Font& font, bool hasTags) {
    letters.clear();
    Tags tags;
    for (std::size_t at = 0; at < text.size();) {
        if (std::size_t tag = hasTags && text[at] == '<' ? tags.Read(text.substr(at)) : 0) {
            at += tag;
            continue;
        }
        letters.push_back({Utf8::Next(text, at), tags.depth > 0, tags.depth > 0 ? tags.colours[tags.depth - 1] : Colour()});
    }
    runsFromRight = std::ranges::any_of(letters, IsFromRight, &Letter::character) && SetTurns(letters, hasTags);

    float x = 0;
    char32_t before = 0;
    for (Letter& letter : letters) {
        letter.width = letter.character < ' ' ? 0 : font.Width(letter.character);
        if (before >= ' ' && letter.character >= ' ') x += font.Kerning(before, letter.character);
        letter.x = x;
        x += letter.width;
        before = letter.character;
    }
}

void TextFlow::AddLine(int first, int end) {
    auto letter = [this](int i) -> Letter& { return letters[i]; };
    int last = end, turns = 0;
    while (last > first && letter(last - 1).character == ' ') last--;
    lines.push_back({first, end, last > first ? letter(last - 1).x + letter(last - 1).width - letter(first).x : 0});
    for (int i = first; i < end; i++) {
        letter(i).place = letter(i).x - letter(first).x;
        turns = std::max(turns, letter(i).turns);
    }
    if (turns > 0) Turn({&letter(first), std::size_t(last - first)}, turns);
    // Spaces at the end hang over the left edge.
    float x = 0;
    for (int i = last; runsFromRight && i < end; i++) {
        x -= letter(i).width;
        letter(i).place = x;
    }
}

bool TextFlow::Break(float limit) {
    constexpr float TOLERANCE = 0.001f; // against rounding errors in rectangles that fit the text exactly
    lines.clear();
    bool isWhole = true;
    int count = int(letters.size()), first = 0;
    int gap = 0, gapBefore = 0; // the last two places at which the next line may begin
    for (int i = 0; i < count; i++) {
        const Letter& letter = letters[i];
        if (letter.character == '\n') {
            AddLine(first, i);
            first = gap = i + 1;
            gapBefore = 0;
            continue;
        }
        if (i == first) continue;
        if (MayBreakBetween(letters[std::size_t(i) - 1].character, letter.character)) {
            gapBefore = gap;
            gap = i;
        }
        if (letter.character == ' ' || letter.x + letter.width - letters[first].x <= limit + TOLERANCE) continue;
        if (gap == first) {
            isWhole = false;
            gap = i;
        }
        AddLine(first, gap);
        first = i = gap;
    }
    // The last character of a Japanese or Chinese text doesn't stand alone.
    bool isAlone = first < count && gap == first && HasNoSpaces(letters[first].character);
    if (isAlone && !lines.empty() && gapBefore > lines.back().first &&
        letters.back().x + letters.back().width - letters[gapBefore].x <= limit) {
        int start = lines.back().first;
        lines.pop_back();
        AddLine(start, gapBefore);
        first = gapBefore;
    }
    AddLine(first, count);
    return isWhole;
}

float TextFlow::PlaceBefore(int character, const Line& line) const {
    if (line.first == line.end) return 0;
    bool isBehind = character >= line.end;
    const Letter& letter = letters[isBehind ? line.end - 1 : character];
    return letter.place + (isBehind == (letter.turns % 2 == 0) ? letter.width : 0);
}

float TextFlow::Widest() const { return std::ranges::max(lines, {}, &Line::width).width; }
