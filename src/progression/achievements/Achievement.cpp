/*
 * Decides whether an activity earns an achievement. IsSatisfiedBy lets ListensTo sort out
 * activities of the wrong sort, then turns away songs without judged timing if a filter asks for
 * accuracy, and only then asks the filters. Success is written to AchievementStorage under the
 * achievement's id.
 */
#include "progression/achievements/Achievement.h"
#include "core/PlayMode.h"
#include "core/storage/AchievementStorage.h"
#include "match/MatchRecord.h"
#include "songs/Song.h"
#include <algorithm>

void Achievement::Describe(Fields& fields) {
    BaseAchievement::Describe(fields);
    fields(FIELD(kind))(FIELD(show));
}

bool Achievement::ListensTo(const GameActivity& activity) const {
    if (kind == LostGameAchievement) return dynamic_cast<const LostSongActivity*>(&activity);
    if (kind == Notice && dynamic_cast<const FirstSongActivity*>(&activity)) return true;
    // Without filters nothing could fail, and the first animation event would earn the
    // achievement.
    if (kind == GeneralAchievement && dynamic_cast<const AnimationActionActivity*>(&activity)) return !filters.empty();
    auto* won = dynamic_cast<const FinishedSongActivity*>(&activity);
    const MatchRecord* record = won ? std::get<SongEndActivityData>(won->GetActivityContext()).Record.get() : nullptr;
    // The tutorial played in story mode earns nothing but notices.
    bool isLesson = record && record->SongId == Song::TutorialId && record->GetGameMode() == GameMode::StoryMode;
    return record && record->IsWin && (!isLesson || kind == Notice) && PlayMode::Of(record->GetGameMode()).hasAchievements;
}

static bool ProvesAccuracy(const GameActivity& activity) {
    auto* song = std::get_if<SongEndActivityData>(&activity.GetActivityContext());
    // Activities without a song record have no timing to doubt, so they pass.
    return !song || !song->Record || song->Record->IsTimingJudged;
}

bool Achievement::IsSatisfiedBy(const GameActivity& activity) const {
    if (!ListensTo(activity)) return false;
    bool asksForAccuracy = std::ranges::any_of(filters, [](auto& filter) { return filter->AsksForAccuracy(); });
    // Leaves before the loop, so that filters that count don't count this play.
    if (asksForAccuracy && !ProvesAccuracy(activity)) return false;
    bool areAll = true;
    for (auto& filter : filters) { // also ask the rest after a failure: some filters count
        filter->achievementId = id;
        areAll &= filter->IsSatisfiedBy(activity.GetActivityContext());
    }
    if (areAll) AchievementStorage::MarkCollected(id);
    return areAll;
}
