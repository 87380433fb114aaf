/*
 * Formats numbers with the signs of the player's language, fills values into texts, and compares,
 * checks and simplifies UTF-8 texts. Capital and WithoutAccent work on single code points;
 * UpperCase and RemoveVietnameseAccents walk the bytes with Utf8::Next to feed them. The
 * comparison and the search build on these, so a change to the letters they know also changes
 * which texts count as alike.
 */
#include "core/util/TextUtility.h"
#include "core/text/Language.h"
#include "engine/Log.h"
#include "engine/Utf8.h"
#include <algorithm>
#include <cmath>
#include <stdexcept>

// ---- numbers
std::string TextUtility::FormatThousands(double number) {
    std::string text = Join(std::llround(number));
    std::string_view separator = Language::GroupSeparator();
    const int firstDigit = text.starts_with('-') ? 1 : 0;
    // Goes from right to left, so that an insertion doesn't shift the places still to come.
    // "-123456" gets a separator at 4; at 1 the loop ends, so none follows the minus.
    for (int i = int(text.size()) - 3; i > firstDigit; i -= 3) text.insert(std::size_t(i), separator);
    return text;
}

std::string TextUtility::FormatDecimal(double number, int places) {
    std::string text = Join(number);
    if (places >= 0) {
        char fixed[32];
        text.assign(fixed, std::to_chars(fixed, std::end(fixed), number, std::chars_format::fixed, places).ptr);
    }
    std::ranges::replace(text, '.', Language::DecimalSign());
    return text;
}

std::optional<float> TextUtility::ParseDecimal(std::string text) {
    // Each comma counts as a decimal sign, not as a separator of thousands: "1,234" is read as
    // 1.234.
    std::ranges::replace(text, ',', '.');
    return ParseNumber<float>(text);
}

namespace {
struct Duration {
    int days, hours, minutes, seconds;

    // Each part is what the next larger one leaves over: 90061 gives 1 day, 1 hour, 1 minute and 1
    // second. The callers raise negative times to 0 first, since the remainders would be negative,
    // too.
    explicit Duration(int t) : days(t / 86400), hours(t / 3600 % 24), minutes(t / 60 % 60), seconds(t % 60) {}
};
} // namespace

std::string TextUtility::FormatDuration(int seconds) {
    Duration t(std::max(seconds, 0));
    std::string text;
    if (t.days > 0) text += Join(t.days, ":");
    if (t.hours > 0) text += Join(t.hours, ":");
    if (t.minutes > 0) text += Join(t.minutes < 10 ? "0" : "", t.minutes, ":");
    return text + Join(t.seconds < 10 ? "0" : "", t.seconds);
}

std::string TextUtility::FormatDurationText(int seconds) {
    Duration t(std::max(seconds, 0));
    std::string text;
    if (t.days > 0) text += Join(t.days, "d ");
    if (t.hours > 0) text += Join(t.hours, "h ");
    if (t.minutes > 0) text += Join(t.minutes, "m ");
    return text + Join(t.seconds, "sec");
}

std::string TextUtility::GetOrdinalText(int number) {
    if (number < 1) throw std::invalid_argument(Join("number ", number, " is invalid order"));
    return Join(number, number == 1 ? "st" : number == 2 ? "nd" : number == 3 ? "rd" : "th");
}

std::string TextUtility::FillIn(std::string_view text, std::initializer_list<std::string_view> values) {
    std::string filled;
    FillIn(filled, text, values);
    return filled;
}

void TextUtility::FillIn(std::string& filled, std::string_view text, std::initializer_list<std::string_view> values) {
    for (std::size_t i = 0; i < text.size(); i++) {
        std::size_t end = text[i] == '{' ? text.find('}', i) : text.npos;
        // A place is a single character followed by a brace or a colon, so {12} stays as it is.
        // With end > i + 1 there is surely a character at i + 2 to read.
        bool isPlace = end != text.npos && end > i + 1 && (text[i + 2] == '}' || text[i + 2] == ':');
        // A character below '0' wraps round to a huge number, so whatever isn't the digit of a
        // given value fails the comparison below and is copied.
        std::size_t value = isPlace ? std::size_t(text[i + 1] - '0') : values.size();
        if (value < values.size()) {
            filled += values.begin()[value];
            // Continues behind the brace. The value itself isn't searched for places.
            i = end;
        } else
            filled += text[i];
    }
}

// ---- texts
static char Lower(char c) { return c >= 'A' && c <= 'Z' ? char(c + 32) : c; }
static bool IsLetterOrDigit(char c) { return (Lower(c) >= 'a' && Lower(c) <= 'z') || (c >= '0' && c <= '9'); }

