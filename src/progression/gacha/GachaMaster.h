#pragma once
#include "match/GachaItemData.h"
#include "progression/rewards/RewardData.h"

// A slot of a prize wheel.
struct GachaRewardMaster {
    std::string name; // for the makers, who find it in the log
    RewardData reward;
    Asset<Sprite> icon;         // none: that of the reward
    Asset<Sprite> customBgIcon; // its ground; none: that of the wheel
    Colour customColor;         // of its ground
    float weight = 1;           // its chance against the others

    void Describe(Fields& fields) {
        fields(FIELD(name))(FIELD(reward))(FIELD(icon))(FIELD(customBgIcon))(FIELD(customColor))(FIELD(weight));
    }
};

// A prize wheel: which tickets it takes, and what it gives.
struct GachaMaster {
    std::string id;
    Asset<ItemMaster> itemRequire; // the ticket
    int numItemPerRound = 5;       // how many of them a round costs
    std::string description;       // in English; "T_T" begins a new line, there and in the translations
    std::vector<GachaRewardMaster> listRewards;
    std::string startTime, endTime;                    // empty: open on that side
    std::string customGachaPopup = "gacha/GachaPopup"; // its screen

    void Describe(Fields& fields);
    bool IsOpen() const;
    bool CanDraw() const; // the player has the tickets for a round
};

struct GachaMasterCollection {
    std::vector<GachaMaster> listGachaMaster;

    void Describe(Fields& fields) { fields(FIELD(listGachaMaster)); }
    std::vector<GachaMaster> GetActiveGachas() const;

    static void GiveTicketsForSongs(); // from now on a won song gives some of each wheel that is open
};
