#include "ads/AdsData.h"
#include "core/config/GameConfig.h"
#include "engine/Document.h"
#include <array>

std::string AdsData::UnitId(AdsSdk::Kind kind) {
    struct Unit {
        const char* field;
        const std::string* override;
    };
    static const std::array<Unit, AdsSdk::KINDS> UNITS{{{"admob_full_video_id", &GameConfig::ADMOB_FULL_ID},
                                                        {"admob_reward_video_id", &GameConfig::ADMOB_REWARD_ID},
                                                        {"admob_reward_full_id", &GameConfig::ADMOB_REWARD_FULL_ID},
                                                        {"admob_banner_id", &GameConfig::ADMOB_BANNER_ID},
                                                        {"admob_banner_no_refresh_id", nullptr}}};
    auto [field, override] = UNITS[kind];
    if (override && !override->empty()) return *override;
    Document builtIn = Document::Read("AndroidAdsData.json");
    return builtIn ? builtIn.Root()[field].Text() : "";
}
