#pragma once
#include "match/GachaItemData.h"
#include "progression/rewards/RewardData.h"

// A slot of a prize wheel.
struct GachaRewardMaster {
    std::string name; // name of the prize for the log
    RewardData reward;
    Asset<Sprite> icon;         // picture of the prize; null: the icon of the reward
    Asset<Sprite> customBgIcon; // ground of the slot; null: the template's own
    Colour customColor;         // colour of the slot's ground
    float weight = 1;           // chance of the prize, in relation to the other slots

    void Describe(Fields& fields) {
        fields(FIELD(name))(FIELD(reward))(FIELD(icon))(FIELD(customBgIcon))(FIELD(customColor))(FIELD(weight));
    }
};

// A prize wheel: the tickets that it takes, and its prizes.
struct GachaMaster {
    std::string id;
    Asset<ItemMaster> itemRequire; // the kind of ticket that the wheel takes
    int numItemPerRound = 5;       // tickets that a round costs
    std::string description;       // text above the wheel in English; "T_T" is a line break, also in translations
    std::vector<GachaRewardMaster> listRewards;
    std::string startTime, endTime;                    // when the wheel is open; empty: no limit
    std::string customGachaPopup = "gacha/GachaPopup"; // template of the wheel's screen

    void Describe(Fields& fields);
    bool IsOpen() const;
    bool CanDraw() const; // the player has enough tickets for a round
};

// All prize wheels.
struct GachaMasterCollection {
    std::vector<GachaMaster> listGachaMaster;

    void Describe(Fields& fields) { fields(FIELD(listGachaMaster)); }
    std::vector<GachaMaster> GetActiveGachas() const;

    static void EnableTicketsForSongs(); // call once: from then on a won song brings tickets for each open wheel
};
