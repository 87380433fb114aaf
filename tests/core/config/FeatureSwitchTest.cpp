/*
 * Checks the components that decide whether a scene object is shown. The first test lets the
 * service's answer arrive while an object already stands in the scene, the second asks single
 * conditions directly, and the third drives a manager that applies a condition to a list of
 * objects after a delay. The tables hold pieces of JSON that are put into an object's description,
 * so a case looks the way a scene would declare it.
 */
#include "core/config/ConfigTest.h"
#include "core/config/ObjectEnableConditions.h"
#include "engine/platform/Screen.h"

class FeatureSwitchTest : public ConfigTest {};

TEST_F(FeatureSwitchTest, ObjectsFollowTheirFeature) {
    // A value from the service beats the default. FOOD_MODE takes its default from the variable it
    // names: EVENT_XMAS alone gives off, EVENT_XMAS sent as "2" gives on, and an unknown name
    // leaves the object on.
    struct {
        const char* controller;
        std::map<std::string, std::string> values;
        bool isOn;
    } const cases[] = {
        {R"("ObjectEnableController": {"name": "NOTE_UP_MODE"})", {}, true},
        {R"("ObjectEnableController": {"name": "NOTE_UP_MODE", "DEFAULT": 0})", {}, false},
        {R"("ObjectEnableController": {"name": "NOTE_UP_MODE"})", {{"ONOTEUP", "0"}}, false},
        {R"("ObjectEnableController": {"name": "CHARACTER_BUILDER_ENABLE"})", {{"CHARBUILDEN", "0"}, {"ONOTEUP", "1"}}, false},
        {R"("ObjectEnableController": {"name": "FOOD_MODE", "defaultVariableName": "EVENT_XMAS"})", {}, false},
        {R"("ObjectEnableController": {"name": "FOOD_MODE", "defaultVariableName": "EVENT_XMAS"})", {{"EVENT_XMAS", "2"}}, true},
        {R"("ObjectEnableController": {"name": "FOOD_MODE", "defaultVariableName": "NO_SUCH"})", {}, true},
        {R"("GroupObjectEnableController": {"name": "CUSTOM_MAP_OR_SONG", "objectEnableConfigValues": [2, 3]})", {}, false},
        {R"("GroupObjectEnableController": {"name": "CUSTOM_MAP_OR_SONG", "objectEnableConfigValues": [2, 3]})",
         {{"CUSTOMMOS", "3"}},
         true},
        {R"("ObjectEnableByPlayerPref": {"key": "seen", "value": "yes"},
            "ObjectEnableController": {"othersObjectEnableCondition": ["."]})",
         {},
         false},
    };

    for (auto& c : cases) {
        // The service is silent at first, so the object is judged without the values of the case.
        StartRun({}, false);
        SceneObject* shown = Spawn(Join("{\"name\": \"s\", ", c.controller, "}"));
        Step();
        // The answer comes while the object stands in the scene, and may bring it back.
        service->values = c.values;
        service->isReady = true;
        Step();
        EXPECT_EQ(shown->IsActive(), c.isOn) << c.controller;
        shown->DestroyNow();
    }
    EXPECT_EQ(errors, "");
}

