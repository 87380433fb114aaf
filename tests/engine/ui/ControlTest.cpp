/*
 * Puts buttons and sliders on a canvas, touches them with simulated fingers and checks who gets
 * the click. Press, Drag, Lift and Tap play a finger's way over several frames, while Touched only
 * reports an event, so that two of them can fall between the same two frames. Places are measured
 * from the middle of the canvas, and a control of width 100 reaches 50 to each side. Several tests
 * wait 30 frames between rounds, since a tap soon after another counts as part of a double tap.
 */
#include "engine/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/MenuTest.h"
#include "engine/ui/Slider.h"

namespace {
struct Lettering : Graphic { // anything that is drawn but no image

    void Paint(Painter&) override {}
};

COMPONENT(Lettering, Graphic);
} // namespace

class ControlTest : public MenuTest {};

// Which of two buttons in the same place is clicked, when something about them or between them is changed.
TEST_F(ControlTest, AFingerMeetsWhatThePlayerSees) {
    using O = SceneObject;

    struct Case {
        const char* name;
        std::function<void(O& back, O& front)> change;
        // The names of the clicked buttons, one after another; empty if the tap must reach
        // neither.
        std::string clicked;
    };

    auto add = [](SceneObject& o) { return Make<Image>("Cover", &o, {}, {50, 50}); };
    std::vector<Case> cases{
        {"the later one is on top", [](O&, O&) {}, "front"},
        {"turned round by the tree", [](O&, O& front) { front.PutFirst(); }, "back"},
        {"drawn later by its order", [](O& back, O&) { back.graphic->order = 1; }, "back"},
        {"on a higher sheet", [](O& back, O&) { back.Add<Canvas>()->sortingOrder = 5; }, "back"},
        {"inactive", [](O&, O& front) { front.SetActive(false); }, "back"},
        {"scaled to nothing", [](O&, O& front) { front.scale = {}; }, "back"},
        {"invisible", [](O&, O& front) { front.graphic->colour.a = 0; }, "back"},
        {"off, but in the way", [](O&, O& front) { front.Get<Button>()->isInteractable = false; }, ""},
        {"an icon belongs to its button", [&](O&, O& front) { add(front); }, "front"},
        {"a picture over both", [&](O&, O& front) { add(*front.Parent()); }, ""},
        {"one that lets touches through", [&](O&, O& front) { add(*front.Parent())->takesTouches = false; }, "front"},
        {"only an area", [](O&, O& front) { front.Remove(front.graphic); }, "front"},
        {"the other one's text reaches over it",
         [](O&, O& front) {
             // The button now spans 60 to 140 and no longer lies under the tap at 10, but its
             // label reaches from -200 to 400. Lettering outside its button must not catch the
             // touch.
             front.at.x = 100;
             Make<Lettering>("Label", &front, {}, {600, 50});
         },
         "back"},
        {"cut off there",
         [](O&, O& front) {
             // The window spans 150 to 250 in height and cuts off what lies outside, so at the
             // tap's height of 10 nothing of the front button is left.
             SceneObject* window = Make("Window", front.Parent(), {0, 200}, {100, 100});
             window->clips = true;
             front.SetParent(window, true);
         },
         "back"},
    };
    for (Case& c : cases) {
        SCOPED_TRACE(c.name);
        std::string clicked;
        SceneObject* both = Make("Both", canvas, {}, {});
        for (const char* name : {"back", "front"}) {
            Button* button = Make<Button>(name, both, {}, {80, 80});
            button->object->Add<Image>();
            // The name is captured by value, because the loop variable is gone when the click
            // comes.
            button->onClick.Add(button, [&clicked, name] { clicked += name; });
        }
        // The children stand in the order in which they were made: back first, then front.
        c.change(*both->Children()[0], *both->Children()[1]);
        Tap({10, 10});
        EXPECT_EQ(clicked, c.clicked);
        both->DestroyNow();
        Step(30); // so long that the next tap makes no double tap
    }
}

