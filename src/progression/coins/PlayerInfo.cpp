/*
 * Keeps a displayed number moving towards the stored balance, less the coins the player has not
 * yet seen arrive. Update does this frame by frame and also decides whether the ad button is
 * offered. A press on the button opens a popup, whose "Yes" asks for an ad; its reward changes the
 * stored balance and today's count. Nothing tells the counter about it, since the next Update
 * reads both values afresh.
 */
#include "progression/coins/PlayerInfo.h"
#include "core/GameClock.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/text/TextTranslator.h"
#include "core/ui/CommonPopup.h"
#include "core/util/TextUtility.h"
#include "engine/Resources.h"
#include "engine/Time.h"
#include "engine/draw/Text.h"
#include "engine/platform/Analytics.h"
#include "flow/RewardedAd.h"
#include "progression/rewards/RewardSystem.h"
#include <algorithm>

COMPONENT(PlayerInfo, Component);

void PlayerInfo::Describe(Fields& fields) {
    fields(FIELD(coinText))(FIELD(getMoreCoinButton));
    fields.Command("OnAddMoreCoin", &PlayerInfo::OnAddMoreCoin);
}

static void ResetDailyCoinAdCount() {
    // Runs each frame by way of UpdateButton; with a count of zero there is nothing to reset.
    if (PlayerDataKeys::GetCoinAdsCountToday() == 0) return;
    DateTime now = GameClock::GetNow();
    bool isNew = PlayerDataKeys::IsNewDayForCoinAds(now);
    if (isNew) PlayerDataKeys::SetCoinAdsCountToday(0);
    DateTime last = PlayerDataKeys::GetLastTimeGetMoreCoin();
    bool isUnsound = last == DateTime() || last > now; // e.g. after the clock was set back; the count then ends at midnight
    if (isNew || isUnsound) PlayerDataKeys::SetLastTimeGetMoreCoin(now.Date());
}

void PlayerInfo::Start() {
    if (GameConfig::IS_COIN_SYSTEM_ENABLED < 1) object->SetActive(false);
}

void PlayerInfo::Update() {
    UpdateButton();
    int unseen = coinsOnTheWay + RewardSystem::Instance()->CountUnseen(RewardType::GET_COIN);
    int due = std::max(0, PlayerDataKeys::GetPlayerCoin() - unseen);
    // The first frame shows the balance at once instead of counting up from zero.
    if (!shown) return Show(due);
    int left = due - *shown;
    // The number stands still during an ad, so that the player can watch it change afterwards.
    if (left == 0 || RewardedAd::IsWatched()) return;
    // Covers a share of the distance that grows with the frame time: 104 coins to go at 0.02 s
    // make 20.8, so a step of 20. At least 1 keeps the last few coins moving, and the cap of 1 on
    // the share keeps a long frame from overshooting.
    int step = std::max(1, int(std::abs(left) * std::min(1.f, 10 * Time::realDt)));
    Show(*shown + (left > 0 ? step : -step));
}

void PlayerInfo::Show(int coins) {
    shown = coins;
    coinText->text = TextUtility::FormatThousands(coins);
}

void PlayerInfo::UpdateButton() {
    // Has to come before the count is read below, or yesterday's count would still hide the button
    // after midnight.
    ResetDailyCoinAdCount();
    bool isOffered = GameConfig::GET_MORE_COIN_BY_ADS_ENABLE >= 1 && RewardedAd::IsAvailable() &&
                     PlayerDataKeys::GetCoinAdsCountToday() < GameConfig::NUM_TIME_GET_MORE_COIN_BY_ADS_PER_DAY;
    SetShown(getMoreCoinButton, isOffered);
}

void PlayerInfo::OnAddMoreCoin() {
    auto translated = [](const char* id, const char* english) {
        return TextTranslator::Instance()->GetCurrentLanguageText(id, english);
    };
    // Captures nothing of this counter, so it still works if the ad outlasts the screen.
    auto give = [] {
        ResetDailyCoinAdCount(); // the ad may have lasted beyond midnight
        PlayerDataKeys::AddPlayerCoin(GameConfig::NUM_COIN_GET_MORE_BY_ADS);
        PlayerDataKeys::SetCoinAdsCountToday(PlayerDataKeys::GetCoinAdsCountToday() + 1);
        PlayerDataKeys::SetLastTimeGetMoreCoin(GameClock::GetNow().Date());
        CommonPopup::ins()->Hide();
        Analytics::LogDesignEvent("Coin:GetMore:WatchAds");
    };
    CommonPopup* popup = CommonPopup::ins();
    std::string offer = translated("text_3010", "Get free {0} coins more by watch ads. \n Thank you for support us.");
    popup->ShowWithIcon(translated("text_3011", "Get More Coins"),
                        TextUtility::FillIn(offer, {Join(GameConfig::NUM_COIN_GET_MORE_BY_ADS)}),
                        Resources::Load<Sprite>("ui/icons/Coin"),
                        {{translated("text_3012", "Yes"), [give] { RewardedAd::Earn(give); }},
                         {translated("text_3013", "No"), popup, &CommonPopup::Hide}},
                        true);
}
