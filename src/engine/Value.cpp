/*
 * Reads and writes JSON nodes through untyped pointers, which keeps the JSON library out of the
 * header. Value checks a node's kind before each access, so a missing or unfitting node leads to a
 * default instead of an exception. Neither class owns its node: the JSON tree must outlive them.
 */
#include "engine/Value.h"
#include "engine/Log.h"
#include "engine/data/Number.h"
#include <nlohmann/json.hpp>

using Json = nlohmann::ordered_json; // the order of components matters

// The pointer must come from an ordered_json; the cast can't notice another type.
static const Json& In(const void* node) { return *static_cast<const Json*>(node); }

double Value::Number(double otherwise) const { return IsNumber() ? In(node).get<double>() : otherwise; }
bool Value::Flag(bool otherwise) const { return IsFlag() ? In(node).get<bool>() : otherwise; }
std::string Value::Text(const std::string& otherwise) const { return IsText() ? In(node).get<std::string>() : otherwise; }

bool Value::IsNumber() const { return node && In(node).is_number(); }
bool Value::IsInteger() const { return node && In(node).is_number_integer(); }
bool Value::IsFlag() const { return node && In(node).is_boolean(); }
bool Value::IsText() const { return node && In(node).is_string(); }
bool Value::IsList() const { return node && In(node).is_array(); }
bool Value::IsObject() const { return node && In(node).is_object(); }
bool Value::IsNull() const { return node && In(node).is_null(); }

std::size_t Value::Size() const { return IsList() || IsObject() ? In(node).size() : 0; }
// An object has a Size too, so the kind is checked as well as the range.
Value Value::operator[](std::size_t i) const { return Value(IsList() && i < Size() ? &In(node)[i] : nullptr); }

Value Value::operator[](const char* name) const {
    if (!IsObject()) return Value();
    // Uses find, since the library's [] on a const object requires that the name exists.
    auto found = In(node).find(name);
    return Value(found == In(node).end() ? nullptr : &*found);
}

void Value::Each(const std::function<void(const std::string&, Value)>& visit) const {
    if (IsObject())
        for (auto& [name, value] : In(node).items()) visit(name, Value(&value));
}

// Stops at `enough` characters: a text from outside may be nested a million times.
static void AddSource(std::string& text, const Json& node, std::size_t enough) {
    // Numbers, texts and empty lists or objects are written whole. Invalid UTF-8 is replaced,
    // where dump would otherwise throw.
    if (!node.is_structured() || node.empty()) {
        text += node.dump(-1, ' ', false, Json::error_handler_t::replace);
        return;
    }
    const char* separator = node.is_array() ? "[" : "{";
    for (auto& [name, value] : node.items()) {
        text += separator;
        separator = ",";
        // Each level adds at least a bracket before this check, so the recursion ends after about
        // `enough` levels, however deep the nesting.
        if (text.size() > enough) return;
        if (node.is_object()) text += Json(name).dump(-1, ' ', false, Json::error_handler_t::replace) + ":";
        AddSource(text, value, enough);
    }
    text += node.is_array() ? "]" : "}";
}

std::string Value::Source() const {
    constexpr std::size_t MOST = 60;
    std::string text;
    if (!node) return "nothing";
    AddSource(text, In(node), MOST);
    // Cuts to 57 characters and adds three dots, which makes 60. Brackets left open by AddSource's
    // early return fall under this cut.
    if (text.size() > MOST) text = text.substr(0, MOST - 3) + "...";
    return text;
}

// ---- writing
static Json& In(void* node) { return *static_cast<Json*>(node); }

void NewValue::Set(int number) { In(node) = number; }

void NewValue::Set(double number) { In(node) = ParseNumber<double>(Join(number)).value_or(0); } // a float in its few digits

void NewValue::Set(bool flag) { In(node) = flag; }
void NewValue::Set(const std::string& text) { In(node) = text; }
void NewValue::SetList() { In(node) = Json::array(); }
void NewValue::SetObject() { In(node) = Json::object(); }
// A node that is still null becomes a list here; one of another kind makes the library throw.
NewValue NewValue::Add() { return NewValue(&In(node).emplace_back()); }
// A name that exists already gives its present node. An ordered_json keeps members in a vector, so
// a new member can invalidate nodes of earlier ones, too.
NewValue NewValue::Add(const std::string& name) { return NewValue(&In(node)[name]); }
