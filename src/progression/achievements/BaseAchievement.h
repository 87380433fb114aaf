#pragma once
#include "engine/Colour.h"
#include "progression/achievements/filters/BaseAchievementFilter.h"
#include "progression/rewards/RewardData.h"

// A goal: its words, its picture, what has to happen for it, and what it gives. Title and content may hold words like ~singer~,
// for which the filters know what to say.
class BaseAchievement {
public:
    std::string id; // what is stored of it lies under its id
    std::string title, content;
    Asset<Sprite> icon;
    Colour colour = {1, 1, 1};         // of what lies behind the icon
    bool usedSongOrWeekSprite = false; // shows who sings the song or the week of a filter, too
    std::vector<RewardData> rewards;
    std::vector<FilterRef> filters;

    virtual ~BaseAchievement() = default;

    bool Collected() const;
    std::string Title() const, Content() const; // in the player's language
    Asset<Sprite> SecondaryIcon() const;        // none: it has no other picture
    FilterProgress Progress() const;            // of all filters together

protected:
    void Describe(Fields& fields);
    virtual std::string ReplaceKeywords(std::string text) const;
};