TEST_F(ControlTest, AClickNeedsTheFingerToBeLiftedInside) {
    int clicks = 0;
    Button* button = Make<Button>("Play", canvas, {}, {100, 80});
    Image* look = button->object->Add<Image>();
    button->onClick.Add(button, [&] { clicks++; });
    Press({0, 0});
    EXPECT_TRUE(button->IsPressed());
    EXPECT_FLOAT_EQ(look->colour.g, 0.8f);
    EXPECT_TRUE(Control::IsTaken(0));
    // The button ends at 50, so at 200 the finger is outside. It is no longer pressed, but the
    // finger still belongs to it.
    Drag({0, 0}, {200, 0}, 0.1);
    EXPECT_FALSE(button->IsPressed());
    EXPECT_FLOAT_EQ(look->colour.g, 1);
    Lift({200, 0});
    EXPECT_EQ(clicks, 0);
    EXPECT_TRUE(Control::IsTaken(0)); // whoever reads this frame's touches still has to know
    Step();
    EXPECT_FALSE(Control::IsTaken(0));

    Press({0, 0});
    Drag({0, 0}, {200, 0}, 0.1);
    // Coming back inside makes the press count again, so lifting the first finger there is a
    // click.
    Drag({200, 0}, {0, 0}, 0.1); // the finger comes back to the button
    Press({10, 0}, 1);           // a second finger is no second click
    Lift({10, 0}, 1);
    EXPECT_EQ(clicks, 0);
    Lift({0, 0});
    EXPECT_EQ(clicks, 1);
    Touched(Touch::BEGAN, {});
    Touched(Touch::ENDED, {}); // both events come between two frames
    Step(2);
    EXPECT_EQ(clicks, 2);
}

TEST_F(ControlTest, AFadeGoesOnWhileAButtonShowsItsState) {
    Button* button = Make<Button>("Buy", canvas, {}, {100, 80});
    Image* look = button->object->Add<Image>();
    look->colour = {0.5f, 1, 1, 0};
    button->isInteractable = false;
    Step();
    Fade(look, 1, 0.5f).With(Ease::LINEAR);
    Step(15);
    // Halfway through, the fade itself has reached 0.5. A button that is off shows this times 0.6,
    // and its red as 0.5 * 0.5 = 0.25. The two must be kept apart, or the fade would go on from
    // the dimmed colour.
    EXPECT_NEAR(look->colour.a, 0.5f * 0.6f, 0.001);
    EXPECT_FLOAT_EQ(look->colour.r, 0.25f);
    Step(20);
    button->isInteractable = true;
    Step();
    // The fade is over, and the button's look has its own red of 0.5 back, not the dimmed one.
    EXPECT_EQ(look->colour, (Colour{0.5f, 1, 1, 1}));
}

TEST_F(ControlTest, AClickMayRemoveWhatWasClicked) {
    // Four ways to go: at once, later, only the button without its object, or just inactive. The
    // plus turns each lambda into a plain function pointer, as a list needs one type.
    for (auto remove : {+[](Button* b) { b->object->Parent()->DestroyNow(); }, +[](Button* b) { b->object->Parent()->Destroy(); },
                        +[](Button* b) { b->object->Remove(b); }, +[](Button* b) { b->object->Parent()->SetActive(false); }}) {
        Button* button = Make<Button>("Close", Make("Popup", canvas, {}, {}), {}, {100, 80});
        int clicks = 0;
        button->onClick.Add(button, [&, button] {
            clicks++;
            // This comes last, since the button may no longer exist afterwards.
            remove(button);
        });
        Tap({});
        // The second tap must find no button, whichever way it went.
        Tap({});
        EXPECT_EQ(clicks, 1);
        Step(30); // so long that the next tap makes no double tap
    }
}

// A button that goes when it is clicked, before a larger one.
TEST_F(ControlTest, ADoubleTapIsMeantForWhatItsFirstTapMet) {
    // A second tap that comes soon and close by belongs to the first: after 15 frames at (10, -20)
    // the button below gets nothing. After 30 frames, or at (200, 0), it is a tap of its own and
    // reaches the one below. A button that stays gets both taps, even 2 frames apart.
    struct {
        int frames; // frames between the two taps
        Vec second;
        bool stays;
        int above, below;
    } const cases[] = {
        {15, {10, -20}, false, 1, 0}, {30, {10, -20}, false, 1, 1}, {15, {200, 0}, false, 1, 1}, {2, {10, -20}, true, 2, 0}};

    for (auto& c : cases) {
        int above = 0, below = 0;
        SceneObject* screen = Make("Screen", canvas, {}, {});
        Make<Button>("Below", screen, {}, {600, 600})->onClick.Add(canvas, [&] { below++; });
        auto* button = Make<Button>("Above", screen, {}, {100, 80});
        button->onClick.Add(canvas, [&, button] {
            above++;
            // Unless it stays, the button vanishes with its first click and uncovers the larger
            // one.
            button->object->SetActive(c.stays);
        });
        Tap({});
        Step(c.frames);
        Tap(c.second);
        EXPECT_EQ(above, c.above) << c.frames;
        EXPECT_EQ(below, c.below) << c.frames;
        screen->DestroyNow();
        Step(30);
    }
}

