/*
 * Follows three text effects in steps of a tenth of a second: typing a text in and clearing it,
 * running it through a box, and turning the pages of a text file. The first two share one label
 * inside a box, so a test drives one effect and reads the label's text, place and number of shown
 * characters.
 */
#include "core/ui/SetUITextFromFile.h"
#include "core/ui/TextAnimation.h"
#include "core/ui/TextScroller.h"
#include "engine/draw/FontsTest.h"
#include "engine/draw/Text.h"

class TextEffectsTest : public FontsTest {
protected:
    static void Step(int tenths = 1) { FontsTest::Step(tenths, 10); }

    SceneObject* box =
        Spawn(R"({ "size": [300, 40], "children": [{ "name": "Label", "size": [100, 40], "at": [7, 3], "Text": {} }],
        "TextAnimation": { "textUI": "Label", "timeDisplayBeforeHide": 1 },
        "TextScroller": { "uiText": "Label", "auToStart": false, "numberTextDupplicate": 3 } })");
    // Declared after box because members are initialised in that order and this one searches the
    // box.
    Text* label = box->Find("Label")->Get<Text>();

    // A label can hold its text and show none of it, with 0 shown characters; -1 shows the whole
    // text.
    std::string Seen() const { return label->text.empty() || label->shownCharacters == 0 ? "" : label->text; }
};

TEST_F(TextEffectsTest, ATextIsTypedInAndClearedAfterItsTime) {
    auto* typing = box->Get<TextAnimation>();
    // The tags are not counted, which leaves 22 characters. At about 20 a second, 0.6 seconds show
    // some 11 and 1.2 seconds show them all.
    typing->Play("<color=#ff0000>twenty</color> letters long ..");
    EXPECT_EQ(Seen(), "");
    Step(6);
    EXPECT_NEAR(label->shownCharacters, 11, 1);
    Step(6);
    EXPECT_EQ(label->shownCharacters, 22);
    Step(5);
    typing->Play("next"); // takes the place of the first, and of its end
    // The first text would have been cleared about 2.1 seconds after its start. This step goes
    // past that, to 2.5, and "next" must still be there.
    Step(8);
    EXPECT_EQ(Seen(), "next");
    Step(8);
    EXPECT_EQ(Seen(), "");

    typing->timeDisplayBeforeHide = 0;
    typing->Play("gone");
    Step(4);
    EXPECT_EQ(Seen(), "");
    typing->autoHideWhenFinish = typing->isPlayAnimation = false;
    typing->Play("stays");
    EXPECT_EQ(Seen(), "stays");
    EXPECT_EQ(label->shownCharacters, -1);
}

TEST_F(TextEffectsTest, ALongNameRunsThroughItsBoxAgainAndAgain) {
    auto* scroller = box->Get<TextScroller>();
    label->text = "NEW";
    EXPECT_FALSE(scroller->IsOverflow());
    scroller->OnTextChange();
    // Left edge of the first character, measured from the middle of the box, whose edges are at
    // -150 and 150.
    auto left = [&] { return label->object->LocalAt().x + label->PlaceOf(0).x; };
    float width = label->PreferredSize().x;
    EXPECT_NEAR(left(), -150 - width, 0.1f); // just outside
    // 0.2 seconds move the text by 40 units, which is 200 a second. The 60 steps after it make
    // 1200 units, so the text has to come round.
    Step(2);
    EXPECT_NEAR(left(), -150 - width + 40, 0.1f);
    Step(60);
    EXPECT_EQ(label->text, "NEW NEW NEW") << "however often it has come round";
    EXPECT_LE(left(), 150);
    scroller->Stop();
    EXPECT_EQ(label->object->at, (Vec{7, 3}));
    Step(2);
    EXPECT_EQ(label->object->at, (Vec{7, 3}));
    label->text = "a name that is longer than its place";
    EXPECT_TRUE(scroller->IsOverflow());
}

TEST_F(TextEffectsTest, PagesAreTurnedInTimeAndByATouch) {
    // A line holds a page, "--" parts its pieces, and "++" parts versions of which one is taken.
    // Either version may come, but its second piece has to belong to the first.
    Write("Pages.txt", "One--two\n--A--b++C--d\n--last");
    SceneObject* panel =
        Spawn(R"({ "name": "Pages", "Text": {}, "SetUITextFromFile": { "uiText": ".", "textFile": "Pages", "bpm": 60 } })");
    // The last touch destroys the panel, so the text is read through a Ref, which then turns
    // false.
    Ref<SceneObject> shown = panel;
    auto text = [&] { return shown ? shown->Get<Text>()->text : "gone"; };
    Step();
    EXPECT_EQ(text(), "\nONE");
    Step(28);
    EXPECT_EQ(text(), "\nONE");
    Step(4); // three beats
    EXPECT_EQ(text(), "\nONE\nTWO");
    Step(10);
    std::string first = text();
    EXPECT_TRUE(first == "\nA" || first == "\nC") << first;
    Step(20);
    EXPECT_EQ(text(), first == "\nA" ? "\nA\nB" : "\nC\nD");
    panel->Get<SetUITextFromFile>()->OnClick();
    EXPECT_EQ(text(), "\nLAST");
    panel->Get<SetUITextFromFile>()->OnClick();
    Step();
    EXPECT_EQ(text(), "gone");
}
