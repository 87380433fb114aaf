#pragma once
#include "engine/Fields.h"
#include "match/GameActivity.h"

struct Sprite;

// Progress towards a counted goal. Both are 0 where nothing is counted.
struct FilterProgress {
    int Current = 0, Target = 0;
};

// A condition of achievements and challenges, checked against what happens in play. Content names the kind of filter and its
// fields:
//
//     "filters": [{ "MissFilter": { "totalMiss": 3 } }, { "DifficultyModeFilter": { "difficultMode": "hard" } }]
class BaseAchievementFilter {
public:
    std::string achievementId; // the achievement to which the filter belongs; counts are stored under this id

    virtual ~BaseAchievementFilter() = default;
    virtual bool IsSatisfiedBy(const ActivityContext& activity) = 0; // some filters count their calls
    virtual FilterProgress Progress() const { return {}; }
    virtual std::string Description() const = 0;           // in the player's language
    virtual bool AsksForAccuracy() const { return false; } // true: fits only songs in which the timing of hits is judged
    virtual bool AsksForLanes() const { return false; }    // true: fits only modes with lanes to press

    // What a filter adds to its achievement: names in place of words like ~songName~, and the picture of its song or week.
    virtual std::string ReplaceKeywords(std::string text) const { return text; }
    virtual Asset<Sprite> Icon() const { return nullptr; }

protected:
    static std::string ReplaceKeyword(std::string text, std::string_view word, const std::string& by);
};
using FilterRef = std::shared_ptr<BaseAchievementFilter>;

template <> struct FieldKind<FilterRef> {
    using Make = FilterRef (*)(Value fields, FieldReader& reader);
    static void Read(FilterRef& field, Value value, FieldReader& reader);
    static bool Add(const char* kind, Make make);
};

// Makes the filter class T known to content. Belongs in the source file of T.
#define FILTER(T)                                                                                                                \
    static const bool registered##T = FieldKind<FilterRef>::Add(#T, [](Value fields, FieldReader& reader) -> FilterRef {         \
        auto made = std::make_shared<T>();                                                                                       \
        FieldKind<T>::Read(*made, fields, reader);                                                                               \
        return made;                                                                                                             \
    })
