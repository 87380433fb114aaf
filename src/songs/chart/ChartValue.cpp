#include "songs/chart/ChartValue.h"
#include "engine/data/Number.h"
#include <algorithm>
#include <cmath>
#include <limits>
#include <stdexcept>

double ChartValue::Number(Value value) {
    double number = value.IsText() ? ParseNumber<double>(value.Text()).value_or(0) : value.Number();
    return std::isfinite(number) ? number : 0;
}
int ChartValue::Integer(Value value) {
    return int(std::clamp<double>(Number(value), std::numeric_limits<int>::min(), std::numeric_limits<int>::max()));
}
bool ChartValue::Flag(Value value) {
    if (!value.IsText()) return value.Flag(value.IsNumber());
    std::string text = value.Text();
    std::ranges::transform(text, text.begin(), [](unsigned char c) { return std::tolower(c); });
    return !text.empty() && text != "false";
}
std::string ChartValue::Text(Value value) {
    if (value.IsText()) return value.Text();
    return value.IsNumber() || value.IsFlag() ? value.Source() : "";
}

Document ChartValue::Parse(std::string_view text) {
    std::string error;
    Document document = Document::Parse(text.substr(0, text.rfind('}') + 1), error); // some files go on after their end
    if (!document) throw std::runtime_error(error);
    return document;
}
std::vector<Value> ChartValue::Items(Value value, const char* name) {
    std::vector<Value> items;
    for (std::size_t i = 0; value.IsList() && i < value.Size(); i++) items.push_back(value[i]);
    value.Each([&](const std::string&, Value member) { items.push_back(member); });
    if (value && !value.IsList() && !value.IsObject())
        throw std::runtime_error(std::string(name) + " is " + value.Source() + "; expected a list");
    return items;
}
