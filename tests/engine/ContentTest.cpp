#include "engine/EngineTest.h"
#include "engine/draw/Graphic.h"

namespace {
enum class Mood : int { CALM, WILD };

struct Prize {
    std::string name;
    int count = 1;
    Ref<SceneObject> shown;

    void Describe(Fields& fields) { fields(FIELD(name))(FIELD(count))(FIELD(shown)); }
};

class Shelf : public Component {
public:
    std::vector<Prize> prizes;
    Mood mood = Mood::CALM;
    Colour colour;
    Vec place;
    Ref<Graphic> picture;
    Event<> onTake;

    void Describe(Fields& fields) override {
        fields(FIELD(prizes))(FIELD(mood))(FIELD(colour))(FIELD(place))(FIELD(picture))(FIELD(onTake));
    }
};

COMPONENT(Shelf, Component);

class CornerShelf : public Shelf {
public:
    int corner = 0;

    void Describe(Fields& fields) override { fields(FIELD(corner)); }
};

COMPONENT(CornerShelf, Shelf);
} // namespace

class ContentTest : public EngineTest {};

TEST_F(ContentTest, ReadsFieldsOfEveryKind) {
    SceneObject* o = Spawn(R"({"name": "s", "Shelf": {"mood": "WILD", "colour": "coral", "place": [1, -2.5],
        "prizes": [{"name": "cup", "count": 3, "shown": "Cup"}, {"name": "plate"}]}, "children": [{"name": "Cup"}]})");
    Shelf* shelf = o->Get<Shelf>();
    EXPECT_EQ(errors, "");
    EXPECT_EQ(shelf->mood, Mood::WILD);
    EXPECT_EQ(shelf->colour, Colour::Hex(0xff6f61));
    EXPECT_EQ(shelf->place, (Vec{1, -2.5f}));
    ASSERT_EQ(shelf->prizes.size(), 2u);
    EXPECT_EQ(shelf->prizes[1].count, 1);
    EXPECT_EQ(shelf->prizes[0].shown, o->Find("Cup")); // the clone's cup, not the template's
}

TEST_F(ContentTest, MistakesNameTheirPlaceAndTheRestGoesOn) {
    struct {
        const char* content;
        const char* complaint;
    } const cases[] = {
        {R"({"name": "s", "Shelfs": {}})", "Test.json, s, Shelfs: there is no such component"},
        {R"({"name": "s", "Shelf": {"mod": 1}})", "Test.json, s, Shelf.mod: there is no such field"},
        {R"({"name": "s", "Shelf": {"mood": "MILD"}})", "Test.json, s, Shelf.mood: expected one of CALM, WILD, found \"MILD\""},
        {R"({"name": "s", "Shelf": {"place": [1]}})", "Test.json, s, Shelf.place: expected [x, y], found [1]"},
        {R"({"name": "s", "Shelf": {"colour": "koral"}})",
         "expected a colour, \"#rrggbb\" or a name of the palette, found \"koral\""},
        {R"({"name": "s", "Shelf": {"picture": "Cup"}})", "Test.json, s, Shelf.picture: nothing at \"Cup\""},
        {R"({"name": "s", "Shelf": {"picture": "."}})", "Test.json, s, Shelf.picture: no Graphic at \".\""},
        {R"({"name": "s", "Shelf": {"onTake": ".:Smile"}})", "Test.json, s, Shelf.onTake: no command \"Smile\" at \".\""},
        {R"({"name": "s", "Shelf": {"prizes": [{"nmae": "cup"}]}})", "Prize has no field \"nmae\""},
        {R"({"name": "s", "children": [{"name": "t", "att": [1, 1]}]})",
         "Test.json, s/t, att: objects have nothing of this name"},
        {R"({"name": "s", "anchor": "topp"})", "Test.json, s, anchor: expected words like \"wide top\", found \"topp\""},
        {"{\"name\": \"s\",\n \"at\": [1, 2}", "Test.json: parse error at line 2, column 13"},
        {R"({"name": "s", "use": "Nothing"})", "Nothing.json: there is no such file"},
        {R"({"name": "s", "use": "Test"})", "Test: includes itself"},
        {R"([1, 2])", "expected an object, found [1,2]"},
        {R"({"name": 5, "children": [{"name": "t"}]})", "Test.json, name: expected a text, found 5"},
        {R"({"name": "s", "children": [{"name": "t", "children": "none"}]})",
         "Test.json/t, children: expected a list, found \"none\""},
        {R"({"name": "s", "Box/children": [7, {"name": "t"}]})", "Test.json, children: expected an object, found 7"},
    };

    for (auto& c : cases) {
        errors.clear();
        Spawn(c.content);
        EXPECT_NE(errors.find(c.complaint), std::string::npos) << c.content << "\n" << errors;
    }
    Step();
}