TEST_F(ControlTest, OfTwoFingersTheFirstOneOpensItsScreen) {
    std::string opened;
    for (const char* name : {"Left", "Right"}) {
        float x = name[0] == 'L' ? -100 : 100;
        Make<Button>(name, canvas, {x, 0}, {100, 80})->onClick.Add(canvas, [&, name] {
            opened += name;
            // This picture covers both buttons, so the right finger's button is hidden by the time
            // its lifting is dealt with, although both were pressed before.
            Make<Image>("Screen", canvas, {}, {640, 900});
        });
    }
    Press({-100, 0}, 0);
    Press({100, 0}, 1);
    Touched(Touch::ENDED, {-100, 0}, 0);
    Touched(Touch::ENDED, {100, 0}, 1); // both fingers are lifted in the same frame
    Step(2);
    EXPECT_EQ(opened, "Left");
}

TEST_F(ControlTest, ATouchEndsWithWhatItWasFor) {
    int clicks = 0;
    Button* button = Make<Button>("Next", canvas, {}, {100, 80});
    button->onClick.Add(button, [&] { clicks++; });
    Press({});
    button->object->SetActive(false);
    Step();
    EXPECT_FALSE(button->IsPressed());
    // The button is back before the finger is lifted, but the press was ended in between and
    // doesn't come to life again.
    button->object->SetActive(true);
    Lift({});
    EXPECT_EQ(clicks, 0);

    Write("scenes/Other.json", "{}");
    // The canvas is kept, so the button itself survives the change of scene; its press must not.
    Scenes::Keep(canvas);
    Press({});
    Scenes::Load("Other");
    Step(2);
    EXPECT_FALSE(button->IsPressed());
    Lift({});
    EXPECT_EQ(clicks, 0);
}

TEST_F(ControlTest, ASliderFollowsTheFinger) {
    struct Case {
        Slider::Edge from;
        bool isWhole;
        float value;
    };

    // The slider is 200 wide and 50 high, and the finger stops at (50, 5). From the left this is
    // (50 + 100) / 200 = 0.75, so 7.5 of 10, or 8 in whole numbers; from the right 2.5 is left.
    // From the bottom it is (5 + 25) / 50 = 0.6, so 6, and from the top 4.
    for (Case c : {Case{Slider::LEFT, false, 7.5f},
                   {Slider::RIGHT, false, 2.5f},
                   {Slider::LEFT, true, 8},
                   {Slider::BOTTOM, false, 6},
                   {Slider::TOP, false, 4}}) {
        Slider* slider = Make<Slider>("Volume", canvas, {}, {200, 50});
        slider->max = 10;
        slider->from = c.from;
        slider->isWhole = c.isWhole;
        slider->handle = Make("Handle", slider->object, {}, {20, 20});
        // -1 lies outside the slider's range, so a listener that is never called can't pass for
        // one that was.
        float changed = -1, released = -1;
        slider->onChanged.Add(slider, [&](float value) { changed = value; });
        slider->onReleased.Add(slider, [&](float value) { released = value; });
        Press({-90, 5});
        Drag({-90, 5}, {50, 5}, 0.1);
        EXPECT_FLOAT_EQ(changed, c.value);
        // A rounded value need not put the handle under the finger, so only the others are
        // compared.
        if (!c.isWhole) {
            bool isUpright = c.from == Slider::BOTTOM || c.from == Slider::TOP;
            Vec handle = slider->handle->LocalAt();
            EXPECT_FLOAT_EQ(isUpright ? handle.y : handle.x, isUpright ? 5 : 50);
        }
        Drag({50, 5}, {500, 300}, 0.1); // beyond the slider's ends
        Lift({500, 300});
        // Beyond the ends the value stays at the nearest limit: 10 or 0, depending on the side
        // from which the slider counts.
        EXPECT_EQ(released, c.from == Slider::LEFT || c.from == Slider::BOTTOM ? 10 : 0);
        slider->object->DestroyNow();
    }
}
