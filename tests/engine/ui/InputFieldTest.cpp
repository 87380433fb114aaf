/*
 * Types into text fields by simulated keys and touches and checks their value, caret and focus.
 * Type and Press hand their input to Input and let a frame pass, in which the field with the focus
 * takes it. A test that calls Input directly gathers several keys for one frame, whose order must
 * then be kept. When a field loses the focus or is closed by Enter, its value and a full stop are
 * added to `ended`, so "one.two." tells of two fields and their order.
 */
#include "engine/ui/InputField.h"
#include "engine/draw/FontsTest.h"
#include "engine/draw/Text.h"
#include "engine/platform/Input.h"

class InputFieldTest : public FontsTest {
protected:
    InputFieldTest() { field = MakeField({}); }

    // Left to the base class, this would happen after `ended` is destroyed, while the listener
    // still writes to it.
    ~InputFieldTest() override { canvas->DestroyNow(); } // a field that still has the focus tells of its end

    InputField* MakeField(Vec at) {
        SceneObject* object = Make("Field", canvas, at, {300, 80});
        // The object sleeps until label, hint and listener are in place, so the field never
        // becomes active half built.
        object->SetActive(false);
        auto* made = object->Add<InputField>();
        made->label = Make<Text>("Label", object, {}, {280, 60});
        made->hint = Make<Text>("Hint", object, {}, {280, 60});
        made->onEnded.Add(made, [this](const std::string& value) { ended += value + "."; });
        object->SetActive(true);
        Step();
        return made;
    }

    static void Type(const std::string& text) {
        Input::PutText(text);
        Step();
    }

    static void Press(std::initializer_list<Input::Key> keys) {
        for (Input::Key key : keys)
            for (bool isDown : {true, false}) {
                Input::PutKey(key, isDown);
                Step();
            }
    }

    InputField* field;
    std::string ended;
};

TEST_F(InputFieldTest, EditsWholeCharacters) {
    Type("unheard");
    EXPECT_EQ(field->value, "") << "the field hasn't been touched";
    EXPECT_TRUE(field->hint->object->IsActive());
    Tap({});
    // These characters take one to four bytes each, so a step or deletion by bytes would leave
    // broken text.
    Type("aé犬🦊");
    EXPECT_FALSE(field->hint->object->IsActive());
    Press({Input::LEFT, Input::BACKSPACE});
    EXPECT_EQ(field->value, "aé🦊");
    // Three steps lead to the very start, where Backspace has nothing to delete.
    Press({Input::LEFT, Input::LEFT, Input::LEFT, Input::BACKSPACE});
    Type("<b>\xff\n");
    EXPECT_EQ(field->value, "<b>aé🦊") << "broken bytes and new lines are left out";
    // The caret stands behind "<b>" with three characters to go; the fourth step stays at the end.
    Press({Input::RIGHT, Input::RIGHT, Input::RIGHT, Input::RIGHT, Input::BACKSPACE, Input::BACKSPACE});
    EXPECT_EQ(field->value, "<b>a");
    EXPECT_EQ(field->label->text, "<b>a");
    Press({Input::ENTER});
    Type("late");
    EXPECT_EQ(ended, "<b>a.");
    EXPECT_EQ(field->value, "<b>a");
}

TEST_F(InputFieldTest, TakesQuickKeysInTheirOrderAndTabLeadsOn) {
    InputField *other = MakeField({0, -200}), *covered = MakeField({0, 300});
    Make<Image>("Cover", canvas, {0, 300}, {320, 90});
    field->Focus();
    Input::PutText("abc");
    // No frame passes here, so letters and keys wait together: "abc" shrinks to "a", "d" makes it
    // "ad", and what follows the tab goes to the next field.
    for (auto key : {Input::BACKSPACE, Input::BACKSPACE}) Input::PutKey(key, true);
    Type("d\te");
    EXPECT_EQ(field->value, "ad");
    Type("f");
    EXPECT_EQ(other->value, "ef");
    // Tab passes over the covered field and comes round to the first, where typing goes on at the
    // end.
    Type("\tg");
    EXPECT_EQ(field->value, "adg");
    EXPECT_EQ(covered->value, "");
    EXPECT_EQ(ended, "ad.ef.");
}

