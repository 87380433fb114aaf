#pragma once
#include "engine/Colour.h"
#include "progression/achievements/filters/BaseAchievementFilter.h"
#include "progression/rewards/RewardData.h"

// The base of the player's achievements and of the ways to pass a challenge. Title and content may contain words like ~singer~,
// which the filters replace.
class BaseAchievement {
public:
    std::string id; // id in the content, and key under which progress is stored
    std::string title, content;
    Asset<Sprite> icon;
    Colour colour = {1, 1, 1};         // colour of the badge behind the icon
    bool usedSongOrWeekSprite = false; // true: SecondaryIcon is the singer of the song or week that a filter names
    std::vector<RewardData> rewards;
    std::vector<FilterRef> filters;

    virtual ~BaseAchievement() = default;

    bool Collected() const;
    std::string Title() const, Content() const; // in the player's language
    Asset<Sprite> SecondaryIcon() const;        // null if there is only the main icon
    FilterProgress Progress() const;            // sum of what all filters have counted

protected:
    void Describe(Fields& fields);
    virtual std::string ReplaceKeywords(std::string text) const;
};
