/*
 * Tests small interface parts one at a time: each test builds its objects from JSON or with Make,
 * drives the part through its methods, taps or steps, and reads back which objects are active,
 * where they are and how large. MenuTest steps at 60 frames a second, which the timed expectations
 * rest on. BannerArea and Screen hold state for the whole program, so the safe area test sets the
 * banner back to 0.
 */
#include "core/ui/BannerArea.h"
#include "core/ui/CheckBoxAnimation.h"
#include "core/ui/CustomSelectOptionUI.h"
#include "core/ui/LinePathUI.h"
#include "core/ui/NumberSprite.h"
#include "core/ui/ObjectDisplayController.h"
#include "core/ui/WorldObjectPositionController.h"
#include "engine/Time.h"
#include "engine/draw/Animator.h"
#include "engine/draw/Camera.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/MenuTest.h"
#include <algorithm>

class WidgetsTest : public MenuTest {};

TEST_F(WidgetsTest, ACheckBoxPlaysOnlyWhatThePlayerSwitches) {
    // The knob moves from 0 to 10 in one second, so its x tells how far the animation has played.
    Write(
        "Move.anim",
        R"({ "start": "In", "states": { "In": { "length": 1, "fade": 0, "parts": { "Knob": { "x": [[0, 0], [1, 10]] } } } } })");
    SceneObject* page = Spawn(R"({ "active": false, "children": [{ "name": "Box",
        "CheckBoxAnimation": { "enable": "On", "disable": "Off" }, "children": [
            { "name": "On", "Animator": { "controller": "Move" }, "children": [{ "name": "Knob" }] },
            { "name": "Off", "Animator": { "controller": "Move" }, "children": [{ "name": "Knob" }] } ] }] })");
    auto* box = page->Find("Box")->Get<CheckBoxAnimation>();
    // Gives -1 for a side that is switched off, a value the animation, from 0 to 10, can't
    // produce.
    auto knob = [&](const char* state) {
        return box->object->Find(state)->IsActive() ? box->object->Find(state)->Find("Knob")->at.x : -1;
    };
    auto expect = [&](float on, float off) {
        EXPECT_NEAR(knob("On"), on, 0.5f);
        EXPECT_NEAR(knob("Off"), off, 0.5f);
    };
    box->Init(false);
    page->SetActive(true);
    Step();
    // Init before the page is shown sets the state without playing it: the side for "off" stands
    // at its end at once.
    expect(-1, 10);
    box->Toggle();
    Step(31);
    // 31 frames are about half of the one-second animation, so the knob is halfway. A switch by
    // Toggle is played.
    expect(5, -1);
    page->SetActive(false); // the page is closed and opened again
    page->SetActive(true);
    Step();
    // Opening the page again must not replay the switch, so the knob is at the end after one
    // frame.
    expect(10, -1);
    Time::scale = 0;
    box->Toggle();
    Step();
    // With game time stopped an animation could not advance, so the toggle has to show its end at
    // once.
    expect(-1, 10);
    EXPECT_EQ(errors, "");
}

TEST_F(WidgetsTest, ANumberIsShownInDrawnDigits) {
    auto* number = Make<NumberSprite>("Number", canvas, {}, {});
    number->SetNumber(1);
    for (int i = 0; i < 3; i++) number->numberImages.push_back(Make<Image>("Digit", canvas, {}, {}));
    number->SetNumber(1);
    // Each call reports one thing: the first stops at the missing images, the second has images
    // but no sprites.
    EXPECT_EQ(errors, "NumberSprite: numberImages is empty\nNumberSprite: numberSprites is empty\n");
    for (int i = 0; i < 10; i++) number->numberSprites.push_back(std::make_shared<Sprite>());
    auto shown = [&](int value) {
        std::string digits;
        number->SetNumber(value);
        // Turns the pictures back into digits: the position of an image's sprite in the list is
        // the digit it shows. Hidden images are skipped.
        for (auto& image : number->numberImages)
            if (image->IsActive())
                digits += Join(std::ranges::find(number->numberSprites, image->sprite) - number->numberSprites.begin());
        return digits;
    };
    // Three images hold at most 999, so 123456 shows that. 12 hides one image, while 0 and
    // negative numbers hide them all.
    for (auto& [value, digits] : {std::pair{407, "407"}, {12, "12"}, {0, ""}, {-5, ""}, {123456, "999"}, {5, "5"}})
        EXPECT_EQ(shown(value), digits);
}