TEST_F(InputFieldTest, WhatIsTypedReplacesAllThatIsMarked) {
    // The caret's object doubles as the mark: wider than 20, it covers text.
    auto isMarkSeen = [this] { return field->label->object->Find("Caret")->RectSize().x > 20; };
    field->limit = 4;
    field->Focus();
    Type("abcd");
    EXPECT_FALSE(isMarkSeen());
    // The control character 1 marks the whole text.
    Type("\1");
    EXPECT_TRUE(isMarkSeen());
    Type("\n");
    EXPECT_EQ(field->value, "abcd") << "a line's end can't take the place of the text";
    // The field is full at four characters, so this fits only because the marked text goes first.
    Type("efg");
    EXPECT_EQ(field->value, "efg");
    EXPECT_FALSE(isMarkSeen());
    Type("\1");
    // Left drops the mark and puts the caret at the start, so "d" lands before "efg".
    Press({Input::LEFT});
    Type("d");
    EXPECT_EQ(field->value, "defg");
    for (const char* key : {"\b", "\x7f"}) {
        Type(Join("all\1", key));
        EXPECT_EQ(field->value, "");
    }
}

TEST_F(InputFieldTest, TheArrowsGoWhereTheyPointInHebrew) {
    field->Focus();
    Type("שלם");
    // Hebrew runs to the left, so the caret stands at the left end after typing. Right leads back
    // over the last letter, and the new one goes before it.
    Press({Input::RIGHT});
    Type("ו");
    EXPECT_EQ(field->value, "שלום");
    Press({Input::LEFT});
    Type(" ");
    EXPECT_LT(field->label->PlaceOf(5).x, field->label->PlaceOf(4).x) << "the caret goes on behind a space";
}

TEST_F(InputFieldTest, KeepsItsLimitAndLines) {
    field->limit = 4;
    field->hasLines = true;
    field->Focus();
    Type("あいう");
    Press({Input::ENTER});
    Type("え");
    // The limit counts characters, not bytes: three letters and the line's end make four, and the
    // next letter is refused.
    EXPECT_EQ(field->value, "あいう\n");
    EXPECT_TRUE(field->HasFocus());
    field->SetValue("12345");
    EXPECT_EQ(field->value, "1234");
}

TEST_F(InputFieldTest, AListenerMayWriteBackAnotherValue) {
    field->onChanged.Add(field, [this](const std::string& value) {
        std::string digits;
        for (char c : value)
            if (c >= '0' && c <= '9') digits += c;
        // This changes the value while the field is still reporting a change. "1a2" becomes "12",
        // and the caret must still be behind the 2 for the next digit to make "123".
        field->SetValue(digits);
    });
    field->Focus();
    Type("1a2");
    Type("b3");
    EXPECT_EQ(field->value, "123");
    EXPECT_EQ(field->label->text, "123");
}

TEST_F(InputFieldTest, TheFocusFollowsTheTouch) {
    InputField* other = MakeField({0, -200});
    Tap({});
    Type("one");
    Tap({0, -200});
    EXPECT_FALSE(field->HasFocus());
    Type("two");
    Tap({0, 400});
    EXPECT_FALSE(other->HasFocus());
    EXPECT_EQ(ended, "one.two.");

    Tap({-140, 0}); // puts the caret where it touches
    Type("x");
    Tap({140, 0});
    Type("y");
    EXPECT_EQ(field->value, "xoney");
    field->object->SetActive(false);
    EXPECT_FALSE(field->HasFocus());
}

TEST_F(InputFieldTest, ALongLetterKeepsItsCaretInSight) {
    Text* label = field->label.Get();
    field->object->SetActive(false);
    field->hasLines = true;
    label->height = Text::TOP;
    field->object->SetActive(true);
    field->Focus();
    // The text scrolls by moving its label, so the caret's place in the field is the label's place
    // plus that in the text. The label is 60 high, which puts its edges at -30 and 30.
    auto caretAt = [&](int character) { return label->object->at.y + label->PlaceOf(character).y; };
    for (int line = 0; line < 5; line++) {
        Type("one more line of words");
        EXPECT_GE(caretAt(999), -30) << line;
        EXPECT_LE(caretAt(999), 10) << line;
    }
    Press({Input::HOME});
    EXPECT_GT(caretAt(0), 0);
    EXPECT_LE(caretAt(0), 30);
}

TEST_F(InputFieldTest, ALongLineKeepsItsCaretInSight) {
    field->Focus();
    Type("a line that is much longer than the field is wide");
    Text* label = field->label.Get();
    auto caretAt = [&](int character) { return label->object->at.x + label->PlaceOf(character).x; };
    // 140 is half the label's width of 280: the end of the line stands at the right edge, and Home
    // brings its start to the left one.
    EXPECT_NEAR(caretAt(99), 140, 0.1f);
    Press({Input::HOME});
    EXPECT_NEAR(caretAt(0), -140, 0.1f);
    field->SetValue("short");
    Step();
    // A text that fits again must not stay scrolled.
    EXPECT_EQ(label->object->at.x, 0);
}
