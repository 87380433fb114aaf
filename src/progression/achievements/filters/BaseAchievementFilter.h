#pragma once
#include "engine/Fields.h"
#include "match/GameActivity.h"

struct Sprite;

// How far the player has come, of what is asked for. Both are 0 where nothing is counted.
struct FilterProgress {
    int Current = 0, Target = 0;
};

// A condition of achievements and challenges: does what has happened in play fit? Content writes it as its kind with its fields:
//
//     "filters": [{ "MissFilter": { "totalMiss": 3 } }, { "DifficultyModeFilter": { "difficultMode": "hard" } }]
class BaseAchievementFilter {
public:
    std::string achievementId; // whose condition it is; counts are stored under it

    virtual ~BaseAchievementFilter() = default;
    virtual bool IsSatisfiedBy(const ActivityContext& activity) = 0; // some keep count of what they are asked
    virtual FilterProgress Progress() const { return {}; }
    virtual std::string Description() const = 0; // in the player's language
    virtual bool AsksForAccuracy() const { return false; }
    virtual bool AsksForLanes() const { return false; }

    // What a filter adds to its achievement: names in place of words like ~songName~, and the picture of its song or week.
    virtual std::string ReplaceKeywords(std::string text) const { return text; }
    virtual Asset<Sprite> Icon() const { return nullptr; }

protected:
    static std::string ReplaceKeyword(std::string text, std::string_view word, const std::string& by);
};
using FilterRef = std::shared_ptr<BaseAchievementFilter>;

template <> struct Kind<FilterRef> {
    using Make = FilterRef (*)(Value fields, FieldReader& reader);
    static void Read(FilterRef& field, Value value, FieldReader& reader);
    static bool Add(const char* kind, Make make);
};

// Makes a filter known to content; stands in its source file.
#define FILTER(T)                                                                                                                \
    static const bool registered##T = Kind<FilterRef>::Add(#T, [](Value fields, FieldReader& reader) -> FilterRef {              \
        auto made = std::make_shared<T>();                                                                                       \
        Kind<T>::Read(*made, fields, reader);                                                                                    \
        return made;                                                                                                             \
    })
