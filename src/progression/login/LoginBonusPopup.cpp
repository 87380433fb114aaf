/*
 * Fills a sheet with one item per day of a login calendar and lets the player claim the open days.
 * Show must come first, since it stores the calendar and builds the items that Claim searches.
 * Claim grants through the calendar, updates the item and leaves the display of the rewards to
 * RewardSystem.
 */
#include "progression/login/LoginBonusPopup.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/text/TextTranslator.h"
#include "core/ui/Sheet.h"
#include "core/util/TextUtility.h"
#include "engine/Tween.h"
#include "engine/draw/Text.h"
#include "progression/login/LoginBonusItem.h"
#include "progression/rewards/RewardSystem.h"
#include <algorithm>

COMPONENT(LoginBonusPopup, Component);

void LoginBonusPopup::Describe(Fields& fields) {
    fields(FIELD(sheet))(FIELD(container))(FIELD(itemTemplate))(FIELD(loginDayTxt))(FIELD(btnClaim))(FIELD(hint));
    fields.Command("Claim", &LoginBonusPopup::Claim);
}

void LoginBonusPopup::Show(const LoginBonusMaster& shown) {
    // The popup works on its own copy, which the items and later claims use. Items are reused
    // between calls: clones are added only when a calendar has more days than there are items, and
    // surplus ones are hidden.
    bonus = shown;
    while (items.size() < bonus.days.size()) items.push_back(itemTemplate->object->Clone(container.Get())->Get<LoginBonusItem>());
    for (std::size_t i = 0; i < items.size(); i++) {
        items[i]->object->SetActive(i < bonus.days.size());
        if (i < bonus.days.size()) items[i]->Init(bonus, bonus.days[i]);
    }
    loginDayTxt->text = TextUtility::FillIn(Translated("Login Day: {0}"), {Join(PlayerDataKeys::GetLoginDay(bonus.id))});
    ShowButton();
    sheet->Open();
}

void LoginBonusPopup::ShowButton() {
    SetShown(btnClaim, bonus.HasRewardToClaim());
    SetShown(hint, !bonus.HasRewardToClaim());
}

void LoginBonusPopup::Claim() {
    // Takes the first claimable item in calendar order, so days missed earlier come before
    // today's.
    auto next = std::ranges::find_if(items, [this](auto& item) { return bonus.CanClaim(item->day); });
    if (next == items.end()) return;
    bonus.Claim((*next)->day);
    (*next)->Show(bonus);
    (*next)->Stamp();
    // The rewards already belong to the player here. The delay only holds back their popup while
    // the stamp is seen.
    CallAfter(RewardSystem::Instance(), 0.5f, [] { RewardSystem::Instance()->ShowReceived(); });
    // The button stays if another open day is unclaimed; otherwise the hint replaces it.
    ShowButton();
}
