/*
 * Drags, throws and turns the wheel over ScrollViews and compares how far they have scrolled.
 * Offset counts canvas units from the content's upper or left end, Range is the most it can be at
 * rest, and Position is the share of it from 0 to 1. As y points up, a finger that moves up makes
 * the offset larger. A button as high as the content counts clicks, so a test can tell whether a
 * touch was taken as a scroll or as a click.
 */
#include "engine/ui/Button.h"
#include "engine/ui/Layout.h"
#include "engine/ui/MenuTest.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"

namespace {
class ScrollTest : public MenuTest {
protected:
    int clicks = 0;

    // 400 x 600 units of something longer, with a button in its middle.
    ScrollView* MakeView(Vec contentSize, SceneObject* parent = nullptr, Vec size = {400, 600}) {
        ScrollView* view = Make<ScrollView>("View", parent ? parent : canvas, {}, size);
        view->content = Make("Content", view->object, {}, contentSize);
        Button* button = Make<Button>("Row", view->content.Get(), {}, {400, contentSize.y});
        button->onClick.Add(button, [this] { clicks++; });
        // A view scrolls only along an axis on which its content is larger: 400 x 5000 in 400 x
        // 600 moves up and down but not sideways. Tests with content that grows later have to set
        // this themselves.
        view->isHorizontal = contentSize.x > size.x;
        view->isVertical = contentSize.y > size.y;
        Step();
        return view;
    }

    // Press and Lift run their frame at a rate of 60, so a throw at another rate has to put its
    // first and last touch itself.
    static void Throw(Vec from, Vec to, double seconds, double rate = 60) {
        Touched(Touch::BEGAN, from);
        Step(1, rate);
        Drag(from, to, seconds, rate);
        Touched(Touch::ENDED, to);
        Step(1, rate);
    }
};
} // namespace

TEST_F(ScrollTest, ADragScrollsAndATrembleClicks) {
    ScrollView* view = MakeView({400, 5000});
    Press({0, 0});
    Drag({0, 0}, {3, 15}, 0.1); // 1.4 mm on a small phone
    Lift({3, 15});
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(view->Offset().y, 0);

    Press({0, -100});
    Drag({0, -100}, {0, 200}, 0.5);
    EXPECT_NEAR(view->Offset().y, 300, 20); // the view follows the finger only after a few units
    // At offset 0 the upper edges meet, with the content's middle at 300 - 2500 = -2200; scrolling
    // lifts it by the offset.
    EXPECT_NEAR(view->content->LocalAt().y, 300 - 2500 + view->Offset().y, 0.01);
    // Without this rest the finger would leave at speed and the view would go on as after a throw.
    Step(10); // the finger rests
    Lift({0, 200});
    float offset = view->Offset().y;
    Step(10);
    EXPECT_EQ(view->Offset().y, offset);
    EXPECT_EQ(clicks, 1);
}

TEST_F(ScrollTest, AThrowGoesAsFarAtAnyFrameRate) {
    std::vector<float> ends;
    for (double rate : {30., 60., 144.}) {
        ScrollView* view = MakeView({400, 50000});
        // 400 units in 0.2 s are 2000 units a second. The drag itself accounts for about 400 of
        // the 1400 expected below, and the run after it for about 1000.
        Throw({0, -200}, {0, 200}, 0.2, rate);
        EXPECT_TRUE(view->IsMoving());
        double seconds = 0;
        // The limit of 10 seconds ends the loop even if the view never comes to rest.
        for (; view->IsMoving() && seconds < 10; seconds += 1 / rate) Step(1, rate);
        EXPECT_GT(seconds, 1);
        EXPECT_LT(seconds, 4);
        ends.push_back(view->Offset().y);
        // Removed at once, so that the next throw doesn't meet the old view in the same place.
        view->object->DestroyNow();
    }
    EXPECT_NEAR(ends[0], 1400, 150); // 2000 units a second, run out
    EXPECT_NEAR(ends[0], ends[1], 15);
    EXPECT_NEAR(ends[1], ends[2], 15);
}