TEST_F(WidgetsTest, AChoiceEndsAtItsEndsOrGoesRound) {
    auto* choice = Make<CustomSelectOptionUI>("Choice", canvas, {}, {});
    choice->btnNext = Make<Button>("Next", canvas, {100, 0}, {80, 80});
    choice->btnPrevious = Make<Button>("Previous", canvas, {-100, 0}, {80, 80});
    for (const char* option : {"Easy", "Normal", "Hard"}) choice->optionObjs.push_back(Make(option, canvas, {}, {}));
    std::string chosen;
    choice->onNextAction.Add(choice, [&](int index) { chosen += Join("next ", index, " "); });
    choice->onPreviousAction.Add(choice, [&](int index) { chosen += Join("previous ", index, " "); });
    Step();
    auto expect = [&](int index, bool hasPrevious, bool hasNext) {
        for (int i = 0; i < 3; i++) EXPECT_EQ(choice->optionObjs[i]->IsActive(), i == index);
        EXPECT_EQ(choice->btnPrevious->IsActive(), hasPrevious);
        EXPECT_EQ(choice->btnNext->IsActive(), hasNext);
    };
    expect(0, false, true);
    Tap({100, 0});
    expect(1, true, true);
    choice->SetCurrentSelection(2);
    // 3 and -1 lie outside the three options and leave the choice at 2. Selecting from code calls
    // neither action, so nothing is added to chosen.
    choice->SetCurrentSelection(3);
    choice->SetCurrentSelection(-1);
    expect(2, true, false);
    // The button is hidden at the last option and its click must do nothing. The tap after it goes
    // from 2 back to 1.
    choice->btnNext->Click();
    Tap({-100, 0});
    EXPECT_EQ(chosen, "next 1 previous 1 ");

    choice->isCircleLoop = true;
    choice->SetCurrentSelection(2);
    // In a circle the step after 2 leads to 0 and the step before 0 leads to 2, so both buttons
    // stay visible.
    Tap({100, 0});
    expect(0, true, true);
    Tap({-100, 0});
    EXPECT_EQ(chosen, "next 1 previous 1 next 0 previous 2 ");
}

TEST_F(WidgetsTest, APathIsDrawnWithBarsThatAreUsedAgain) {
    auto* path = Make<LinePathUI>("Path", canvas, {}, {});
    path->container = Make("Bars", canvas, {}, {400, 400});
    path->linePrefab = Make<Image>("Bar", canvas, {}, {});
    path->linePrefab->object->SetActive(false);
    // The second round must find the same two bars. It would get more if DeleteAllLines kept the
    // old points or if hidden bars were not taken again.
    for (int round = 0; round < 2; round++) {
        for (Vec point : {Vec{0, 0}, {100, 0}, {100, 50}}) path->AddPoint(point);
        path->DrawLines();
        path->SetColor({1, 0, 0, 1});
        auto& bars = path->container->Children();
        ASSERT_EQ(bars.size(), 2u);
        // Three points give two bars, 5 units thick and centred between their ends: (0, 0) to
        // (100, 0) lies at (50, 0), and (100, 0) to (100, 50) lies at (100, 25).
        EXPECT_EQ(bars[0]->size, (Vec{100, 5}));
        EXPECT_EQ(bars[0]->LocalAt(), (Vec{50, 0}));
        EXPECT_EQ(bars[1]->size, (Vec{5, 50}));
        EXPECT_EQ(bars[1]->LocalAt(), (Vec{100, 25}));
        EXPECT_TRUE(bars[0]->IsActive() && bars[1]->IsActive());
        EXPECT_EQ(bars[1]->graphic->colour, (Colour{1, 0, 0, 1}));
        path->DeleteAllLines();
        EXPECT_FALSE(bars[0]->IsActive() || bars[1]->IsActive());
    }
}

TEST_F(WidgetsTest, WhatASightShowsComesAndGoesWithIt) {
    auto* sight = Make<ObjectDisplayController>("Sight", canvas, {}, {});
    SceneObject *with = Make("With", canvas, {}, {}), *without = Make("Without", canvas, {}, {});
    sight->Hide();
    // The lists are filled after the first Hide, so that Show makes the first change to these
    // objects. An empty entry is skipped.
    sight->listObjectsEnable = {with, nullptr};
    sight->listObjectsDisable = {without};
    sight->Show();
    EXPECT_TRUE(with->IsActive() && !without->IsActive());
    sight->Hide();
    EXPECT_TRUE(!with->IsActive() && without->IsActive());
}