TEST_F(ContentTest, PartsThatIncludeOneAnotherCantFillTheMemory) {
    Write("Part0.json", R"({"name": "s"})");
    for (int i = 1; i < 12; i++) {
        std::string parts;
        for (int n = 0; n < 12; n++) parts += Join(n > 0 ? "," : "", R"({"use": "Part)", i - 1, "\"}");
        Write(Join("Part", i, ".json"), Join(R"({"children": [)", parts, "]}"));
    }
    EXPECT_TRUE(Spawn(R"({"use": "Part3"})"));
    EXPECT_EQ(errors, "");
    EXPECT_TRUE(Spawn(R"({"use": "Part11"})"));
    EXPECT_NE(errors.find("it is too large with all that it includes"), std::string::npos) << errors;

    Write("Snake.json", Join(R"({"children": [{"use": "Snake"}, {"use": "Snake"}, {"use": "Snake"}]})"));
    errors.clear();
    EXPECT_TRUE(Spawn(R"({"use": "Snake"})"));
    EXPECT_EQ(errors, "Snake: includes itself\nSnake: includes itself\nSnake: includes itself\n");
}

TEST_F(ContentTest, IncludesTakeOverAndChange) {
    Write("ui/Cup.json", R"({"name": "Cup", "size": [1, 1], "at": [5, 5], "Shelf": {"mood": "WILD", "place": [1, 2]},
        "children": [{"name": "Ear", "angle": 10}, {"name": "Foot"}]})");
    Write("ui/BigCup.json", R"({"use": "ui/Cup", "size": [2, 2], "children": [{"name": "Lid"}]})");
    SceneObject* o = Spawn(R"({"name": "s", "children": [
        {"name": "Mine", "use": "ui/BigCup", "at": [0, 0], "Shelf": {"place": [3, 4]},
         "Ear/scale": 3, "Ear/Ring/Shelf": {"mood": "WILD"}, "Ear/Ring/at": [1, 0], "children": [{"name": "Ear", "tag": "left"}]},
        {"use": "ui/Cup", "Shelf": null}]})");
    SceneObject* mine = o->Find("Mine");
    EXPECT_EQ(mine->size, (Vec{2, 2}));
    EXPECT_EQ(mine->at, Vec{});
    EXPECT_EQ(mine->Get<Shelf>()->mood, Mood::WILD);
    EXPECT_EQ(mine->Get<Shelf>()->place, (Vec{3, 4}));
    EXPECT_EQ(mine->Find("Ear")->angle, 10);
    EXPECT_EQ(mine->Find("Ear")->scale, (Vec{3, 3}));
    EXPECT_EQ(mine->Find("Ear")->tag, "left");
    EXPECT_EQ(mine->Find("Ear/Ring")->at, (Vec{1, 0}));
    EXPECT_EQ(mine->Find("Ear/Ring")->Get<Shelf>()->mood, Mood::WILD);
    EXPECT_EQ(mine->Children().back()->name, "Lid");
    EXPECT_EQ(o->Find("Cup")->at, (Vec{5, 5}));
    EXPECT_FALSE(o->Find("Cup")->Get<Shelf>());
    EXPECT_EQ(errors, "");
}