TEST_F(ScrollTest, TheEndsAreSoft) {
    ScrollView* view = MakeView({400, 1000});
    Press({0, 0});
    Drag({0, 0}, {0, -300}, 0.3);
    // Beyond the end the content follows the finger by less than half: 300 units of drag move it
    // between 50 and 150. Position stays within 0 to 1 meanwhile.
    EXPECT_LT(view->Offset().y, -50);
    EXPECT_GT(view->Offset().y, -150);
    EXPECT_EQ(view->Position().y, 0);
    Lift({0, -300});
    Step(60);
    EXPECT_EQ(view->Offset().y, 0);

    float furthest = 0;
    // 5000 units a second against a range of only 1000 - 600 = 400. The view has to overshoot, but
    // by less than 300, and then settle at exactly 400.
    Throw({0, -250}, {0, 250}, 0.1); // against the other end
    for (int i = 0; i < 120; i++) {
        Step();
        furthest = std::max(furthest, view->Offset().y);
    }
    EXPECT_GT(furthest, 420);
    EXPECT_LT(furthest, 700);
    EXPECT_EQ(view->Offset().y, 400);
    EXPECT_FALSE(view->IsMoving());
}

TEST_F(ScrollTest, ATouchStopsAThrowAndIsNoClick) {
    ScrollView* view = MakeView({400, 50000});
    Throw({0, -200}, {0, 200}, 0.2);
    Step(10);
    // The button fills the content, so this touch lies on it as well. It must only stop the view,
    // while the tap at the end, on a view at rest, clicks.
    Press({0, 0});
    float stopped = view->Offset().y;
    Step(10);
    EXPECT_EQ(view->Offset().y, stopped);
    Lift({0, 0});
    Step(10);
    EXPECT_EQ(view->Offset().y, stopped);
    EXPECT_EQ(clicks, 0);
    Tap({0, 0});
    EXPECT_EQ(clicks, 1);
}

TEST_F(ScrollTest, TheWheelMovesWhatLiesUnderThePointer) {
    ScrollView* page = MakeView({400, 3000});
    ScrollView* tabs = MakeView({2000, 100}, page->content.Get(), {400, 100});
    // The page's content has its middle at 300 - 1500 = -1200, so the tabs appear at 1400 - 1200 =
    // 200 and the slider at 1250 - 1200 = 50.
    tabs->object->at.y = 1400;
    Slider* volume = Make<Slider>("Volume", page->content.Get(), {0, 1250}, {400, 100});
    Step();
    auto turn = [](Vec at, float notches) {
        Input::PutWheel({Canvas::ToPixels() * (at * (1 / Canvas::UNITS)), {0, notches}});
        Step(20);
    };
    turn({0, 200}, 3); // over the tabs, which only scroll sideways
    EXPECT_GT(tabs->Offset().x, 300);
    EXPECT_EQ(page->Offset().y, 0);
    // The tabs can scroll by 2000 - 400 = 1600. A turn that goes past their end isn't handed on to
    // the page; only the next turn, which starts at the end, is.
    turn({0, 200}, 30);
    EXPECT_EQ(tabs->Position().x, 1);
    EXPECT_EQ(page->Offset().y, 0);
    turn({0, 200}, 1);
    EXPECT_GT(page->Offset().y, 100) << "the tabs have nothing more to show";
    // The page has moved by more than 100, so the slider no longer lies at 50 until this brings it
    // back.
    page->SetOffset({});
    turn({0, 50}, 1);
    EXPECT_GT(page->Offset().y, 100);
    EXPECT_EQ(volume->value, 0);
    turn({0, 50}, -9);
    EXPECT_EQ(page->Offset().y, 0);
    turn({300, 0}, 1); // beside the view
    EXPECT_EQ(page->Offset().y, 0);
}

TEST_F(ScrollTest, TheDirectionOfADragDecidesBetweenNestedViews) {
    ScrollView* page = MakeView({400, 3000});
    ScrollView* tabs = MakeView({2000, 100}, page->content.Get(), {400, 100});
    tabs->object->at.y = 1400;
    Slider* volume = Make<Slider>("Volume", page->content.Get(), {0, 1250}, {400, 100});
    volume->value = 0.25f;
    Step();
    Press({0, 200}); // on the tabs
    // Mostly sideways, so the tabs take the finger and keep it, though the next drag goes 90 units
    // straight up.
    Drag({0, 200}, {-100, 210}, 0.2);
    Drag({-100, 210}, {-100, 300}, 0.2); // the first movement has decided the direction
    Lift({-100, 300});
    EXPECT_NEAR(tabs->Offset().x, 100, 20);
    EXPECT_EQ(page->Offset().y, 0);

    Press({0, 50}); // on the slider, which gets its old value back once the page scrolls
    // The press alone sets the slider to its middle. When the upward drag then turns out to be a
    // scroll, the value has to return to 0.25.
    EXPECT_FLOAT_EQ(volume->value, 0.5f);
    Drag({0, 50}, {5, 150}, 0.2);
    Lift({5, 150});
    EXPECT_NEAR(page->Offset().y, 100, 20);
    EXPECT_EQ(volume->value, 0.25f);
}