TEST_F(WidgetsTest, TheSafeAreaKeepsClearOfNotches) {
    SceneObject* sheet = Spawn(R"({ "Canvas": {}, "CanvasHelper": {}, "children": [{ "name": "SafeArea", "anchor": "fill" }] })");
    SceneObject* panel = sheet->Find("SafeArea");
    Screen::Resize(1080, 2340);
    Screen::SetSafeArea({{0, 80}, {1080, 2240}});
    Step();
    // The anchors are shares of the screen height: 80 / 2340 = 0.0342 and 2240 / 2340 = 0.9573.
    EXPECT_NEAR(panel->anchorLow.y, 0.0342f, 1e-4f);
    EXPECT_NEAR(panel->anchorHigh.y, 0.9573f, 1e-4f);
    Screen::Resize(720, 1280);
    Step();
    EXPECT_EQ(panel->RectSize(), sheet->RectSize());

    BannerArea::heightDevideWidth = 0.15f; // nothing may lie below an ad
    Step();
    // Compared in pixels, because the units change with the banner: it takes 0.15 * 720 = 108 of
    // the 1280 pixels and leaves 1172.
    Rect seen = BoundsOf(panel->LocalRect(), Canvas::ToPixels() * panel->World());
    EXPECT_NEAR(seen.low.y, 0, 0.01f);
    EXPECT_NEAR(seen.high.y, 1280 - 0.15f * 720, 0.01f);
    EXPECT_NEAR(panel->RectSize().y, Canvas::REFERENCE.y, 0.01f) << "a panel has the height that screens are made for";
    BannerArea::heightDevideWidth = 0;
    Step();
    EXPECT_EQ(sheet->size, Canvas::SizeInUnits());
}

TEST_F(WidgetsTest, ThingsOfTheStageStayAtTheEdgesOfTheView) {
    auto* camera = Make<Camera>("MapCamera", Scenes::Root(), {10, 20}, {}); // 5.625 x 10 units
    camera->size = 5;
    auto* thing = Make<WorldObjectPositionController>("Thing", Scenes::Root(), {11, 21}, {});
    thing->offsetPosition = {0, -1};
    float left = 10 - 2.8125f, right = 10 + 2.8125f;
    // The view reaches from y 15 to 25 and the offset is subtracted, so -1 lifts the rows to 26,
    // 21 and 16. The fifth entry repeats the fourth because that anchor moves nothing.
    Vec places[] = {{left, 26}, {11, 26}, {right, 26}, {left, 21}, {left, 21}, {right, 21}, {left, 16}, {11, 16}, {right, 16}};
    for (int i = 0; i < 9; i++) {
        thing->anchor = ScreenAnchor(i);
        thing->OnUpdatePosition();
        EXPECT_NEAR(thing->object->at.x, places[i].x, 1e-3f) << i; // in the centre the thing stays where it was
        EXPECT_NEAR(thing->object->at.y, places[i].y, 1e-3f) << i;
    }
}

TEST_F(WidgetsTest, SmallMovementsNeedNoCode) {
    SceneObject* all = Spawn(R"({ "children": [
        { "name": "Sway", "at": [50, 7], "MovingLopUI": { "range": 3 } },
        { "name": "Busy", "Spinner": { "Progress": ".", "RotationSpeed": -90 } },
        { "name": "Round", "angle": 30, "RotationLoop": { "timePerLoop": 4 } },
        { "name": "Shaken", "ShakeRandom": { "minTime": 1, "maxTime": 1 } },
        { "name": "Note", "HideOnDisable": {} } ] })");
    auto find = [&](const char* name) { return all->Find(name); };
    float least = 100, most = -100, shaken = 0;
    for (int i = 0; i < 240; i++) {
        // After step i, i + 1 frames have passed, so i = 59 is one full second and the whole loop
        // lasts four.
        Step();
        least = std::min(least, find("Sway")->at.x);
        most = std::max(most, find("Sway")->at.x);
        float turn = std::abs(find("Shaken")->angle);
        // With both times at 1 the object rests for a second, shakes, and rests again. The bounds
        // leave a few frames of room around the shaking.
        if (i < 58 || (i > 125 && i < 178)) EXPECT_NEAR(turn, 0, 0.01f) << i;
        shaken = std::max(shaken, turn);
        if (i == 59) EXPECT_NEAR(find("Busy")->angle, -90, 0.1f);
        // A turn in 4 seconds is 90 degrees a second, added to the 30 it was made with.
        if (i == 60) EXPECT_NEAR(find("Round")->angle, 120, 2);
    }
    // The range lies around 0 and not around the x of 50 it was made with; y is left alone.
    EXPECT_NEAR(least, -3, 0.1f);
    EXPECT_NEAR(most, 3, 0.1f);
    EXPECT_EQ(find("Sway")->at.y, 7);
    EXPECT_GT(shaken, 30);
    all->SetActive(false);
    all->SetActive(true);
    // The note switched itself off along with its parent, so it stays hidden when the parent comes
    // back.
    EXPECT_FALSE(find("Note")->IsActive());
}
