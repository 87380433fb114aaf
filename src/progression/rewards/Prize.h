#pragma once
#include "engine/Asset.h"
#include <functional>
#include <optional>
#include <string>
#include <vector>

enum class RewardType : int;
struct RewardData;
struct Sprite;

// Something that a reward can unlock: a singer, a look, a stage, a week.
struct Prize {
    std::string id, name; // the name in the player's language
    Asset<Sprite> icon;
    bool canBeDrawn = true; // else it is only given by its id
    std::function<bool()> isUnlocked;
    std::function<void()> unlock;

    // The one that the reward names, or, when the player has it, some by chance of those that he hasn't. None: there is nothing
    // left.
    static std::vector<Prize> Choose(const RewardData& reward);
    static bool IsAnyLeft(const RewardData& reward);
    static std::optional<Prize> Find(RewardType type, const std::string& id);
    static std::string FindMistake(const RewardData& reward); // why it would not do what it says; empty when it does

    // The ids of things that nobody sells, and none of these rewards names.
    static std::vector<std::string> FindUnreachable(const std::vector<RewardData>& rewards);
};
