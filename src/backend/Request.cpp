/*
 * Turns a request into one JSON object, takes checked values out of it and writes the answer. Sent
 * comes first; Text, Needed, Number and Count then read its result by name, and throw a Refusal
 * that tells the sender which value is wrong.
 */
#include "backend/Request.h"
#include "engine/data/Nesting.h"
#include "engine/data/Number.h"
#include <cmath>

using backend::Json, backend::Refusal;

Json backend::Sent(const Question& question) {
    if (question.method == "GET") return question.query;
    if (IsNestedTooDeeply(question.body)) throw Refusal("too many lists or objects lie in one another");
    // Without exceptions, a body that can't be parsed gives a discarded value. That isn't an
    // object, so the next check refuses it too.
    Json sent = Json::parse(question.body, nullptr, false);
    if (!sent.is_object()) throw Refusal("expected a JSON object");
    return sent;
}

std::string backend::Text(const Json& sent, const char* name, std::size_t longest) {
    auto found = sent.find(name);
    if (found == sent.end() || found->is_null()) return "";
    if (!found->is_string()) throw Refusal(std::string(name) + " is not a text");
    // Measures the text by reference, so one that is too long isn't copied first.
    if (found->get_ref<const std::string&>().size() > longest) throw Refusal(std::string(name) + " is too long");
    return *found;
}

std::string backend::Needed(const Json& sent, const char* name, std::size_t longest) {
    std::string text = Text(sent, name, longest);
    if (text.empty()) throw Refusal(std::string(name) + " is missing");
    return text;
}

double backend::Number(const Json& sent, const char* name) {
    constexpr double MOST = 1e15; // up to here, a double holds every whole number
    double number = NAN;
    auto found = sent.find(name);
    if (found != sent.end() && found->is_number()) number = *found;
    if (found != sent.end() && found->is_string()) // numbers in a query are texts
        number = ParseNumber<double>(found->get_ref<const std::string&>()).value_or(NAN);
    // Written with a negation because comparisons with NAN are false: a missing value, a wrong
    // type and an unreadable text all end here, as do numbers beyond MOST.
    if (!(std::abs(number) <= MOST)) throw Refusal(std::string(name) + " is not a number");
    return number;
}

int backend::Count(const Json& sent, const char* name, int otherwise, int most) {
    if (!sent.contains(name)) return otherwise;
    double count = Number(sent, name);
    if (count < 0) throw Refusal(std::string(name) + " is below 0");
    // Limits the number before the cast, since 1e15 doesn't fit into an int. With `most` 2, 7
    // gives 2 and 1.9 gives 1.
    return int(std::min(count, double(most)));
}

Answer backend::Reply(const Json& object) {
    return {.body = object.dump(-1, ' ', false, Json::error_handler_t::replace)}; // a query's text may be invalid UTF-8
}

Answer backend::Done() { return Reply({{"success", true}}); }
