#pragma once
#include "engine/Asset.h"
#include <functional>
#include <string>
#include <vector>

struct RewardData;
struct Sprite;

// Something that a reward can unlock: a singer, a look, a stage, a week.
struct Prize {
    std::string id, name; // the name in the player's language
    Asset<Sprite> icon;
    bool canBeDrawn = true; // else it is only given by its id
    std::function<bool()> isUnlocked;
    std::function<void()> unlock;

    // The one that the reward names, or some by chance of those that the player hasn't. None: there is nothing left.
    static std::vector<Prize> Choose(const RewardData& reward);
    static std::string FindMistake(const RewardData& reward); // why it would not do what it says; empty when it does
};
