#include "core/ui/Sheet.h"
#include "progression/MenuOfPlayer.h"
#include "progression/login/LoginBonusController.h"
#include "progression/login/LoginBonusPopup.h"
#include "progression/rewards/RewardSystem.h"

class LoginBonusTest : public MenuOfPlayer {
protected:
    LoginBonusTest() { collection = Resources::Load<LoginBonusCollection>("login/LoginBonusCollection"); }

    const LoginBonusMaster& Calendar() const { return collection->listLoginBonusMasters[0]; }

    int Days() const { return PlayerDataKeys::GetLoginDay(Calendar().id); }

    // The player comes to the hub, claims what he can, and leaves. Returns how many days that were.
    int Visit(const char* time) {
        SetClock(time);
        SceneObject* menu = new SceneObject("Menu", canvas);
        menu->SetActive(false);
        LoginBonusPopup* popup = Resources::Spawn("login/LoginBonusPopup", menu)->GetBelow<LoginBonusPopup>(true);
        auto* controller = menu->Add<LoginBonusController>();
        controller->loginBonusCollection = collection;
        controller->loginBonusPopup = popup;
        menu->SetActive(true);
        Step(50);
        isOpen = popup->sheet->IsOpen();
        controller->ShowLoginBonusPopup();
        int claimed = 0;
        while (popup->btnClaim->IsActive() && claimed < 20) {
            int before = Worth();
            popup->Claim();
            claimed++;
            EXPECT_GT(Worth(), before);
        }
        popup->Claim();
        Step(30);
        menu->Destroy();
        RewardSystem::Instance()->pendingRewards.clear(); // he has seen them
        Step(1);
        return claimed;
    }

    Asset<LoginBonusCollection> collection;
    bool isOpen = false; // the calendar had opened by itself
};

TEST_F(LoginBonusTest, EachDayOnWhichThePlayerComesGivesItsPresentOnce) {
    struct {
        const char* time;
        int claimed;
        bool isOpen;
    } const visits[] = {
        {"2026-06-01 23:59", 1, true},  {"2026-06-01 23:59:30", 0, false},
        {"2026-06-02 00:00", 1, false}, {"2026-06-09 12:00", 1, false}, // the calendar opens by itself only once a run
        {"2026-06-03 12:00", 0, false},                                 // the clock was set back
        {"2026-06-03 18:00", 0, false}, {"2026-06-04 00:10", 1, false},
    };

    for (auto& visit : visits) {
        EXPECT_EQ(Visit(visit.time), visit.claimed) << visit.time;
        EXPECT_EQ(isOpen, visit.isOpen) << visit.time;
    }
    Settings::SetText("last-time-login", "4.6.26"); // a date that the game can't read
    EXPECT_EQ(Visit("2026-06-05 12:00"), 0);
    EXPECT_EQ(Visit("2026-06-06 12:00"), 1);
}

TEST_F(LoginBonusTest, BeginsAnewWhenAllIsClaimed) {
    PlayerDataKeys::SetLoginDay(Calendar().id, 13);
    EXPECT_EQ(Visit("2026-06-14 12:00"), 14);
    PlayerDataKeys::isLoginBonusShown = false; // the next run, in which he looks at it without need
    EXPECT_EQ(Visit("2026-06-14 13:00"), 0);
    EXPECT_EQ(Visit("2026-06-15 12:00"), 1);
    EXPECT_TRUE(isOpen) << "the calendar opens on the first day of each round, too";
    EXPECT_EQ(Days(), 1);
}
