#pragma once
#include "engine/TypeName.h"
#include "engine/data/Number.h"
#include <string>

// Texts made of numbers, and questions about texts.
namespace TextUtility {
// ---- numbers, with the signs of the player's language
std::string FormatThousands(double number); // rounded to a whole number: "12,480"
// Gives so many decimal places: "0.90"; -1: as many as needed.
std::string FormatDecimal(double number, int places = -1);
std::optional<float> ParseDecimal(std::string text); // reads "0.9" and "0,9", whatever the language
std::string FormatDuration(int seconds);             // "01:05" or "1:02:05"; parts that are 0 are left out, except seconds
std::string FormatDurationText(int seconds);         // "1h 2m 5sec"
std::string GetOrdinalText(int number);              // "2nd", "11th", but also "22th"; throws if the number is below 1

// ---- texts
// Puts the values in place of {0}, {1} and so on: FillIn(Translated("Week {0}"), {"3"}).
// A format behind a colon, as in {5:0.#}, only tells translators what the value looks like.
std::string FillIn(std::string_view text, std::initializer_list<std::string_view> values);
void FillIn(std::string& filled, std::string_view text, std::initializer_list<std::string_view> values); // appends to `filled`

std::string UpperCase(std::string_view text); // changes Latin and Russian letters
bool IsSameIgnoringCase(std::string_view a, std::string_view b);
bool ContainsIgnoringCase(std::string_view text, std::string_view part); // ignores Vietnamese accents, too
bool IsValidEmail(std::string_view text);
std::string RemoveVietnameseAccents(std::string_view text); // makes "dem" of "đêm"

// Gives the member of the enum E with this name, in upper or lower case, or with this number.
template <class E> E ParseEnumOrDefault(std::string_view text, E otherwise) {
    for (std::size_t i = 0; i < NAMES_OF<E>.size(); i++)
        if (!text.empty() && IsSameIgnoringCase(text, NAMES_OF<E>[i])) return E(i);
    return E(ParseNumber<int>(text).value_or(int(otherwise)));
}
} // namespace TextUtility
