/*
 * Stores clicked ads by number and a log of coin purchases as one JSON text.
 */
#include "core/storage/keys/CoinKeys.h"
#include "engine/data/Json.h"

static const std::string CLICKED = "click_ads_", PURCHASES = "log_buy_coin_data";

bool CoinKeys::isClickAdsID(int number) { return Settings::GetInt(Join(CLICKED, number)) != 0; }
void CoinKeys::setClickAdsID(int number, int value) { Store(Join(CLICKED, number), value); }

std::vector<CoinKeys::CoinPurchase> CoinKeys::getLogBuyCoinData() {
    std::vector<CoinPurchase> purchases;
    // Unreadable JSON gives an empty list rather than a half-filled one, so logBuyCoin then starts
    // a new log with just its own purchase.
    return FromJson(Settings::GetText(PURCHASES), purchases) ? purchases : std::vector<CoinPurchase>();
}
void CoinKeys::logBuyCoin(const CoinPurchase& purchase) {
    std::vector<CoinPurchase> purchases = getLogBuyCoinData();
    purchases.push_back(purchase);
    Store(PURCHASES, ToJson(purchases));
}
void CoinKeys::clearLogBuyCoinData() {
    Settings::Delete(PURCHASES);
    Settings::SaveSoon();
}
