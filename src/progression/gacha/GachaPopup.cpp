/*
 * Runs the screen of one prize wheel. Open builds the slots the first time and refreshes the
 * prizes each time. DrawGacha takes the tickets, draws and grants the prize, and then starts Spin,
 * which only moves the highlight to a result that is already settled. EndSpin closes the round,
 * whether Spin reaches its end or the screen is disabled before that.
 */
#include "progression/gacha/GachaPopup.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/text/TextTranslator.h"
#include "core/ui/Sheet.h"
#include "core/ui/ToastManager.h"
#include "core/util/SoundEffects.h"
#include "engine/Tween.h"
#include "engine/draw/Text.h"
#include "engine/platform/Analytics.h"
#include "engine/ui/Image.h"
#include "progression/gacha/GachaDrawer.h"
#include "progression/gacha/GachaRewardItemUI.h"
#include "progression/rewards/RewardSystem.h"
#include <cmath>

COMPONENT(GachaPopup, Component);

void GachaPopup::Describe(Fields& fields) {
    fields(FIELD(sheet))(FIELD(slotTemplate))(FIELD(descriptionText))(FIELD(numItemPerRoundText))(FIELD(numPlayerItemText))(
        FIELD(iconItemInButton))(FIELD(iconItemInfo))(FIELD(buttonDrawImg))(FIELD(buttonDrawEffect))(FIELD(drawSoundEff));
    fields.Command("DrawGacha", &GachaPopup::DrawGacha);
}

void GachaPopup::Open(const GachaMaster& gacha) {
    if (listRewardUI.empty()) Setup(gacha);
    ShowPrizes();
    std::string& description = descriptionText->text;
    description = Translated(gachaMaster.description);
    // Searching from the start again is fine, as the line break put in can't form a new marker.
    for (std::size_t at = description.find("T_T"); at != description.npos; at = description.find("T_T"))
        description.replace(at, 3, "\n");
    sheet->Open();
}

void GachaPopup::Setup(const GachaMaster& gacha) {
    gachaMaster = gacha;
    std::size_t count = gacha.listRewards.size();
    SceneObject& first = *slotTemplate->object;
    for (std::size_t i = 0; i < count; i++) {
        SceneObject* slot = first.Clone(first.Parent());
        float turn = 2 * float(M_PI) * i / count;
        // The template's distance from the centre is the radius. Sine for x and cosine for y start
        // at the top and go clockwise: of 4 slots, slot 1 has a turn of 90 degrees and stands on
        // the right.
        slot->at = Vec{std::sin(turn), std::cos(turn)} * first.at.Length();
        slot->SetActive(true);
        listRewardUI.push_back(slot->Get<GachaRewardItemUI>());
        listRewardUI.back()->selected->colour.a = 0;
    }
    iconItemInButton->sprite = iconItemInfo->sprite = gacha.itemRequire->icon;
    numItemPerRoundText->text = Join("x", gacha.numItemPerRound);
}

// Coins replace prizes that the player has.
void GachaPopup::ShowPrizes() {
    for (std::size_t i = 0; i < listRewardUI.size(); i++) listRewardUI[i]->SetInfo(gachaMaster.listRewards[i]);
}

// Tickets may also come from other screens.
void GachaPopup::Update() {
    const std::string& ticket = gachaMaster.itemRequire->id;
    // Tickets that were granted but not yet shown to the player are left out: 7 owned with 2
    // unseen appear as 5.
    int tickets = PlayerDataKeys::GetGachaItemCount(ticket) - RewardSystem::Instance()->CountUnseen(RewardType::GET_ITEM, ticket);
    if (tickets == shownTickets) return;
    shownTickets = tickets;
    bool canDraw = tickets >= gachaMaster.numItemPerRound;
    numPlayerItemText->text = Join(tickets);
    SetShown(buttonDrawEffect, canDraw);
    buttonDrawImg->colour.a = canDraw ? 1 : 0.6f;
}

// ---- a round
void GachaPopup::DrawGacha() {
    // A touch during a round must return here, before another round is paid for.
    if (isSpinning) {
        isHurried = true;
        return;
    }
    if (!gachaMaster.CanDraw()) {
        SoundEffects::Play("se_bt_cancel");
        return ToastManager::Instance()->showToast(Translated("Not enough item!!!"));
    }
    PlayerDataKeys::AddGachaItemCount(gachaMaster.itemRequire->id, -gachaMaster.numItemPerRound);
    std::size_t won = GachaDrawer::Draw(gachaMaster);
    RewardSystem::Instance()->Grant(std::vector{gachaMaster.listRewards[won].reward}, Translated("Prize wheel"));
    Analytics::LogDesignEvent(Join("Gacha:", gachaMaster.id, ":Draw"), 1);
    StartRoutine(Spin(int(won)));
}

Routine GachaPopup::Spin(int target) {
    constexpr int LAPS = 5;
    int count = int(listRewardUI.size());
    isSpinning = true;
    isHurried = false;
    SoundEffects::Play(drawSoundEff);
    // Five full laps plus the way from the current slot to the target. With 8 slots, from slot 6
    // to slot 1: 40 + 1 - 6 = 35 steps, and (6 + 35) % 8 = 1.
    for (int left = LAPS * count + target - currentSlot; left > 0; left--) {
        // Pretending that count + 1 slots are left gives the shortest pause, so a hurried round
        // takes the same steps without slowing down.
        co_yield Seconds(GachaDrawer::PauseBefore(isHurried ? count + 1 : left, count));
        Highlight((currentSlot + 1) % count);
    }
    SceneObject* won = listRewardUI[target]->object;
    Punch(won, won->scale, {0.25f, 0.25f}, 0.5f, 5);
    SoundEffects::Play("wheelStop");
    co_yield Seconds(0.2);
    EndSpin();
}

void GachaPopup::Highlight(int slot) {
    // The old slot must be released before currentSlot changes, or it would stay lit.
    listRewardUI[currentSlot]->isHighlighted = false;
    currentSlot = slot;
    listRewardUI[currentSlot]->isHighlighted = true;
    SoundEffects::Play("wheelTick");
}

// Shows the prize, also when the player leaves the screen during a round.
void GachaPopup::EndSpin() {
    // Spin and OnDisabled both end up here; the exchange lets only the first call of a round show
    // the prize.
    if (!std::exchange(isSpinning, false)) return;
    RewardSystem::Instance()->ShowReceived();
    // The new prize may now have to appear as coins. If the screen is inactive, the next Open
    // refreshes the slots.
    if (IsActive()) ShowPrizes();
}
