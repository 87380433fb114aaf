/*
 * Covers what leads from the settings and the start screen to a backend: moving progress into a
 * backup and back, messages to the support, the address for news, and notices. Requests are
 * answered inside the process, at first by a backend in the test's own folder, and after
 * JoinShared by one fixed answer. Posts to that shared backend are counted in sent, and CountSent
 * empties the counter, so an expectation covers just the requests since the last count.
 */
#include "backend/Backend.h"
#include "core/ui/CommonPopup.h"
#include "core/ui/Sheet.h"
#include "engine/net/HttpRequest.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "menus/HomeTest.h"
#include "menus/support/CustomerSupportController.h"
#include "menus/support/RatePopup.h"
#include "menus/support/RestoreGameDataPopup.h"
#include "menus/support/SupportForm.h"
#include "online/backup/BackupService.h"
#include "online/client/BuiltInBackend.h"
#include "online/support/SupporterClient.h"

namespace {
class SupportTest : public HomeTest {
protected:
    SupportTest() { OpenBuiltInBackend(folder / "backend", ""); }

    ~SupportTest() override {
        // Requests end first, because the function from JoinShared writes to the counter of this
        // fixture. The environment belongs to the whole process, so the variables are taken out
        // for the tests that follow.
        HttpRequest::Stop();
        HttpRequest::builtIn = nullptr;
        unsetenv("ZUVO_BACKEND_URL");
        unsetenv("ZUVO_COUNTRY_URL");
    }

    static SceneObject& In(const char* screen, const char* object) { return *Scenes::FindObject(screen)->Find(object); }

    template <class T> static SceneObject& In(const char* object) { return *Scenes::Find<T>()->object->Find(object); }

    static void OpenSetting(const char* row) {
        Tap("Settings");
        Scenes::FindObject("Content")->Find(row)->Get<Button>()->Click(); // below the fold
        Step(30);
    }

    // From now on a shared backend answers like this.
    void JoinShared(BuiltInAnswer answer) {
        // Running requests are ended before the function that answers them is replaced.
        HttpRequest::Stop();
        HttpRequest::builtIn = [this, answer](const BuiltInRequest& request) {
            // Just posts are counted, so requests that merely read don't disturb the number of
            // messages sent.
            sent += request.method == "POST";
            return answer;
        };
        setenv("ZUVO_BACKEND_URL", "builtin:/shared", 1);
    }

    static void OpenForm() {
        OpenSetting("Support");
        Tap(In<CustomerSupportController>("Rows/Write"));
        Tap(In<SubmitFeedbackUI>("Kind/NewFeature"));
    }

    // The text is read after the tap: a message that was taken leaves an empty field, and a
    // refused one must still be there for another try.
    static std::string Send(const char* address, const char* words) { // what becomes of the form, and what is left in it
        SceneObject& form = *Scenes::Find<SubmitFeedbackUI>()->object;
        auto& text = *form.Find("Text")->Get<InputField>();
        form.Find("Address")->Get<InputField>()->SetValue(address);
        text.SetValue(words);
        Tap(*form.Find("Send"));
        return Join(form.IsActiveInScene() ? "open: " : "closed: ", text.value);
    }

    void MoveProgress() {
        // An amount other than the default, so that moved progress can be told from a fresh start.
        PlayerDataKeys::SetPlayerCoin(700);
        OpenSetting("Backup");
        Tap(In("BackupPopup", "Panel/Move"));
        Step(30);
    }

    int CountSent() {
        Step(20);
        // Reads the counter and sets it to zero in one step, so no request is lost between the
        // two.
        return sent.exchange(0);
    }

    std::atomic<int> sent = 0;
};
} // namespace

TEST_F(SupportTest, AfterABackupTheWayBackIsShownOnceARun) {
    MoveProgress();
    ASSERT_TRUE(IsShown("RestorePopup"));
    EXPECT_EQ(Scenes::Find<RestoreGameDataPopup>()->backupDataId->value, BackupService::InGroups(BackupService::Code()));
    Open("Home");
    EXPECT_FALSE(IsShown("RestorePopup"));
    WayBack::isTold = false; // the next run
    // Another message is open when the start screen appears. The way back must wait behind it and
    // come up once it is hidden, instead of being dropped for this run.
    CommonPopup::ins()->Show("", "Read me first", {}, true);
    Open("Home");
    Step(30);
    EXPECT_FALSE(IsShown("RestorePopup"));
    CommonPopup::ins()->Hide();
    Step(30);
    EXPECT_TRUE(IsShown("RestorePopup"));
}

