/*
 * Plays through the game's own popup and toasts from both sides: calling code shows a message,
 * steps let time pass, and clicks or taps must then do what the message promised.
 * CommonPopup::ins() is one popup for all callers, so a new message takes the place of the one on
 * show, and the value that Show returns tells them apart. Toasts are separate objects that can be
 * on show together. Plain Popup panels are tested by moving one between two places.
 */
#include "core/ui/Popup.h"
#include "core/ui/BannerArea.h"
#include "core/ui/CommonPopup.h"
#include "core/ui/ToastManager.h"
#include "engine/Time.h"
#include "engine/draw/Text.h"
#include "engine/ui/Button.h"
#include "engine/ui/MenuTest.h"

// With the game's own popup and toasts.
class PopupTest : public MenuTest {
protected:
    PopupTest() { Resources::Open(CONTENT_FOLDER); }

    static bool IsOpen() { return CommonPopup::ins()->IsOpen(); }

    // Joins the labels of the active buttons in order, with a space after each, so two buttons
    // give "yes no ". Button i and label i belong together.
    static std::string ShownButtons() {
        std::string shown;
        CommonPopup& popup = *CommonPopup::ins();
        for (std::size_t i = 0; i < 4; i++)
            if (popup.buttons[i]->object->IsActive()) shown += popup.labels[i]->text + " ";
        return shown;
    }

    // Finds active toasts alone. The same search takes true where finished toasts that wait for
    // reuse have to be counted too.
    static std::vector<Toast*> Toasts() { return Scenes::KeptRoot()->GetAllBelow<Toast>(); }
};

TEST_F(PopupTest, ShowsUpToFourButtonsWithWhatTheyDo) {
    CommonPopup& popup = *CommonPopup::ins();
    EXPECT_FALSE(IsOpen());
    std::string chosen;
    auto choice = [&](const char* label) { return CommonPopup::Choice(label, [&chosen, label] { chosen += label; }); };
    popup.Show("Title", "Message", {choice("a"), choice("b"), choice("c"), choice("d")}, false);
    Step();
    EXPECT_EQ(ShownButtons(), "a b c d ");
    for (auto& button : popup.buttons) button->Click();
    EXPECT_EQ(chosen, "abcd");

    popup.Show("", "Sure?", {choice("yes"), {"no"}}, false);
    EXPECT_EQ(ShownButtons(), "yes no ");
    popup.buttons[1]->Click(); // does nothing
    // Without a list of choices the buttons of the message before stay, together with their
    // actions, so the click below still adds "yes".
    popup.Show("Title", "Really?", false);
    EXPECT_EQ(ShownButtons(), "yes no ");
    popup.buttons[0]->Click();
    EXPECT_EQ(chosen, "abcdyes");
    EXPECT_EQ(popup.messageText->text, "Really?");
    EXPECT_TRUE(IsOpen());
    EXPECT_EQ(errors, "");
}

TEST_F(PopupTest, ClosesForWhoeverOpenedItAndForTouchesAroundIt) {
    CommonPopup& popup = *CommonPopup::ins();
    constexpr Vec AROUND{0, 550}, ON_THE_BOX{0, 100};
    // The last argument of Show tells whether a touch around the box closes the message.
    auto slow = popup.Show("", "The server is slow", {{"Wait"}}, false);
    Step(30); // the popup has come in
    Tap(AROUND);
    EXPECT_TRUE(IsOpen());
    auto question = popup.Show("", "Quit?", {{"No", &popup, &CommonPopup::Hide}}, true);
    // This value belongs to the message that was replaced, so a late answer to the first one
    // leaves the second open.
    popup.Hide(slow); // the server has answered
    Tap(ON_THE_BOX);
    EXPECT_TRUE(IsOpen());
    popup.Hide(question);
    EXPECT_FALSE(IsOpen());
    popup.Show("", "Quit?", true);
    Step(30);
    Tap(AROUND);
    EXPECT_FALSE(IsOpen());
    popup.Show("", "Quit?", false);
    // This message brought no choices, so the button is still "No" from the question above, whose
    // action hides the popup.
    popup.buttons[0]->Click();
    EXPECT_FALSE(IsOpen());
}

