/*
 * Components of which there should be one are made by their first use or found in a scene, and the
 * tests follow which of them survives a change of scene. Bell registers itself when it wakes, Gong
 * has to be searched for, and Lamp keeps the first and removes later ones. Open writes a small
 * scene and loads it, so a test decides what is there to be found.
 */
#include "core/Singleton.h"
#include "engine/EngineTest.h"

namespace {
struct Bell : Singleton<Bell> {
    int created = 0;

    void OnInstanceCreated() override {
        created++;
        // The instance must be registered before this call, or asking for it here would lead to
        // another one.
        EXPECT_EQ(Instance(), this); // may already be asked for
    }
};

COMPONENT(Bell, Component);

struct Gong : Singleton<Gong> {
    // Without the base's Wake a gong doesn't register itself, so Instance() must search the scene
    // for it.
    void Wake() override {} // in place of the base's
};

COMPONENT(Gong, Component);

struct Lamp : SceneSingleton<Lamp> {};

COMPONENT(Lamp, Component);
} // namespace

class SingletonTest : public EngineTest {
protected:
    void Open(const char* name, const char* children) {
        Write(Join("scenes/", name, ".json"), Join("{\"children\": [", children, "]}"));
        // The same name is used again with other contents, so a copy loaded earlier must be
        // dropped first.
        Resources::Unload(Join("scenes/", name));
        Scenes::Load(name);
        Step();
    }
};

TEST_F(SingletonTest, IsMadeByItsFirstUseAndStays) {
    // A Ref turns false when its object is destroyed, so it can be asked after a change of scene,
    // where a plain pointer would dangle.
    Ref<Bell> bell = Bell::Instance();
    EXPECT_EQ(bell->created, 1);
    EXPECT_EQ(Bell::Instance(), bell.Get());
    Ref<Lamp> lamp = Lamp::Instance();
    Open("A", "");
    Open("B", "");
    EXPECT_TRUE(bell && lamp);
    EXPECT_EQ(bell->object->name, Join("(singleton) ", TypeName<Bell>()));

    bell->object->DestroyNow();
    // The count is 1 and not 2, because this is a new object and not the old one revived.
    EXPECT_EQ(Bell::Instance()->created, 1);
    EXPECT_EQ(Lamp::Instance(), lamp.Get());
}

TEST_F(SingletonTest, IsTakenFromTheSceneUntilANewerOneComes) {
    Open("A", R"({"name": "Mine", "Bell": {}}, {"name": "Gongs", "children": [{"name": "Mine", "Gong": {}}]})");
    Ref<Bell> bell = Bell::Instance(); // told of itself when it woke, so it goes with its scene
    Ref<Gong> gong = Gong::Instance(); // was looked for
    // OnInstanceCreated is for an instance made by its use, not for one that a scene brought
    // along.
    EXPECT_EQ(bell->created, 0);
    Open("B", "");
    EXPECT_FALSE(bell);
    EXPECT_TRUE(gong);

    Ref<Bell> made = Bell::Instance();
    Open("A", R"({"name": "Mine", "Bell": {}})");
    EXPECT_EQ(Bell::Instance()->object->name, "Mine"); // the newer one takes over
    EXPECT_TRUE(made);
    EXPECT_EQ(errors, "");
}

TEST_F(SingletonTest, ASecondOneIsReportedOrRemoved) {
    Open("A", R"({"name": "First", "Gong": {}, "Lamp": {}}, {"name": "Second", "Gong": {}, "Lamp": {}})");
    // Two gongs in a scene are no error yet; they are noticed when Instance() searches.
    EXPECT_EQ(errors, "");
    EXPECT_EQ(Gong::Instance()->object->name, "First");
    EXPECT_NE(errors.find("[Singleton] Something went really wrong  - there should"), std::string::npos) << errors;
    Ref<Lamp> lamp = Lamp::Instance();
    EXPECT_EQ(lamp->object->name, "First");
    ASSERT_TRUE(Scenes::FindObject("Second"));
    EXPECT_FALSE(Scenes::FindObject("Second")->Get<Lamp>()); // only the component is removed, not its object
    Open("B", R"({"name": "Third", "Lamp": {}})");
    // The lamp from scene A has outlived its scene, so the one in B is the later one and goes.
    EXPECT_EQ(Lamp::Instance(), lamp.Get());
    EXPECT_FALSE(Scenes::FindObject("Third")->Get<Lamp>());
}