TEST_F(FeatureSwitchTest, ConditionsLookAtModeConfigurationSettingsAndScreen) {
    std::string error;
    // Higher than wide, which makes PORTRAIT hold and LANDSCAPE fail below.
    Screen::Open(Screen::NONE, 720, 1280, error);
    // The function is static and outlives the test, which is why the end of the test sets it
    // again.
    ObjectEnableByGameModeCondition::currentGameMode = [] { return GameMode::Food; };
    Settings::SetText("seen", "yes");

    // Without a conditionMode all variables must be on: MAX_HEALTH with EVENT_XMAS fails, while
    // the same two pass with OR. An unknown name doesn't count as off. An empty list is true when
    // all are needed and false with OR.
    struct {
        const char* condition;
        bool isEnabled;
    } const cases[] = {
        {R"("ObjectEnableByGameModeCondition": {"gameModes": ["StoryMode", "Food"]})", true},
        {R"("ObjectEnableByGameModeCondition": {"gameModes": ["StoryMode", "Food"], "notInMode": true})", false},
        {R"("ObjectEnableByGameModeCondition": {"gameModes": ["StoryMode"]})", false},
        {R"("ObjectEnableByMultiGameConfig": {"gameConfigVariableName": ["MAX_HEALTH", "NO_SUCH"]})", true},
        {R"("ObjectEnableByMultiGameConfig": {"gameConfigVariableName": ["MAX_HEALTH", "EVENT_XMAS"]})", false},
        {R"("ObjectEnableByMultiGameConfig": {"gameConfigVariableName": ["EVENT_XMAS", "MAX_HEALTH"], "conditionMode": "OR"})",
         true},
        {R"("ObjectEnableByMultiGameConfig": {"gameConfigVariableName": ["EVENT_XMAS"], "conditionMode": "OR"})", false},
        {R"("ObjectEnableByMultiGameConfig": {})", true},
        {R"("ObjectEnableByMultiGameConfig": {"conditionMode": "OR"})", false},
        {R"("ObjectEnableByPlayerPref": {"key": "seen", "value": "yes"})", true},
        {R"("ObjectEnableByPlayerPref": {"key": "seen", "value": "no"})", false},
        {R"("ObjectEnableByScreenOrientation": {"screenOrientationAvaiables": ["PORTRAIT"]})", true},
        {R"("ObjectEnableByScreenOrientation": {"screenOrientationAvaiables": ["LANDSCAPE"]})", false},
    };

    for (auto& c : cases) {
        SceneObject* o = Spawn(Join("{\"name\": \"s\", ", c.condition, "}"));
        EXPECT_EQ(o->Get<BaseObjectEnableCondition>()->IsEnabled(), c.isEnabled) << c.condition;
    }
    ObjectEnableByGameModeCondition::currentGameMode = [] { return GameMode::FreePlay; };
    EXPECT_EQ(errors, "");
}

TEST_F(FeatureSwitchTest, AManagerSwitchesItsObjectsEachTimeItIsShown) {
    SceneObject* o = Spawn(R"({"name": "s", "children": [{"name": "A"}, {"name": "B", "active": false}],
        "ObjectEnableByPlayerPref": {"key": "seen", "value": "yes"},
        "ObjectEnableManager": {"objectEnables": ["."], "listObject": ["A", "B"], "delay": 0.5}})");
    SceneObject *a = o->Find("A"), *b = o->Find("B");
    // Three steps are still within the delay of 0.5, seven are past it. Nothing is stored under
    // "seen", so the condition then fails and A goes.
    Step(3);
    EXPECT_TRUE(a->IsActive());
    Step(4);
    EXPECT_FALSE(a->IsActive());
    // SetEnable makes the condition true, and hiding and showing the object lets the manager act
    // on it. B was inactive from the start, so the manager also switches objects on.
    Action{o, "SetEnable", true}.Do();
    o->SetActive(false);
    o->SetActive(true);
    Step(7);
    EXPECT_TRUE(a->IsActive() && b->IsActive());

    // Without a list the manager switches its own object. There is no delay either: the object is
    // already off when SetActive(true) returns, with no step between.
    SceneObject* alone = Spawn(R"({"name": "s", "ObjectEnableByPlayerPref": {"key": "other"},
        "ObjectEnableManager": {"objectEnables": ["."]}})");
    EXPECT_TRUE(alone->IsActive());
    Action{alone, "SetEnable", std::string("no")}.Do();
    alone->SetActive(false);
    alone->SetActive(true);
    EXPECT_FALSE(alone->IsActive());
    EXPECT_EQ(errors, "");
}