TEST_F(SupportTest, ProgressThatIsAwayCanOnlyComeBack) {
    MoveProgress();
    EXPECT_EQ(PlayerDataKeys::GetPlayerCoin(), GameConfig::DEFAULT_PLAYER_COIN);
    Open("Home");
    OpenSetting("Backup");
    // With the progress already away, a second move is barred until the first one has come back.
    EXPECT_FALSE(In("BackupPopup", "Panel/Move").Get<Button>()->isInteractable);
    Open("Home");
    OpenSetting("Reset");
    // The question before a reset repeats the code, which the player needs to get his progress
    // back.
    EXPECT_NE(CommonPopup::ins()->messageText->text.find(BackupService::InGroups(BackupService::Code())), std::string::npos);
    CommonPopup::ins()->Hide();
    Step(30);
    Open("Home");
    OpenSetting("Restore");
    Tap(*Scenes::Find<RestoreGameDataPopup>()->restoreButton->object);
    Step(30);
    EXPECT_EQ(PlayerDataKeys::GetPlayerCoin(), 700);
    EXPECT_FALSE(IsShown("RestorePopup"));
    OpenSetting("Restore");
    EXPECT_TRUE(Scenes::Find<RestoreGameDataPopup>()->backupDataId->HasFocus()) << "another code has to be typed";
}

TEST_F(SupportTest, WithoutABackendNoSettingLeadsToIt) {
    // Set before the settings are opened, because the rows are shown or hidden at that moment.
    GameConfig::IS_CALL_API_REQUEST = 0;
    GameConfig::PRIVACY_POLICY_URL = "https://zuvo.example/privacy";
    Tap("Settings");
    for (const char* row : {"Backup", "Restore", "Support"}) EXPECT_FALSE(In("Content", row).IsActive()) << row;
    EXPECT_TRUE(In("Content", "PrivacyPolicy").IsActive()) << "a page needs no backend";
}

TEST_F(SupportTest, AMessageWaitsUntilItHasArrived) {
    OpenForm();
    // An address without a domain, an empty text and one of mere white space are refused, and the
    // field keeps what was typed. Blanks around a good address don't matter: the stored message
    // below has it without them.
    EXPECT_EQ(Send("ann@", "More songs!"), "open: More songs!");
    EXPECT_EQ(Send("ann@zuvo.example", ""), "open: ");
    EXPECT_EQ(Send("ann@zuvo.example", " \n"), "open:  \n");
    EXPECT_EQ(Send(" ann@zuvo.example ", "More songs! \U0001F98A"), "closed: ");

    // Three ways to fail: no answer, a server error, and a status of 200 whose body says no. Each
    // attempt posts the waiting message once and leaves it waiting, which the next round relies
    // on.
    for (BuiltInAnswer bad : {BuiltInAnswer{0, ""}, {500, ""}, {200, R"({"success": false})"}}) {
        JoinShared(bad);
        SupporterClient::SendWaiting();
        EXPECT_EQ(CountSent(), 1) << bad.status;
    }
    // Now a real backend in another folder takes the message. Requests are stopped before a second
    // Backend object reads that folder.
    OpenBuiltInBackend(folder / "shared", "");
    setenv("ZUVO_BACKEND_URL", "builtin:", 1);
    SupporterClient::SendWaiting();
    Step(20);
    HttpRequest::Stop();
    std::string read = Backend(folder / "shared").Feedback();
    EXPECT_NE(read.find("a wish, from ann@zuvo.example\nMore songs! \U0001F98A"), read.npos) << read;
    JoinShared({200, R"({"success": true})"});
    SupporterClient::SendWaiting();
    EXPECT_EQ(CountSent(), 0) << "a message that has arrived isn't sent again";
}

TEST_F(SupportTest, TheFormStaysOpenUntilASharedBackendTakesItsMessage) {
    OpenForm();
    // With a shared backend the form closes only when the body reports success. The accepted
    // answer has to come last, since the rounds before need the form open.
    for (auto& [answer, left] : {std::pair(BuiltInAnswer{0}, "open: Hi"),
                                 {{200, R"({"success": false, "message": "Too long"})"}, "open: Hi"},
                                 {{200, R"({"success": true})"}, "closed: "}}) {
        JoinShared(answer);
        EXPECT_EQ(Send("ann@zuvo.example", "Hi"), left);
    }
}

