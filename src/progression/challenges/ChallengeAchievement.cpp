/*
 * One way to pass a challenge is evaluated here through the filters inherited from
 * BaseAchievement. Filters that also implement IChallengeCondition can be judged during the song,
 * and IsBrokenBy and GetConditions use only these. Judge runs all filters on the finished song.
 * The marks lie in ChallengeStorage under the id of the challenge together with the id of this
 * achievement, so a shared achievement is marked for each challenge separately.
 */
#include "progression/challenges/ChallengeAchievement.h"
#include "core/PlayMode.h"
#include "core/config/GameConfig.h"
#include "core/storage/ChallengeStorage.h"
#include "engine/Log.h"
#include "progression/achievements/filters/IChallengeCondition.h"
#include <algorithm>

void ChallengeAchievement::Describe(Fields& fields) {
    BaseAchievement::Describe(fields);
    fields(FIELD(songFilter))(FIELD(difficultMode))(FIELD(gameModes));
}

// ---- texts
// Removes colours from a text: whoever shows a condition colours it by its state.
static std::string WithoutColours(std::string text) {
    // A tag that isn't found gives npos, the largest value, so min picks the nearest tag that
    // exists, and the loop ends when both are gone. "<color=red>5%</color>" becomes "5%".
    for (std::size_t start; (start = std::min(text.find("<color="), text.find("</color>"))) != text.npos;)
        text.erase(start, text.find('>', start) + 1 - start);
    return text;
}

std::string ChallengeAchievement::ReplaceKeywords(std::string text) const {
    // The song's keywords come second, so they are also replaced in text that the base class has
    // inserted.
    return songFilter.ReplaceKeywords(BaseAchievement::ReplaceKeywords(std::move(text)));
}

std::string ChallengeAchievement::Description() const {
    std::string all;
    for (auto& filter : filters) all += Join(all.empty() ? "" : "\n", WithoutColours(filter->Description()));
    return all;
}

// ---- modes and coins
std::vector<GameMode> ChallengeAchievement::GameModes() const {
    std::vector<GameMode> modes = gameModes;
    bool asksForLanes = std::ranges::any_of(filters, [](auto& filter) { return filter->AsksForLanes(); });
    if (asksForLanes) std::erase(modes, GameMode::PebblehopFreePlay); // a mode without lanes to press
    // Erasing keeps the order of the rest, so the first mode left is the one preselected.
    std::erase_if(modes, [](GameMode mode) { return !PlayMode::Of(mode).HasChallenges() || !PlayMode::Of(mode).IsSwitchedOn(); });
    // The result is never empty, so callers can take its first element.
    return modes.empty() ? std::vector{GameMode::FreePlay} : modes;
}

int ChallengeAchievement::GetCoins(GameMode mode) const {
    if (GameConfig::IS_COIN_SYSTEM_ENABLED < 1) return 0;
    SongRef song = GetSong();
    const CoinTable& usual = PlayMode::Of(mode).challengeCoins;
    // Without a song, the mode's usual amount for this difficulty applies.
    return song ? song->GetCoinBonus(difficultMode, usual) : *usual[int(difficultMode)];
}

// ---- judgement
static const IChallengeCondition* AsCondition(const FilterRef& filter) {
    // Null for filters that can be judged only at the end of the song.
    return dynamic_cast<const IChallengeCondition*>(filter.get());
}

ChallengeVerdict ChallengeAchievement::Judge(const GameActivity& activity) const {
    // For any other activity the verdict is "not won", and no filter is called, so those that
    // count their calls aren't disturbed.
    if (!dynamic_cast<const FinishedSongActivity*>(&activity)) return {};
    // Starts as won and can only be lost, so an achievement without filters is won by finishing a
    // song.
    ChallengeVerdict verdict{true, {}};
    const ActivityContext& song = activity.GetActivityContext();
    for (auto& filter : filters) {
        // Filters may use the id of their owner, as SongFilter does in its log message, so it is
        // set before the call.
        filter->achievementId = id;
        bool isMet = filter->IsSatisfiedBy(song);
        auto* condition = AsCondition(filter);
        // The loop goes on after a failure: each filter gets its one call for this play, and the
        // result lists each condition.
        verdict.isWon &= isMet;
        verdict.conditions.push_back(
            {isMet ? ConditionStatus::MET : ConditionStatus::BROKEN,
             WithoutColours(condition ? condition->GetResultText(*std::get<SongEndActivityData>(song).Record)
                                      : filter->Description())});
    }
    return verdict;
}

