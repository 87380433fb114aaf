#include "Allocations.h"
#include "engine/EngineTest.h"
#include "engine/Tween.h"

namespace {
std::string calls; // what the probes were asked to do

class Named {
public:
    virtual ~Named() = default;
    virtual std::string Name() const = 0;
};

class Probe : public Component, public Named {
public:
    Ref<Named> other;
    Ref<SceneObject> thing;
    std::vector<Ref<SceneObject>> things;
    Event<int> onHit;
    int number = 7;
    std::function<void()> inWake, inUpdate;

    std::string Name() const override { return object->name; }

    void Describe(Fields& fields) override {
        fields(FIELD(other))(FIELD(thing))(FIELD(things))(FIELD(onHit))(FIELD(number));
        fields.Command("Take", &Probe::TakeWhole).Command("Take", &Probe::TakeFloat).Command("Take", &Probe::TakeText);
        fields.Command("Take", &Probe::TakeProbe).Command("Use", &Probe::Use);
    }

    void Wake() override {
        Say("wake");
        if (inWake) inWake();
    }

    void OnEnabled() override { Say("on"); }

    void Start() override { Say("start"); }

    void Update() override {
        Say("update");
        if (inUpdate) inUpdate();
    }

    void OnDisabled() override { Say("off"); }

    void OnDestroyed() override { Say("end"); }

    void Say(const std::string& what) const { calls += Join(object->name, ".", what, " "); }

    void TakeWhole(int value) { Say(Join("whole", value)); }

    void TakeFloat(float value) { Say(Join("float", value)); }

    void TakeText(const std::string& value) { Say(value); }

    void TakeProbe(Ref<Probe> value) { Say(value->Name()); }

    void Use() { thing->SetActive(false); }
};

COMPONENT(Probe, Component, Named);

class LateProbe : public Probe {
public:
    float extra = 0;

    void Describe(Fields& fields) override { fields(FIELD(extra)); }
};

COMPONENT(LateProbe, Probe);

std::string Calls() { return std::exchange(calls, {}); }

class SceneObjectTest : public EngineTest {
protected:
    SceneObjectTest() { Calls(); }
};
} // namespace

TEST_F(SceneObjectTest, WakesInsideTheCallAndStartsBeforeTheFirstFrame) {
    SceneObject* a = Spawn(
        R"({"name": "a", "Probe": {}, "children": [{"name": "b", "Probe": {}}, {"name": "c", "active": false, "Probe": {}}]})");
    EXPECT_EQ(Calls(), "a.wake b.wake a.on b.on ");
    Step();
    EXPECT_EQ(Calls(), "a.start b.start a.update b.update ");
    a->Find("c")->SetActive(true);
    EXPECT_EQ(Calls(), "c.wake c.on ");
    a->SetActive(false);
    Step();
    EXPECT_EQ(Calls(), "a.off b.off c.off ");
    a->SetActive(true); // c had not started yet
    Step();
    EXPECT_EQ(Calls(), "a.on b.on c.on c.start a.update b.update c.update ");
    a->Destroy();
    EXPECT_EQ(Calls(), "");
    Step();
    EXPECT_EQ(Calls(), "a.update b.update c.update a.off b.off c.off a.end b.end c.end ");
}

TEST_F(SceneObjectTest, MayDoAnythingToTheTreeWhileItIsCalled) {
    SceneObject* root =
        Spawn(R"({"name": "root", "active": false, "children": [{"name": "a", "Probe": {}}, {"name": "b", "Probe": {}}]})");
    Probe* a = root->Find("a")->Get<Probe>();
    a->inWake = [&] { root->Find("b")->DestroyNow(); };
    a->inUpdate = [a] {
        a->object->DestroyNow();
        a->Say("still here");
    };
    root->SetActive(true);
    EXPECT_EQ(Calls(), "a.wake a.on ");
    Step(2);
    EXPECT_EQ(Calls(), "a.start a.update a.off a.end a.still here ");

    // An object that destroys itself in Wake, as a second singleton does, never starts, nor do the objects below it.
    SceneObject* twin = Spawn(R"({"name": "t", "active": false, "Probe": {}, "children": [{"name": "u", "Probe": {}}]})");
    twin->Get<Probe>()->inWake = [twin] { twin->Destroy(); };
    twin->SetActive(true);
    Step(2);
    EXPECT_EQ(Calls(), "t.wake t.end ");
}

