/*
 * Reads the achievements from JSON, adds notices for unlocked game modes and finds out which ones
 * an activity earns. ReadCollection loads the file and Parse turns its entries into achievements,
 * setting faulty ones aside with a message. AllAchievements builds the list anew on each call:
 * notices first, then the content, without what IsOutOfReach rules out. GetSatisfiedAchievements
 * starts from that list, so an achievement that can't be reached is never asked.
 */
#include "progression/achievements/AchievementCollection.h"
#include "core/PlayMode.h"
#include "engine/Document.h"
#include "engine/Log.h"
#include "engine/Palette.h"
#include "engine/Resources.h"
#include "engine/Scenes.h"
#include "engine/data/Json.h"
#include "progression/achievements/filters/CompositeFilter.h"
#include "progression/achievements/filters/PlayFilters.h"
#include "progression/achievements/filters/SongFilters.h"
#include "songs/LevelController.h"
#include <algorithm>
#include <set>

// ---- reading
AchievementCollection AchievementCollection::Parse(Value list) {
    AchievementCollection collection;
    std::set<std::string> ids;
    for (std::size_t i = 0; i < list.Size(); i++) {
        auto achievement = std::make_shared<Achievement>();
        Result read = FromJson(list[i], *achievement);
        if (read && achievement->id.empty()) read = Result::Failed("expected an id");
        // Ids must be unique because collected achievements are stored by id. The first readable
        // entry keeps the id, and a later one with the same id is left out; an entry that failed
        // before this point doesn't occupy its id.
        if (read && !ids.insert(achievement->id).second) read = Result::Failed("there is another one of this id");
        if (read)
            collection.allAchievements.push_back(achievement);
        else
            collection.mistakes.push_back(Join(list[i].Source(), " is left out: ", read.error));
    }
    return collection;
}

static std::shared_ptr<const void> ReadCollection(const std::string& path, std::string& error) {
    std::string text = Resources::ReadText(path + ".json", &error);
    // A failed read leaves `error` set and the document empty, which gives null. Faulty entries,
    // in contrast, are just logged below, and the rest of the collection is used.
    Document document = error.empty() ? Document::Parse(text, error) : Document();
    if (!document) return nullptr;
    auto collection = std::make_shared<AchievementCollection>(AchievementCollection::Parse(document.Root()));
    collection->noticeIcon = Resources::Load<Sprite>("achievements/unlock_mode_icon");
    for (auto& mistake : collection->mistakes) LogError(path, ".json: ", mistake);
    return collection;
}

ASSET(AchievementCollection, ReadCollection);

// ---- notices
namespace {
// The id is the key under which the notice is stored as collected. Changing its spelling would
// show the notice again to players who already had it.
struct ModeNotice {
    const char* id;
    std::string title, content;
    GameMode mode;
};
} // namespace

static std::vector<ModeNotice> ModeNotices() {
    return {
        {"TwoBopsterModeAchievement", "Two Bopster mode is unlocked", "You unlock Two Bopster mode! Let's enjoy!",
         GameMode::TwoBopster},
        {"ShottingModeAchievement", "Shooting mode is unlocked", "You unlock Shooting mode! Let's enjoy!",
         GameMode::FreePlayShottingGame},
        {"PebblehopModeAchievement", "Pebblehop mode is unlocked", "You unlock Pebblehop mode! Let's enjoy!",
         GameMode::PebblehopFreePlay},
        {"ChallengeAchievement", "Challenge mode is unlocked", "You unlock Challenge mode! Let's enjoy!", GameMode::Challenge},
        {"NodeUpModeAchievement", "Note Up mode is unlocked", "You unlock Note Up mode! Let's enjoy!", GameMode::FreePlayNoteUp}};
}

static AchievementRef MakeNotice(const ModeNotice& notice, const Asset<Sprite>& icon) {
    auto cleared = std::make_shared<StoryModeWeekFilter>();
    // The mode needs an unlockWeek, since it is dereferenced unchecked. The smaller week counts:
    // with unlockWeek 7 and a GetMaxWeekLocal of 5 the notice waits for week 5.
    cleared->weekFilter.week = std::min(*PlayMode::Of(notice.mode).unlockWeek, LevelController::ins->GetMaxWeekLocal());
    auto made = std::make_shared<Achievement>();
    made->kind = Achievement::Notice;
    made->id = notice.id;
    made->title = notice.title;
    made->content = notice.content;
    made->icon = icon;
    made->colour = Palette::Get("amber");
    made->show = false;
    made->filters = {cleared};
    return made;
}

// ---- queries
static bool IsOutOfReach(const FilterRef& filter) {
    // A story filter whose week has no first song can't be met.
    if (auto* story = dynamic_cast<const StoryModeWeekFilter*>(filter.get())) return !story->weekFilter.GetFirstSong();
    if (auto* way = dynamic_cast<const GameModeFilter*>(filter.get()))
        return way->playedInMode && !PlayMode::Of(way->gameMode).IsSwitchedOn();
    auto* several = dynamic_cast<const CompositeFilter*>(filter.get());
    if (!several) return false;
    auto* choice = dynamic_cast<const MultipleFilter*>(several);
    // An OR is lost only if all its targets are, while one lost target spoils other composites.
    // With one reachable and one unreachable target, an OR stays and an AND goes.
    return choice && choice->ConditionMode == MultipleFilter::OR ? std::ranges::all_of(several->targets, IsOutOfReach)
                                                                 : std::ranges::any_of(several->targets, IsOutOfReach);
}

std::vector<AchievementRef> AchievementCollection::AllAchievements() const {
    std::vector<AchievementRef> all;
    for (const ModeNotice& notice : ModeNotices())
        if (PlayMode::Of(notice.mode).IsSwitchedOn() && Scenes::Exists(CurrentPlay::ins->GetSceneGameName(notice.mode)))
            all.push_back(MakeNotice(notice, noticeIcon));
    all.insert(all.end(), allAchievements.begin(), allAchievements.end());
    // An achievement needs all of its filters, so one out of reach is enough to drop it.
    std::erase_if(all, [](auto& achievement) { return std::ranges::any_of(achievement->filters, IsOutOfReach); });
    return all;
}

std::vector<AchievementRef> AchievementCollection::GetSatisfiedAchievements(const GameActivity& activity) const {
    std::vector<AchievementRef> satisfied = AllAchievements();
    // Collected() has to come first: IsSatisfiedBy marks the achievement as collected, so in the
    // other order a newly earned one would be dropped. It also keeps the filters of collected ones
    // from counting on. The predicate runs once for each element, as counting filters require.
    std::erase_if(satisfied, [&activity](auto& each) { return each->Collected() || !each->IsSatisfiedBy(activity); });
    return satisfied;
}
