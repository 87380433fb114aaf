/*
 * Finds ids in two places: a configured value wins if it isn't empty, and otherwise the content's
 * file supplies the id.
 */
#include "ads/AdsData.h"
#include "core/config/GameConfig.h"
#include "engine/Document.h"
#include <array>

// Gives an empty string when the document can't be read.
static std::string BuiltIn(const char* field) {
    Document data = Document::Read("AndroidAdsData.json");
    return data ? data.Root()[field].Text() : "";
}

std::string AdsData::UnitId(AdsSdk::Kind kind) {
    struct Unit {
        const char* field;
        const std::string* override;
    };

    // The kind's number is the index, so the rows must keep the order of AdsSdk::Kind. They hold
    // addresses, so values that the configuration sets later still count. A null address marks an
    // id that it can't replace.
    static const std::array<Unit, AdsSdk::KINDS> UNITS{{{"admob_full_video_id", &GameConfig::ADMOB_FULL_ID},
                                                        {"admob_reward_video_id", &GameConfig::ADMOB_REWARD_ID},
                                                        {"admob_reward_full_id", &GameConfig::ADMOB_REWARD_FULL_ID},
                                                        {"admob_app_open_ad_id", &GameConfig::ADMOB_OPEN_ADS_ID},
                                                        {"admob_banner_id", &GameConfig::ADMOB_BANNER_ID},
                                                        {"admob_banner_no_refresh_id", nullptr}}};
    auto [field, override] = UNITS[kind];
    return override && !override->empty() ? *override : BuiltIn(field);
}

std::string AdsData::MediationAppKey() {
    return GameConfig::LEVEL_PLAY_ADS_ID.empty() ? BuiltIn("MEDIATION_APP_KEY") : GameConfig::LEVEL_PLAY_ADS_ID;
}
