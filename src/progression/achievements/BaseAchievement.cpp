/*
 * Answers what views ask of an achievement. Texts are translated and then passed through the
 * filters, the second icon and the progress also come from the filters, and the collected state is
 * looked up in AchievementStorage by id.
 */
#include "progression/achievements/BaseAchievement.h"
#include "core/storage/AchievementStorage.h"
#include "core/text/TextTranslator.h"

void BaseAchievement::Describe(Fields& fields) {
    fields(FIELD(id))(FIELD(title))(FIELD(content))(FIELD(icon))(FIELD(colour))(FIELD(usedSongOrWeekSprite))(FIELD(rewards))(
        FIELD(filters));
}

bool BaseAchievement::Collected() const { return AchievementStorage::IsCollected(id); }

std::string BaseAchievement::ReplaceKeywords(std::string text) const {
    for (auto& filter : filters) text = filter->ReplaceKeywords(std::move(text));
    return text;
}

// Translation comes before replacement, so translated texts must keep the ~keywords~ unchanged.
std::string BaseAchievement::Title() const { return ReplaceKeywords(Translated(title)); }
std::string BaseAchievement::Content() const { return ReplaceKeywords(Translated(content)); }

Asset<Sprite> BaseAchievement::SecondaryIcon() const {
    for (auto& filter : filters)
        if (auto picture = usedSongOrWeekSprite ? filter->Icon() : nullptr) return picture;
    return nullptr;
}

FilterProgress BaseAchievement::Progress() const {
    FilterProgress all;
    for (auto& filter : filters) {
        // Counting filters look up their count under this id, so it has to be set before Progress
        // is called. Counts of 3/10 and 1/5 add up to 4/15.
        filter->achievementId = id;
        FilterProgress part = filter->Progress();
        all.Current += part.Current;
        all.Target += part.Target;
    }
    return all;
}
