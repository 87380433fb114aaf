/*
 * Reads loosely written chart values and falls back to 0, false or an empty text where a value
 * can't be used. Integer builds on Number, which accepts numbers written as text. Parse tries the
 * text as it stands and only then a copy cleaned by WithoutTrifles.
 */
#include "songs/chart/ChartValue.h"
#include "engine/Utf8.h"
#include "engine/data/Number.h"
#include <algorithm>
#include <cmath>
#include <stdexcept>

static std::optional<double> NumberIn(std::string_view text) {
    // "+5" is read as 5, but the plus of "+-5" stays, so that it isn't taken for -5.
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    return ParseNumber<double>(text);
}

bool ChartValue::IsNumber(Value value) { return value.IsNumber() || NumberIn(value.Text()); }

double ChartValue::Number(Value value) {
    double number = value.IsText() ? NumberIn(value.Text()).value_or(0) : value.Number();
    // Infinite values and NaN become 0, so that they don't reach the times by which notes are
    // sorted.
    return std::isfinite(number) ? number : 0;
}

int ChartValue::Integer(Value value) { return ToInt(Number(value)); }

bool ChartValue::Flag(Value value) {
    // The argument is what counts for a value that is no flag: true for a number, even 0, and
    // false for the rest.
    if (!value.IsText()) return value.Flag(value.IsNumber());
    std::string text = value.Text();
    std::ranges::transform(text, text.begin(), [](unsigned char c) { return std::tolower(c); });
    return !text.empty() && text != "false";
}

std::string ChartValue::Text(Value value) {
    if (value.IsText()) return value.Text();
    return value.IsNumber() || value.IsFlag() ? value.Source() : "";
}

// The text without what Parse tolerates, though JSON forbids it.
static std::string WithoutTrifles(std::string_view text) {
    std::string kept;
    kept.reserve(text.size());
    int depth = 0; // how many lists and objects are open
    bool isQuoted = false;
    for (std::size_t at = 0; at < text.size();) {
        std::size_t start = at;
        char32_t c = Utf8::Next(text, at);
        // Next has already moved `at` past `c`, so this looks at the character that follows.
        bool isBeforeNumber = at < text.size() && std::isdigit(static_cast<unsigned char>(text[at]));
        if (isQuoted && (c == Utf8::BROKEN || c < ' ')) {
            kept += ' ';
            continue;
        }
        // A plus after an 'e' belongs to an exponent, as in 1e+5, and is kept.
        if (!isQuoted && c == '+' && isBeforeNumber && !kept.ends_with('e') && !kept.ends_with('E')) continue;
        if (isQuoted && c == '\\' && at < text.size()) at++; // an escaped quote doesn't end the text
        kept += text.substr(start, at - start);
        if (c == '"') isQuoted = !isQuoted;
        if (isQuoted) continue;
        if (c == '{' || c == '[') depth++;
        // The bracket that closes the outermost list or object ends the copy; whatever follows is
        // dropped.
        if ((c == '}' || c == ']') && --depth <= 0) break;
    }
    return kept;
}

Document ChartValue::Parse(std::string_view text) {
    std::string error;
    Document document = Document::Parse(text, error);
    if (!document) document = Document::Parse(WithoutTrifles(text), error);
    if (!document) throw std::runtime_error(error);
    return document;
}

std::vector<Value> ChartValue::Items(Value value, const char* name) {
    std::vector<Value> items;
    for (std::size_t i = 0; value.IsList() && i < value.Size(); i++) items.push_back(value[i]);
    // Members of an object are taken without their keys.
    value.Each([&](const std::string&, Value member) { items.push_back(member); });
    if (name && value && !value.IsList() && !value.IsObject())
        throw std::runtime_error(std::string(name) + " is " + value.Source() + "; expected a list");
    return items;
}
