/*
 * Checks who gets a touch or a key when sheets, the common popup and a screen lie over each other.
 * The fixture builds a screen that counts what reaches it and puts two closed sheets above it; the
 * tests open these, press keys or tap beside them, and compare the sheets that are open with the
 * counters. Game time is stopped throughout, so sheets have to move and close without it.
 */
#include "core/ui/Sheet.h"
#include "core/ui/CommonPopup.h"
#include "engine/Time.h"
#include "engine/draw/Text.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/MenuTest.h"

// Two of the game's own sheets over a screen with a way back, while the game stands still.
class SheetTest : public MenuTest {
protected:
    SheetTest() {
        Resources::Open(CONTENT_FOLDER);
        SceneObject* below = Resources::Spawn("ui/BackButton", canvas);
        below->Get<Button>()->onClick.Add(below->Get<Button>(), [this] { left++; });
        // Fills the screen to count touches that get through. It is made before the sheets, so
        // that they lie on top of it, and the second sheet lies on top of the first.
        Make<Button>("Below", canvas, {}, {640, 1200})->onClick.Add(canvas->Get<Canvas>(), [this] { touchedBelow++; });
        for (Ref<Sheet>* sheet : {&first, &second}) *sheet = Resources::Spawn("ui/Sheet", canvas)->Get<Sheet>();
        first->object->SetActive(false);
        second->object->SetActive(false);
        Time::scale = 0;
    }

    // Holds the key for one frame and lets it go, so that the next call counts as a new press. The
    // further frames give a sheet time to leave; 0 looks at it while it is still leaving.
    static void Back(int frames = 20) {
        Input::PutKey(Input::BACK, true);
        Step();
        Input::PutKey(Input::BACK, false);
        Step(frames);
    }

    std::string Open() const { return Join(first->IsOpen() ? "first " : "", second->IsOpen() ? "second" : ""); }

    static constexpr Vec BESIDE{0, 500};
    Ref<Sheet> first, second;
    int left = 0, touchedBelow = 0;
};

TEST_F(SheetTest, TheBackKeyTakesAwayWhatLiesOnTop) {
    first->Open();
    second->Open();
    CommonPopup::ins()->Show("", "Sure?", {{"Yes"}}, false);
    Step(20);
    Back();
    EXPECT_TRUE(CommonPopup::ins()->IsOpen()) << "the question has to be answered";
    EXPECT_EQ(Open(), "first second");
    CommonPopup::ins()->Hide();
    Step(20);
    first->object->SetActive(false);
    first->object->SetActive(true); // the last one to come, but not on top
    // The order on the screen decides, not the order of appearance: the second sheet closes
    // although the first was switched on after it.
    Back();
    EXPECT_EQ(Open(), "first ");
    EXPECT_FALSE(second->object->IsActive());
    Back();
    EXPECT_EQ(Open(), "");
    EXPECT_EQ(left, 0);
    Back();
    EXPECT_EQ(left, 1);
    EXPECT_EQ(errors, "");
}

TEST_F(SheetTest, ATouchMeantForTheScreenBelowDoesNotCloseANewSheet) {
    first->Open();
    Step(15); // a quarter of a second, in which it has come to rest
    Tap(BESIDE);
    EXPECT_EQ(Open(), "first ");
    Step(10);
    Tap(BESIDE);
    EXPECT_EQ(Open(), "");
}

TEST_F(SheetTest, NothingBelowASheetIsTouchedUntilItHasLeft) {
    first->Open();
    Step(30);
    Tap(BESIDE);
    EXPECT_EQ(Open(), "");
    // The sheet no longer counts as open, but it is still on its way out and has to swallow this
    // tap and the key.
    Tap(BESIDE);
    Back(0);
    EXPECT_EQ(touchedBelow + left, 0);
    first->Open(); // before it has gone
    Step(30);
    EXPECT_EQ(Open(), "first ");
    EXPECT_EQ(first->panel->at.y, 0);
    first->closesAround = false;
    Tap(BESIDE);
    EXPECT_EQ(Open(), "first ");
    first->Close();
    Step(30);
    Tap(BESIDE);
    // One touch in all got through: the last, after the sheet had left.
    EXPECT_EQ(touchedBelow, 1);
}

TEST_F(SheetTest, TheBackKeyOnlyEndsTyping) {
    first->Open();
    auto* field = Make("Field", first->panel.Get(), {}, {100, 40})->Add<InputField>();
    field->label = Make<Text>("Label", field->object, {}, {100, 40});
    field->Focus();
    Back();
    EXPECT_FALSE(field->HasFocus());
    EXPECT_EQ(Open(), "first ");
}

TEST_F(SheetTest, TheEnterKeyAnswersAMessageUnlessATextIsTyped) {
    std::string answers;
    auto* field = Make("Field", canvas, {}, {100, 40})->Add<InputField>();
    field->label = Make<Text>("Label", field->object, {}, {100, 40});
    CommonPopup::ins()->Show("", "Sure?", {{"Yes", [&] { answers += "yes "; }}, {"No", [&] { answers += "no "; }}}, false);
    Step(30);
    field->Focus();
    Step();
    // The first press belongs to the text field and leaves the message unanswered. The second
    // finds nobody typing and takes the first choice, "yes".
    for (const char* expected : {"", "yes "}) {
        Input::PutKey(Input::ENTER, true);
        Step();
        Input::PutKey(Input::ENTER, false);
        Step();
        EXPECT_EQ(answers, expected);
    }
}