TEST_F(SceneObjectTest, ReferencesReadAsNoneAfterDestruction) {
    SceneObject* o = Spawn(R"({"name": "a", "Probe": {"other": "b", "thing": "b"}, "children": [{"name": "b", "Probe": {}}]})");
    Probe* probe = o->Get<Probe>();
    EXPECT_EQ(probe->other->Name(), "b");
    o->Find("b")->DestroyNow();
    new SceneObject("c", o); // may take the same place in memory
    EXPECT_FALSE(probe->other);
    EXPECT_FALSE(probe->thing);

    // Using a missing reference ends that call only, and the log says what isn't set.
    Action{o, "Use", {}}.Do();
    EXPECT_EQ(errors, "/a: Probe, Use: a reference to a SceneObject is none; thing isn't set\n");
}

TEST_F(SceneObjectTest, WhatOnlyDestroyedObjectsHeldGoesWithThem) {
    auto alive = std::make_shared<int>();
    for (int i = 0; i < 20; i++) {
        std::shared_ptr<SceneObject> held(new SceneObject("held"), [](SceneObject* object) { object->DestroyNow(); });
        held->Add<Probe>()->inUpdate = [alive] {};
        SceneObject* holder = Spawn(R"({"name": "a", "Probe": {}})");
        holder->Get<Probe>()->inUpdate = [held] {};
        holder->DestroyNow();
    }
    EXPECT_EQ(alive.use_count(), 21);
    Step();
    EXPECT_EQ(alive.use_count(), 1);
}

TEST_F(SceneObjectTest, ClonesPointIntoThemselves) {
    Spawn(R"({"name": "far", "Probe": {}})");
    SceneObject* o =
        Spawn(R"({"name": "a", "children": [{"name": "b", "Probe": {"number": 3, "thing": "..", "things": ["../c", ".."],
        "onHit": "../c:Take"}}, {"name": "c", "LateProbe": {"extra": 2, "number": 4}}]})");
    Probe* b = o->Find("b")->Get<Probe>();
    b->number = 5; // a live object is copied as it is now
    b->other = Scenes::Root()->Find("far")->Get<Probe>();
    SceneObject* copy = o->Clone(nullptr);
    Probe* twin = copy->Find("b")->Get<Probe>();
    EXPECT_EQ(twin->number, 5);
    EXPECT_EQ(twin->thing, copy);
    EXPECT_EQ(twin->things[0], copy->Find("c"));
    EXPECT_EQ(twin->other->Name(), "far");
    EXPECT_EQ(copy->Find("c")->Get<LateProbe>()->extra, 2);
    o->DestroyNow();
    Calls();
    twin->onHit.Raise(9); // the event's own argument, where content gives none
    EXPECT_EQ(Calls(), "c.whole9 ");
}

TEST_F(SceneObjectTest, CommandsAreFoundByNameAndKindOfArgument) {
    SceneObject* o = Spawn(R"({"name": "a", "Probe": {"onHit": [
        {"command": "Take", "value": 2}, {"command": "Take", "value": 2.5}, {"command": "Take", "value": "two"},
        {"command": "Take", "object": "b"}, "b:Take",
        {"target": "b", "command": "SetActive", "value": false}]}, "children": [{"name": "b", "LateProbe": {}}]})");
    Calls();
    o->Get<Probe>()->onHit.Raise(1);
    EXPECT_EQ(Calls(), "a.whole2 a.float2.5 a.two a.b b.whole1 b.off ");
    EXPECT_EQ(errors, "");
}

