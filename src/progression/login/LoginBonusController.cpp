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
    if (current) Run(AutoOpen());
}
void LoginBonusController::CalculateLoginBonusReward() {
    DateTime now = GameClock::GetNow();
    if (current && PlayerDataKeys::IsNewDayForLogin(now)) current->CountDay();
    PlayerDataKeys::SetLastLoginTime(now.Date());
}
void LoginBonusController::Update() { SetShown(claimMark, current && current->HasRewardToClaim()); }

// Once a run, when the player looks at the hub itself: he may come back into free play, and leave that later.
Routine LoginBonusController::AutoOpen() {
    auto isDue = [this] { return !PlayerDataKeys::isLoginBonusShown && current->HasRewardToClaim(); };
    if (!isDue()) co_return;
    co_yield Seconds(0.5);
    co_yield Until([] { return RewardSystem::Instance()->IsMenuFree(); });
    if (isDue()) ShowLoginBonusPopup();
}
void LoginBonusController::ShowLoginBonusPopup() {
    if (!current) return;
    PlayerDataKeys::isLoginBonusShown |= current->HasRewardToClaim(); // else tomorrow's present is still to be told of
    loginBonusPopup->Show(*current);
}
