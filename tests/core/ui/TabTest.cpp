/*
 * Checks that switching a tab on switches its neighbours under the same TabController off, and
 * that the objects and the label of a tab follow its state. Headers are switched through
 * setActive; the field active is also set directly, to build states that setActive would not leave
 * behind.
 */
#include "core/config/GameConfig.h"
#include "core/ui/TabController.h"
#include "engine/EngineTest.h"
#include "engine/draw/Text.h"

class TabTest : public EngineTest {};

TEST_F(TabTest, OneTabAtMostIsOn) {
    SceneObject* bar = Spawn(R"({ "name": "Bar", "TabController": {}, "children": [
        { "name": "All", "TabHeader": { "active": true, "listObjActive": ["Songs", "Line"], "objInActive": "Off", "text": "Label" },
          "children": [{ "name": "Songs" }, { "name": "Line" }, { "name": "Off" }, { "name": "Label", "Text": {} }] },
        { "name": "New", "TabHeader": {} },
        { "name": "Hidden", "active": false, "TabHeader": { "active": true } } ] })");
    auto tab = [&](const char* name) { return bar->Find(name)->Get<TabHeader>(); };
    auto isShown = [&](const char* path) { return bar->Find(path)->IsActive(); };
    Text* label = bar->Find("All/Label")->Get<Text>();
    Step();
    EXPECT_TRUE(isShown("All/Songs") && isShown("All/Line") && !isShown("All/Off"));
    EXPECT_EQ(label->colour, GameConfig::mainColor);

    // The tab whose object is inactive has to be switched off too, or two would be on once it is
    // shown.
    tab("New")->setActive(true);
    EXPECT_TRUE(tab("New")->active && !tab("All")->active && !tab("Hidden")->active);
    EXPECT_TRUE(!isShown("All/Songs") && !isShown("All/Line") && isShown("All/Off"));
    EXPECT_EQ(label->colour, Colour());

    tab("Hidden")->active = true; // one that is on already leaves the others alone
    tab("New")->setActive(true);
    EXPECT_TRUE(tab("Hidden")->active);
    tab("New")->setActive(false);
    EXPECT_FALSE(tab("New")->active);

    SceneObject* late = tab("All")->object->Clone(bar); // switched on before it has started
    // No step has run since the clone was made, so setActive has to find the other tabs without
    // relying on the clone's start.
    late->Get<TabHeader>()->setActive(true);
    EXPECT_FALSE(tab("Hidden")->active);
    EXPECT_EQ(errors, "");
}