TEST_F(PopupTest, AnAnswerForSomebodyWhoIsGoneClosesIt) {
    auto* asker = Make<Popup>("Asker", canvas, {}, {});
    CommonPopup::ins()->Show("", "Go on?", {{"Yes", asker, &Popup::ReShow}}, false);
    asker->object->DestroyNow();
    Step();
    EXPECT_TRUE(IsOpen());
    // The action needs an object that is destroyed by now. The click closes the popup instead, as
    // touches around it are ruled out here and the player would be stuck.
    CommonPopup::ins()->buttons[0]->Click();
    EXPECT_FALSE(IsOpen());
}

TEST_F(PopupTest, CallersChooseTheIconTheShadeAndThePlace) {
    CommonPopup& popup = *CommonPopup::ins();
    // Height of the box's lower edge above that of the canvas. Places count from the middle, so
    // half the canvas height is added.
    auto bottom = [&] { return popup.container->LocalRect().low.y + popup.container->LocalAt().y + canvas->size.y / 2; };
    popup.SetBGEnable(false);
    popup.ShowWithIcon("", "", popup.iconGame, {}, true);
    EXPECT_TRUE(popup.icon->object->IsActive());
    EXPECT_FALSE(popup.bg->IsActive());
    EXPECT_FLOAT_EQ(bottom(), 10);
    popup.Hide();
    BannerArea::heightDevideWidth = 0.15625f;
    // SetBGEnable(false) held for one message. The banner takes 0.15625 of a width of 640, which
    // is 100 units, and lifts the box from 10 to 110.
    popup.Show("", "", true);
    EXPECT_TRUE(popup.bg->IsActive());
    EXPECT_FALSE(popup.icon->object->IsActive()) << "the icon was the other message's";
    EXPECT_FLOAT_EQ(bottom(), 110);
    BannerArea::heightDevideWidth = 0;
    popup.ShowWithIcon("", "", nullptr, {}, true);
    EXPECT_FALSE(popup.icon->object->IsActive());
    EXPECT_FLOAT_EQ(bottom(), 10);
}

TEST_F(PopupTest, ToastsRiseAndEndEachByItself) {
    Time::scale = 0; // toasts also rise while a song is paused
    ToastManager& toasts = *ToastManager::Instance();
    std::string ended;
    toasts.showToast("one", [&] {
        ended += "one ";
        EXPECT_EQ(Toasts().size(), 1u); // only toast "two" is left
    });
    toasts.showToast("two", [&] {
        ended += "two ";
        toasts.showToast("three", [&] { ended += "three "; });
    });
    ASSERT_EQ(Toasts().size(), 2u);
    EXPECT_EQ(Toasts()[1]->label->text, "two"); // the later toast is drawn on top
    for (Toast* toast : Toasts()) EXPECT_EQ(toast->object->at, (Vec{0, toast->startPosition}));
    // 24 steps of a tenth are 2.4 seconds, just short of a toast's end, and the two steps after
    // the checks pass it.
    Step(24, 10);
    EXPECT_EQ(ended, "");
    EXPECT_GT(Toasts()[0]->object->at.y, Toasts()[0]->startPosition + 45);
    Step(2, 10);
    EXPECT_EQ(ended, "one two ");
    ASSERT_EQ(Toasts().size(), 1u);
    // Toast "three" was started from the end of "two", so it has hardly risen when both others are
    // gone.
    EXPECT_LT(Toasts()[0]->object->at.y, Toasts()[0]->startPosition + 10);
    EXPECT_EQ(Scenes::KeptRoot()->GetAllBelow<Toast>(true).size(), 2u); // used again
    Step(26, 10);
    EXPECT_EQ(ended, "one two three ");
    EXPECT_EQ(errors, "");
}

TEST_F(PopupTest, PanelsMoveBetweenTwoPlaces) {
    SceneObject *away = Make("Away", canvas, {0, -900}, {}), *here = Make("Here", canvas, {0, 50}, {});
    auto* panel = Make<Popup>("Panel", canvas, {0, -900}, {100, 100});
    panel->hidePos = away;
    panel->showPos = here;
    panel->object->SetActive(false);
    panel->showPopup();
    EXPECT_TRUE(panel->IsActive());
    EXPECT_EQ(panel->object->at, here->at);
    // showPopup puts the panel in its place at once. ReShow sets it back to hidePos first and
    // needs the following steps to bring it in.
    panel->ReShow();
    EXPECT_EQ(panel->object->at, away->at);
    EXPECT_TRUE(panel->IsActive());
    Step(15);
    EXPECT_EQ(panel->object->at, here->at);
}
