#include "engine/draw/TextFlow.h"
#include "engine/Palette.h"
#include "engine/Utf8.h"
#include "engine/draw/Font.h"
#include <algorithm>
#include <array>

namespace {
// The colours that tags have set, the innermost last.
struct Tags {
    std::array<Colour, 8> colours;
    std::size_t depth = 0;

    std::size_t Read(std::string_view text) { // the length of the tag with which the text begins; 0 where it's none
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
bool HasNoSpaces(char32_t c) { return c >= 0x2e80 && (c < 0xac00 || c > 0xd7a3); } // Chinese and Japanese; Korean has

bool MayBreakBetween(char32_t before, char32_t after) {
    if (after == ' ' || NOT_FIRST.find(after) != NOT_FIRST.npos || NOT_LAST.find(before) != NOT_LAST.npos) return false;
    return before == ' ' || HasNoSpaces(before) || HasNoSpaces(after);
}
} // namespace

void TextFlow::Read(std::string_view text, Font& font, bool hasTags) {
    letters.clear();
    Tags tags;
    float x = 0;
    char32_t before = 0;
    for (std::size_t at = 0; at < text.size();) {
        if (std::size_t tag = hasTags && text[at] == '<' ? tags.Read(text.substr(at)) : 0) {
            at += tag;
            continue;
        }
        char32_t character = Utf8::Next(text, at);
        float width = character < ' ' ? 0 : font.Width(character);
        if (before >= ' ' && character >= ' ') x += font.Kerning(before, character);
        letters.push_back({character, x, width, tags.depth > 0, tags.depth > 0 ? tags.colours[tags.depth - 1] : Colour()});
        x += width;
        before = character;
    }
}

void TextFlow::AddLine(int first, int end) {
    auto letter = [this](int i) -> const Letter& { return letters[std::size_t(i)]; };
    int last = end;
    while (last > first && letter(last - 1).character == ' ') last--;
    lines.push_back({first, end, last > first ? letter(last - 1).x + letter(last - 1).width - letter(first).x : 0});
}
bool TextFlow::Break(float limit) {
    constexpr float TOLERANCE = 0.001f; // a rectangle made for the text is never too small
    lines.clear();
    bool isWhole = true;
    int count = int(letters.size()), first = 0, gap = 0; // gap: where the next line may begin
    for (int i = 0; i < count; i++) {
        const Letter& letter = letters[std::size_t(i)];
        if (letter.character == '\n') {
            AddLine(first, i);
            first = gap = i + 1;
            continue;
        }
        if (i == first) continue;
        if (MayBreakBetween(letters[std::size_t(i) - 1].character, letter.character)) gap = i;
        if (letter.character == ' ' || letter.x + letter.width - letters[std::size_t(first)].x <= limit + TOLERANCE) continue;
        if (gap == first) {
            isWhole = false;
            gap = i;
        }
        AddLine(first, gap);
        first = i = gap;
    }
    AddLine(first, count);
    return isWhole;
}
float TextFlow::Widest() const { return std::ranges::max(lines, {}, &Line::width).width; }