TEST_F(ScrollTest, TellsWhenItMovesAndWhenItStops) {
    ScrollView* view = MakeView({400, 1600});
    int scrolled = 0, stopped = 0;
    view->onScrolled.Add(view, [&] { scrolled++; });
    view->onStopped.Add(view, [&] { stopped++; });
    // A position of 2 is cut to 1, which is 1600 - 600 = 1000 units. A jump also counts as one
    // movement with one stop.
    view->SetPosition({0, 2});
    EXPECT_EQ(view->Offset(), (Vec{0, 1000}));
    Step(3);
    EXPECT_EQ(scrolled, 1);
    EXPECT_EQ(stopped, 1);
    view->ScrollTo({0, 500}, 0.5f);
    // 15 of the 30 frames: halfway from 1000 to 500 is 750, a position of 0.75. The stop may be
    // told only after the remaining frames.
    Step(15);
    EXPECT_NEAR(view->Position().y, 0.75f, 0.01);
    EXPECT_EQ(stopped, 1);
    Step(20);
    EXPECT_EQ(view->Offset().y, 500);
    EXPECT_EQ(stopped, 2);
}

TEST_F(ScrollTest, RevealsTheRowThatIsAskedFor) {
    ScrollView* view = MakeView({400, 10});
    // Content of 10 units is smaller than the view, so MakeView has left scrolling off.
    view->isVertical = true;
    view->content->pivot = {0.5f, 1};
    Layout* rows = view->content->Add<Layout>();
    rows->grows = true;
    rows->gap = 10;
    for (int i = 0; i < 20; i++) Make("Row", rows->object, {}, {400, 90});
    // Child 0 is the button of 10 units, so row 10 spans 920 to 1010. Its middle at 965 is brought
    // to the view's middle: 965 - 300 = 665. Row 1 would give less than 0 and row 20 more than the
    // range of 2010 - 600 = 1410, so both stop at the ends. No Step comes before, so Reveal has to
    // work with rows that no frame has laid out yet.
    for (auto [row, offset] : {std::pair(1, 0.f), {10, 665.f}, {20, 1410.f}}) {
        view->Reveal(*rows->object->Children()[row]);
        EXPECT_NEAR(view->Offset().y, offset, 0.1) << row;
    }
}

TEST_F(ScrollTest, AViewAndASliderFollowEachOther) {
    ScrollView* view = MakeView({400, 50000});
    Slider* slider = Make<Slider>("Place", canvas, {300, 0}, {40, 600});
    slider->from = Slider::TOP;
    // Each listener sets the other control, so a change must come to rest instead of going round
    // in circles.
    slider->onChanged.Add(slider, [&](float value) { view->SetPosition({0, value}); });
    view->onScrolled.Add(slider, [&] { slider->SetValue(view->Position().y); });
    Throw({0, -200}, {0, 200}, 0.2);
    Step(200);
    EXPECT_GT(view->Offset().y, 1000);
    EXPECT_FLOAT_EQ(slider->value, view->Position().y);
    // The slider stands beside the view, and its middle means 0.5 of a range of 50000 - 600 =
    // 49400.
    Press({300, 0});
    EXPECT_NEAR(view->Offset().y, 49400 / 2, 1);
    Lift({300, 0});
}

TEST_F(ScrollTest, TheRangeFollowsAGrowingLayoutInTheSameFrame) {
    ScrollView* view = MakeView({400, 700});
    Layout* layout = view->content->Add<Layout>();
    layout->grows = true;
    for (int i = 0; i < 5; i++) Make("More", view->content.Get(), {}, {400, 300});
    Step();
    // The button of 700 units is a child of the layout too, so it counts along with the five new
    // ones.
    EXPECT_EQ(view->Range().y, 700 + 5 * 300 - 600);
    EXPECT_EQ(view->content->LocalAt().y + view->content->size.y / 2, 300); // the content's upper edge lies at the view's
}