TEST_F(SceneObjectTest, ListenersGoWithTheirOwnerAndTheEventMayEndItself) {
    SceneObject* o = Spawn(R"({"name": "a", "Probe": {}, "children": [{"name": "b", "Probe": {}}]})");
    Probe *a = o->Get<Probe>(), *b = o->Find("b")->Get<Probe>();
    int heard = 0;
    a->onHit.Add(b, [&](int value) { heard += value; });
    a->onHit.Add(a, [&](int) { b->object->DestroyNow(); });
    a->onHit.Raise(1);
    a->onHit.Raise(1);
    EXPECT_EQ(heard, 1);
    a->onHit.Add(nullptr, [&](int) { heard = 5; }); // a listener whose owner is already gone
    a->onHit.Raise(1);
    EXPECT_EQ(heard, 1);
    a->onHit.Add(a, [&](int) { o->DestroyNow(), Engine::Step(0.1); });
    a->onHit.Add(a, [&](int) { heard = 6; });
    a->onHit.Raise(1);
    EXPECT_EQ(heard, 1);
}

TEST_F(SceneObjectTest, AListenerThatFailsKeepsTheEventFromNobody) {
    SceneObject* o = Spawn(R"({"name": "a", "Probe": {}, "children": [{"name": "b", "Probe": {}}]})");
    Probe *a = o->Get<Probe>(), *b = o->Find("b")->Get<Probe>();
    int heard = 0;
    a->onHit.Add(b, &Probe::Use);
    a->onHit.Add(a, [&](int) { heard++; });
    for (int round = 1; round <= 2; round++) {
        a->onHit.Raise(1);
        EXPECT_EQ(heard, round);
    }
    EXPECT_EQ(errors, "/a/b: Probe, as a listener: a reference to a SceneObject is none; thing isn't set\n");
}

TEST_F(SceneObjectTest, PlacesFollowAnchorsTurnsAndParents) {
    SceneObject* o = Spawn(R"({"name": "box", "size": [200, 100], "scale": 2, "angle": 90, "at": [10, 0], "children": [
        {"name": "corner", "anchor": "top right", "at": [-10, -10]},
        {"name": "strip", "anchor": "wide bottom", "pivot": "bottom", "size": [-20, 30],
         "children": [{"name": "end", "anchor": "right"}]}]})");
    auto expectAt = [&](const char* path, float x, float y) {
        Vec at = o->Find(path)->WorldAt();
        EXPECT_NEAR(at.x, x, 0.01f) << path;
        EXPECT_NEAR(at.y, y, 0.01f) << path;
    };
    expectAt("corner", 10 - 2 * 40, 2 * 90);
    EXPECT_EQ(o->Find("strip")->RectSize(), (Vec{180, 30}));
    expectAt("strip/end", 10 + 2 * 35, 2 * 90);

    SceneObject* corner = o->Find("corner");
    Vec before = corner->WorldAt();
    corner->SetParent(Scenes::Root(), true);
    EXPECT_NEAR((corner->WorldAt() - before).Length(), 0, 0.01f);
    EXPECT_NEAR(corner->scale.x, 2, 0.01f);
    EXPECT_NEAR(corner->angle, 90, 0.01f);
    o->SetParent(o->Find("strip"));
    EXPECT_NE(errors.find("can't be put below"), std::string::npos);
}

namespace {
// Does in each frame what a busy scene does: notes come and go, routines wait, tweens run, events are raised.
class Busy : public Component {
public:
    Ref<SceneObject> thing;
    Event<int> onBeat;
    int heard = 0;

    void Describe(Fields& fields) override { fields(FIELD(thing)); }

    void Start() override {
        onBeat.Add(this, [this](int) { heard++; });
    }

    void Update() override {
        thing->SetActive(!thing->IsActive());
        MoveX(thing, 1, 0.05f).OnEnd(this, &Busy::OnMoved);
        StartRoutine(Waits());
        onBeat.Raise(1);
    }

    void OnMoved() { heard++; }

    Routine Waits() {
        co_yield NextFrame();
        co_yield Seconds(0.03);
        heard++;
    }
};

COMPONENT(Busy, Component);
} // namespace

TEST_F(SceneObjectTest, ASettledFrameAsksForNoMemory) {
    SceneObject* o = Spawn(R"({"name": "a", "Busy": {"thing": "b"}, "children": [{"name": "b", "children": [{"name": "c"}]}]})");
    Step(50, 0.016);
    long before = Allocations();
    Step(100, 0.016);
    EXPECT_EQ(Allocations() - before, 0);
    EXPECT_GT(o->Get<Busy>()->heard, 300);
}
