#include "progression/login/LoginBonusController.h"
#include "core/GameClock.h"
#include "core/storage/PlayerDataKeys.h"
#include "progression/login/LoginBonusPopup.h"
#include "progression/rewards/RewardSystem.h"

COMPONENT(LoginBonusController, Component);

void LoginBonusController::Describe(Fields& fields) {
    fields(FIELD(loginBonusCollection))(FIELD(loginBonusPopup))(FIELD(button))(FIELD(claimMark));
    fields.Command("ShowLoginBonusPopup", &LoginBonusController::ShowLoginBonusPopup);
}

void LoginBonusController::Start() {
    std::vector<LoginBonusMaster> active = loginBonusCollection->GetActiveLoginBonuses();
    if (GameConfig::IS_LOGIN_BONUS_ENABLED > 0 && !active.empty()) current = active[0];
    SetShown(button, current.has_value());
    CalculateLoginBonusReward();
    if (current) StartRoutine(AutoOpen());
}

void LoginBonusController::CalculateLoginBonusReward() {
    DateTime now = GameClock::GetNow();
    if (current && PlayerDataKeys::IsNewDayForLogin(now)) current->CountDay();
    PlayerDataKeys::SetLastLoginTime(now.Date());
}

void LoginBonusController::Update() { SetShown(claimMark, current && current->HasRewardToClaim()); }

// Opens the calendar once a run, when nothing covers the hub: the player may return from a song into free play.
Routine LoginBonusController::AutoOpen() {
    auto isDue = [this] { return !PlayerDataKeys::isLoginBonusShown && current->HasRewardToClaim(); };
    if (!isDue()) co_return;
    co_yield Seconds(0.5);
    co_yield Until([] { return RewardSystem::Instance()->IsMenuFree(); });
    if (isDue()) ShowLoginBonusPopup();
}

void LoginBonusController::ShowLoginBonusPopup() {
    if (!current) return;
    // With nothing to claim now, tomorrow's reward may still open the calendar.
    PlayerDataKeys::isLoginBonusShown |= current->HasRewardToClaim();
    loginBonusPopup->Show(*current);
}
