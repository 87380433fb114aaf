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
    std::string id, name; // name: in the player's language
    Asset<Sprite> icon;
    bool canBeDrawn = true; // false: only rewards that name its id give it
    std::function<bool()> isUnlocked;
    std::function<void()> unlock;

    // What the reward unlocks now: the prize that it names or, if the player has that already, random ones that are still locked.
    // Empty if nothing is left.
    static std::vector<Prize> Choose(const RewardData& reward);
    static bool IsAnyLeft(const RewardData& reward);
    static std::optional<Prize> Find(RewardType type, const std::string& id);
    static std::string FindMistake(const RewardData& reward); // why the reward can't give what its data says; empty if it can

    // The ids of things that can't be had, even by these rewards.
    static std::vector<std::string> FindUnreachable(const std::vector<RewardData>& rewards);
};