bool ChallengeAchievement::IsBrokenBy(const MatchRecord& record) const {
    return std::ranges::any_of(filters, [&record](auto& filter) {
        auto* condition = AsCondition(filter);
        return condition && condition->IsBrokenBy(record);
    });
}

// ---- the state of the conditions
// True if one more miss, cool hit or good hit breaks the condition.
static bool WouldMistakeBreak(const IChallengeCondition& condition, const MatchRecord& record) {
    // Each figure is raised alone, on a fresh copy, so the three trials don't add up and the live
    // record stays unchanged.
    return std::ranges::any_of(std::array{&MatchRecord::MissCount, &MatchRecord::CoolCount, &MatchRecord::GoodCount},
                               [&](int MatchRecord::*figure) {
                                   MatchRecord next = record;
                                   (next.*figure)++;
                                   return condition.IsBrokenBy(next);
                               });
}

// True if the goal is met even when health, accuracy and rank fall to their worst.
static bool IsMetAtWorst(const FilterRef& filter, const MatchRecord& record) {
    // The filter expects a finished song with a shared record, so it gets a copy that can be
    // altered freely.
    auto worst = std::make_shared<MatchRecord>(record);
    worst->Accuracy = 0;
    // Ranks are better the lower they are, so a goal such as the top 5% isn't met by this value.
    worst->TopPercent = 99;
    worst->Health = 0;
    return filter->IsSatisfiedBy(SongEndActivityData{worst});
}

static ConditionStatus::State StateOf(const FilterRef& filter, const IChallengeCondition& condition, const MatchRecord& record) {
    if (condition.IsBrokenBy(record)) return ConditionStatus::BROKEN;
    // Tries one mistake on an empty record. A condition that breaks above 3 misses survives this
    // and warns at 3, when the next miss would be the fourth. One that allows no miss would
    // otherwise show the warning from the first note on.
    bool allowsMistakes = !WouldMistakeBreak(condition, {});
    if (allowsMistakes && WouldMistakeBreak(condition, record)) return ConditionStatus::NEARLY_BROKEN;
    // A goal on the final rank, such as the top 5%, fails with the worst figures and so remains
    // AT_END until the song is over.
    return IsMetAtWorst(filter, record) ? ConditionStatus::MET : ConditionStatus::AT_END;
}

// Filters without a live state are left out, so this list can be shorter than the one from Judge.
std::vector<ConditionStatus> ChallengeAchievement::GetConditions(const MatchRecord& record) const {
    std::vector<ConditionStatus> all;
    for (auto& filter : filters)
        if (auto* condition = AsCondition(filter))
            all.push_back({StateOf(filter, *condition, record), WithoutColours(condition->GetLiveText(record))});
    return all;
}

// ---- marks
bool ChallengeAchievement::IsGotOverIn(const std::string& challenge) const { return ChallengeStorage::IsPassed(challenge, id); }

bool ChallengeAchievement::IsGotOverByAdsIn(const std::string& challenge) const {
    return ChallengeStorage::IsPassedByAds(challenge, id);
}

void ChallengeAchievement::MarkGotOver(const std::string& challenge) const {
    ChallengeStorage::MarkPassed(challenge, id);
    // Without this, BaseChallenge would take each later victory for the first and grant the
    // rewards again.
    ChallengeStorage::ClearPassedByAds(challenge, id);
}

void ChallengeAchievement::MarkGotOverByAds(const std::string& challenge) const {
    // Both marks are set: the first lets the stop count as passed, the second keeps the rewards
    // open for a real victory.
    ChallengeStorage::MarkPassed(challenge, id);
    ChallengeStorage::MarkPassedByAds(challenge, id);
}