// The capital of a Latin, Russian or Vietnamese letter. Letters whose capital has another number of bytes stay small.
static char32_t Capital(char32_t c) {
    // In these ranges a capital lies 32 below its small letter. The division sign lies among the
    // letters but isn't one, and ÿ is left out because its capital lies elsewhere.
    bool isLatin = (c >= 'a' && c <= 'z') || (c >= U'à' && c <= U'þ' && c != U'÷');
    if (isLatin || (c >= U'а' && c <= U'я')) return c - 32;
    if (c == U'ё') return U'Ё';
    // Here each capital comes directly before its small letter; from ạ to ỹ the small ones have
    // odd numbers.
    bool isVietnamese = std::u32string_view(U"ăđĩũơư").find(c) != std::u32string_view::npos || (c >= U'ạ' && c <= U'ỹ' && c % 2);
    return isVietnamese ? c - 1 : c;
}

std::string TextUtility::UpperCase(std::string_view text) {
    std::string upper(text);
    for (std::size_t i = 0, next = 0; i < upper.size(); i = next) {
        char32_t small = Utf8::Next(upper, next), c = Capital(small);
        if (c == small) continue;
        static constexpr char32_t HEADS[] = {0, 0xc0, 0xe0}; // first bits of the first byte, by the number of bytes that follow
        // Gives six bits to each following byte, from the last one back; what remains goes into
        // the first byte. The Russian р, U+0440, becomes U+0420: the last byte is 0xa0, and the
        // remaining 0x10 makes the first one 0xd0. Writing in place works because Capital keeps
        // the number of bytes.
        for (std::size_t last = next - 1; last > i; last--, c >>= 6) upper[last] = char(0x80 | (c & 0x3f));
        upper[i] = char(HEADS[next - i - 1] | c);
    }
    return upper;
}

bool TextUtility::IsSameIgnoringCase(std::string_view a, std::string_view b) {
    // UpperCase keeps the number of bytes, so texts of different sizes can't match and needn't be
    // converted.
    return a.size() == b.size() && UpperCase(a) == UpperCase(b);
}

bool TextUtility::ContainsIgnoringCase(std::string_view text, std::string_view part) {
    // Both texts take the same steps, so "dem" is found in "Đêm". An empty part is found in every
    // text.
    auto plain = [](std::string_view words) { return UpperCase(RemoveVietnameseAccents(words)); };
    return plain(text).find(plain(part)) != std::string::npos;
}

static bool EachBetweenDots(std::string_view text, bool (*isGood)(std::string_view part)) {
    for (std::size_t dot; (dot = text.find('.')) != text.npos; text.remove_prefix(dot + 1))
        if (!isGood(text.substr(0, dot))) return false;
    // The last part has no dot behind it. A dot at either end or two in a row give an empty part,
    // which both IsAtom and IsLabel refuse.
    return isGood(text);
}

static bool IsAtom(std::string_view part) {
    static constexpr std::string_view SIGNS = "!#$%&'*+/=?^_`{|}~-";
    return !part.empty() && std::ranges::all_of(part, [](char c) { return IsLetterOrDigit(c) || SIGNS.find(c) != SIGNS.npos; });
}

static bool IsLabel(std::string_view part) {
    return !part.empty() && IsLetterOrDigit(part.front()) && IsLetterOrDigit(part.back()) &&
           std::ranges::all_of(part, [](char c) { return IsLetterOrDigit(c) || c == '-'; });
}

bool TextUtility::IsValidEmail(std::string_view text) {
    std::size_t at = text.find('@');
    if (at == text.npos) return false;
    // A second @ ends up in the domain, where IsLabel refuses it.
    std::string_view domain = text.substr(at + 1);
    return EachBetweenDots(text.substr(0, at), IsAtom) && domain.find('.') != domain.npos && EachBetweenDots(domain, IsLabel);
}

// Gives the plain letter in the same case, or 0 if the letter is to stay as it is.
static char WithoutAccent(char32_t letter) {
    if (letter < 0xc0) return 0; // most letters are plain, and a search reads very many

    constexpr struct {
        char base;
        std::u32string_view letters;
    } ACCENTED[] = {{'a', U"áàảãạâấầẩẫậăắằẳẵặ"}, {'d', U"đ"},           {'e', U"éèẻẽẹêếềểễệ"}, {'i', U"íìỉĩị"},
                    {'o', U"óòỏõọôốồổỗộơớờởỡợ"}, {'u', U"úùủũụưứừửữự"}, {'y', U"ýỳỷỹỵ"}};

    // The small letter, if this is a capital.
    char32_t small = letter >= 0x100 ? letter + 1 : letter >= 0xc0 && letter < 0xe0 ? letter + 32 : letter;
    for (auto& [base, letters] : ACCENTED) {
        // The letter itself is tried before its small form, which tells the case: Ế, U+1EBE, isn't
        // in the list, but U+1EBF is, so the result is E.
        if (letters.find(letter) != letters.npos) return base;
        if (letters.find(small) != letters.npos) return char(base - 32);
    }
    return 0;
}

std::string TextUtility::RemoveVietnameseAccents(std::string_view text) {
    std::string plain;
    // While Next moves `at` behind the letter, `start` stays on its first byte, so an unchanged
    // letter is copied with all its bytes.
    for (std::size_t at = 0, start = 0; at < text.size(); start = at)
        if (char letter = WithoutAccent(Utf8::Next(text, at)))
            plain += letter;
        else
            plain += text.substr(start, at - start);
    return plain;
}