TEST_F(ContentTest, ATemplateCanStandForOthersThatDifferInAWord) {
    Write("sets/tea.json", R"({"name": "tea", "children": [{"name": "tea cup", "tag": "for tea"}, {"use": "sets/Spoon"}]})");
    Write("sets/Spoon.json", R"({"name": "spoon for tea"})");
    SceneObject* o = Spawn(R"({"name": "s", "children": [
        {"use": "sets/tea as coffee", "size": [2, 2]}, {"use": "sets/tea"}, {"use": "sets/ as milk"}]})");
    EXPECT_EQ(o->Find("coffee")->size, (Vec{2, 2}));
    EXPECT_EQ(o->Find("coffee/coffee cup")->tag, "for coffee");
    EXPECT_TRUE(o->Find("coffee/spoon for tea")) << "what it takes over itself stays";
    EXPECT_EQ(o->Find("tea/tea cup")->tag, "for tea");
    EXPECT_EQ(errors, "sets/ as milk.json: there is no such file\n");
}

// How the scene of a mode is written: the usual one, and what differs.
TEST_F(ContentTest, SceneIsAnotherOneWithChanges) {
    Write("scenes/Room.json", R"({"children": [{"name": "Wall", "children": [
        {"name": "Shelf", "Shelf": {"mood": "WILD", "place": [1, 2]}, "AudioSource": {}}, {"name": "Lamp"}]}]})");
    Write("scenes/Corner.json", R"({"use": "scenes/Room", "tag": "narrow",
        "Wall/Shelf/CornerShelf": {"corner": 3, "place": [5, 6]}, "Wall/Lamp/active": false})");
    Scenes::Load("Corner");
    Step();
    SceneObject* shelf = Scenes::FindObject("Wall")->Find("Shelf");
    ASSERT_TRUE(shelf);
    EXPECT_EQ(shelf->Parent()->Parent()->tag, "narrow");
    EXPECT_FALSE(shelf->Find("../Lamp")->IsActive());
    ASSERT_EQ(shelf->Components().size(), 2u); // not a plain shelf besides
    auto* corner = dynamic_cast<CornerShelf*>(shelf->Components()[0].get());
    ASSERT_TRUE(corner);
    EXPECT_EQ(corner->corner, 3);
    EXPECT_EQ(corner->mood, Mood::WILD);
    EXPECT_EQ(corner->place, (Vec{5, 6}));
    EXPECT_EQ(errors, "");
}

TEST_F(ContentTest, TheFirstSceneTakesThePlaceOfWhatWasThere) {
    Ref<SceneObject> before = new SceneObject("Before", Scenes::Root());
    Write("scenes/First.json", "{}");
    Scenes::Load("First");
    Step();
    EXPECT_FALSE(before);
}

TEST_F(ContentTest, ScenesChangeAndKeepWhatIsKept) {
    Write("scenes/A.json", R"({"children": [{"name": "Stays", "children": [{"name": "Inner"}]}, {"name": "Goes"}]})");
    Write("scenes/B.json", R"({"children": [{"name": "New"}]})");
    Scenes::Load("A");
    EXPECT_EQ(Scenes::ActiveName(), "");
    Step();
    EXPECT_EQ(Scenes::ActiveName(), "A");
    Ref<SceneObject> stays = Scenes::FindObject("Stays"), goes = Scenes::FindObject("Goes");
    Scenes::Keep(Scenes::FindObject("Inner"));

    // Held back at 0.9 until it may come; a direct load wins over it.
    auto held = Scenes::LoadInBackground("B");
    Step(5);
    EXPECT_FLOAT_EQ(held->progress, 0.9f);
    EXPECT_TRUE(goes);
    Scenes::Load("A");
    Step();
    EXPECT_TRUE(held->isDropped && held->IsDone());
    EXPECT_FALSE(goes);
    EXPECT_TRUE(stays);

    auto next = Scenes::LoadInBackground("B");
    next->mayActivate = true;
    Step(2);
    EXPECT_EQ(next->progress, 1);
    EXPECT_EQ(Scenes::ActiveName(), "B");
    EXPECT_TRUE(stays);
    EXPECT_EQ(errors, "");

    Scenes::Load("Nowhere");
    Step();
    EXPECT_EQ(Scenes::ActiveName(), "B");
    EXPECT_EQ(errors, "there is no scene \"Nowhere\"\n");
}