TEST_F(SupportTest, TheDeviceKnowsTheAddressThatItHasSent) {
    // In the first round the field is empty, and sending closes the form. In the second the field
    // already holds the address, and the form stays open.
    for (const char* known : {"", "ann@zuvo.example"}) {
        Open("Home");
        OpenSetting("Support");
        Step(20);
        Tap(In<CustomerSupportController>("Rows/News"));
        SceneObject& form = *Scenes::Find<SubmitEmailUI>()->object;
        EXPECT_EQ(form.Find("Address")->Get<InputField>()->value, known);
        form.Find("Address")->Get<InputField>()->SetValue("ann@zuvo.example");
        Tap(*form.Find("Send"));
        Step(30);
        EXPECT_EQ(form.IsActiveInScene(), *known != 0) << "a known address isn't sent again";
    }
}

TEST_F(SupportTest, OnlyPagesWithAnAddressHaveAButton) {
    GameConfig::YOUTUBE_URL = "https://zuvo.example/videos";
    OpenSetting("Support");
    EXPECT_TRUE(In<CustomerSupportController>("Rows/Pages/Youtube").IsActive());
    for (const char* page : {"Discord", "Tiktok", "Facebook"})
        EXPECT_FALSE(In<CustomerSupportController>("Rows/Pages").Find(page)->IsActive()) << page;
}

TEST_F(SupportTest, NoticesAreForThoseWhomTheyConcern) {
    EXPECT_FALSE(IsShown("Notice"));
    JoinShared({200, R"({"status": "success", "countryCode": "VN"})"});
    setenv("ZUVO_COUNTRY_URL", "builtin:/where", 1);
    // The entries are compared as they stand between the commas. In "CN, VN" the second one begins
    // with a blank and doesn't match VN, so just "CN,VN" brings up the notice.
    for (auto [countries, isShown] : {std::pair("CN", false), {"CN, VN", false}, {"CN,VN", true}}) {
        GameConfig::COUNTRY_NEED_CONTACT_ADMIN = countries;
        Open("Home");
        Step(3);
        EXPECT_EQ(IsShown("Notice"), isShown) << countries;
    }

    GameConfig::NEW_VERSION_GAME_URL_FORCE_UPDATE = "https://zuvo.example/new";
    // Opens the mode selection with this setting and tells whether the notice about the new
    // version stands there.
    auto isSentOn = [](int weeks) {
        GameConfig::NUM_WEEK_CLEARED_WILL_SHOW_FORCE_UPDATE = weeks;
        Open("ModeSelect5");
        return Scenes::FindObject("ForceUpdate")->Find("Notice")->IsActive();
    };
    auto& weeks = level->weeksInfo;
    auto pass = [](const WeekInfo& week) { PlayerDataKeys::SetWeekCompleted(GameMode::StoryMode, week.weekId, true); };
    pass(weeks[0]);
    EXPECT_FALSE(isSentOn(0)) << "the notice is switched off";
    GameConfig::IS_SHOW_FORCE_UPDATE_WHEN_CLEAR_WEEK = 1;
    // The number counts weeks from 0, so the first week alone satisfies 0 but not 1. A value of -1
    // asks for all weeks, and a number beyond the last week is satisfied as well once all are
    // completed.
    EXPECT_TRUE(isSentOn(0));
    EXPECT_FALSE(isSentOn(1));
    EXPECT_FALSE(isSentOn(-1));
    for (auto& week : std::vector(weeks)) pass(week);
    EXPECT_TRUE(isSentOn(-1));
    EXPECT_TRUE(isSentOn(1000));
    GameConfig::NEW_VERSION_GAME_URL_FORCE_UPDATE.clear();
    EXPECT_FALSE(isSentOn(-1)) << "without an address the notice would lead nowhere";
}

TEST_F(SupportTest, APlayerWhoWentToTheStoreIsNotAskedAgain) {
    auto countQuestions = [] {
        int count = 0;
        // The question comes at random, so it is given 60 chances. Hiding it and letting 30 frames
        // pass keeps one question from being counted twice.
        for (int time = 0; time < 60; time++) {
            RatePopup::RandomShow();
            count += CommonPopup::ins()->IsOpen();
            CommonPopup::ins()->Hide();
            Step(30);
        }
        return count;
    };
    int count = countQuestions();
    // The bounds are wide enough for chance, but catch a question that hardly ever comes or comes
    // nearly each time.
    EXPECT_TRUE(count > 8 && count < 35) << count;
    RatePopup::ShowLikeQuestion();
    // Agreeing to the first question brings up a second one, so button 0 is clicked twice. After
    // that none of the 60 chances may lead to a question.
    for (int step = 0; step < 2; step++) CommonPopup::ins()->buttons[0]->Click();
    EXPECT_FALSE(CommonPopup::ins()->IsOpen());
    EXPECT_EQ(countQuestions(), 0);
}
