/*
 * Writes records to JSON and reads them back, with records that name their fields in Describe.
 * ToJson and FromJson both go by Describe, so a field left out there is neither written nor read.
 * The cases cover wrong types, broken texts, deep nesting and a field that can't be written.
 */
#include "engine/data/Json.h"
#include "engine/Component.h"
#include "engine/Log.h"
#include <gtest/gtest.h>

namespace {
enum class Mood : int { CALM, WILD };

struct Dancer {
    std::string name;
    float speed = 1;
    Mood mood = Mood::CALM;

    void Describe(Fields& fields) { fields(FIELD(name))(FIELD(speed))(FIELD(mood)); }
};

struct Party {
    bool isOn = false;
    int guests = 7;
    std::vector<Dancer> dancers;

    void Describe(Fields& fields) { fields(FIELD(isOn))(FIELD(guests))(FIELD(dancers)); }
};

struct Poster {
    std::string title;
    Ref<SceneObject> wall;

    void Describe(Fields& fields) { fields(FIELD(title))(FIELD(wall)); }
};
} // namespace

TEST(Json, RecordsComeBackAsTheyWere) {
    // The letter outside ASCII is written as an escape, an enum as its number and a whole float
    // with .0 behind it.
    std::string text = ToJson(Party{true, -3, {{"Zoë \"\n", 0.1f, Mood::WILD}, {}}});
    EXPECT_EQ(text, R"({"isOn":true,"guests":-3,"dancers":[{"name":"Zo\u00eb \"\n","speed":0.1,"mood":1},)"
                    R"({"name":"","speed":1.0,"mood":0}]})");
    Party back;
    ASSERT_TRUE(FromJson(text, back));
    EXPECT_EQ(back.dancers[0].name, "Zoë \"\n");
    EXPECT_EQ(back.dancers[0].speed, 0.1f);
    EXPECT_EQ(ToJson(back), text);
    EXPECT_EQ(ToPrettyJson(std::vector<int>{1, 2}), "[\n    1,\n    2\n]");
    EXPECT_EQ(ToJson(std::vector<Dancer>()), "[]");
}

TEST(Json, TellsWhatDoesNotFitAndReadsTheRest) {
    struct {
        const char *text, *error;
        int guests;
    } const cases[] = {
        {R"({"guests": 2, "weather": "mild"})", "", 2},
        {R"({})", "", 7},
        {R"({"isOn": null, "guests": null, "dancers": null})", "", 7},
        {R"({"isOn": 1, "guests": 2})", "expected true or false, found 1", 2},
        {R"({"guests": 1e10})", "expected a number, found 10000000000.0", 7},
        {R"({"guests": 2, "dancers": [{"speed": "fast"}]})", "expected a number, found \"fast\"", 2},
        {R"([3])", "expected { ... } for (anonymous namespace)::Party, found [3]", 7},
        {R"({"guests": 2)", "parse error at line 1, column 13", 7},
        {"", "parse error", 7},
    };

    for (auto& [text, error, guests] : cases) {
        // The 99 must not survive: a field that is missing, null or unfit gets the default that
        // Party declares, so {} gives 7. A wrong value doesn't stop the rest: isOn fails on 1, yet
        // guests is read as 2.
        Party party{true, 99, {}};
        Result read = FromJson(text, party);
        EXPECT_EQ(bool(read), !*error) << text;
        // Only the start is compared. Column 13 is one past the 12 characters of the cut text.
        EXPECT_TRUE(read.error.starts_with(error)) << read.error;
        EXPECT_EQ(party.guests, guests) << text;
    }
}

TEST(Json, ATextNestedWithoutEndIsRefused) {
    std::string deep = std::string(100'000, '[') + std::string(100'000, ']'), brackets(1000, '[');
    // The lists stand in an unknown field, behind comments and behind an escaped quote, so the
    // depth has to be counted with strings and comments told apart.
    for (const std::string& text : {deep, R"({"name": "", "more": )" + deep + R"(, "speed": 1})", "/**//**/" + deep,
                                    "// \"\r" + deep, R"(["\"", )" + deep + ", 1]"}) {
        Dancer dancer;
        EXPECT_EQ(FromJson(text, dancer).error, "too many lists or objects lie in one another") << text.substr(0, 30);
    }
    Dancer dancer;
    // Brackets in comments and strings don't count, and 1000 records side by side are not deep.
    EXPECT_TRUE(FromJson("/* " + brackets + " */ {\"name\": \"\\\"" + brackets + "\"} // " + brackets, dancer));
    EXPECT_EQ(dancer.name, '"' + brackets);
    std::vector<Dancer> dancers(1000);
    EXPECT_TRUE(FromJson(ToJson(dancers), dancers));
}

TEST(Json, ReferencesAreNotLostInSilence) {
    std::string errors;
    Log::Listen([&errors](Log::Level, std::string_view text) { errors += text; });
    ToJson(Poster());
    // The listener writes into the local errors, so it is removed before that goes.
    Log::Listen(nullptr);
    EXPECT_NE(errors.find("Poster.wall is of a kind that can't be written"), std::string::npos) << errors;
}
