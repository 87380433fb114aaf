/*
 * Checks the circumstances of play: mode, difficulty, lanes, day and hour, or an event raised by
 * an animation. All but ActionEventFilter receive the record of a finished song through
 * MatchFilter and only implement Fits; ActionEventFilter examines the activity itself.
 * LimitLaneFilter can also be judged during the song.
 */
#include "progression/achievements/filters/PlayFilters.h"
#include "core/PlayMode.h"
#include "core/text/TextTranslator.h"
#include "core/util/CompareMode.h"
#include "core/util/TextUtility.h"

FILTER(GameModeFilter);
FILTER(DifficultyModeFilter);
FILTER(LimitLaneFilter);
FILTER(PlayAtDayOfWeekFilter);
FILTER(ActionEventFilter);

static std::string NameForPlayer(GameMode mode) { return Translated(PlayMode::Of(mode).label); }

std::string GameModeFilter::Description() const {
    return TextUtility::FillIn(Translated("Finish song in <color=#00FF00>{0}</color> mode"), {NameForPlayer(gameMode)});
}

// The coloured mode name takes the place of ~mode~; a text without that word comes back unchanged.
std::string GameModeFilter::ReplaceKeywords(std::string text) const {
    std::string name = Join("<color=", TextColorCodes::Green, ">", NameForPlayer(gameMode), "</color>");
    return ReplaceKeyword(std::move(text), "~mode~", name);
}

std::string DifficultyModeFilter::Description() const {
    // Indexed by the value of difficultMode, so the order must match the DifficultMode enum and a
    // new difficulty needs a name here.
    const std::string names[] = {Translated("Easy"), Translated("Normal"), Translated("Hard"), Translated("Hell")};
    return TextUtility::FillIn(Translated("Play in {0} mode"), {names[int(difficultMode)]});
}

std::string LimitLaneFilter::Description() const {
    return TextUtility::FillIn(Translated("Only press on {0} lanes"), {Join(limitLane)});
}

// Green only at exactly the asked number. With limitLane 2 the line is red at one lane, green at
// two and red again at three, where the condition is also broken. The result text is the same.
std::string LimitLaneFilter::GetLiveText(const MatchRecord& record) const {
    return Join("<color=", Fits(record) ? TextColorCodes::Green : TextColorCodes::Red, ">", Description(),
                TranslatedIfKnown(": "), record.CountPressedLanes(), "</color>");
}

bool PlayAtDayOfWeekFilter::Fits(const MatchRecord& record) const {
    // Minutes are dropped and both ends are included. From 18 to 22, a record at 17:59 has hour 17
    // and fails, 22:59 has hour 22 and fits, and 23:00 fails. If fromHour is greater than toHour
    // nothing fits, so a span can't run past midnight.
    auto hour = float(record.Date.Split().hour);
    return record.Date.DayOfWeek() == dayOfWeek && fromHour <= hour && hour <= toHour;
}

std::string PlayAtDayOfWeekFilter::Description() const {
    // In the order of Day, whose value is the index.
    const std::string days[] = {Translated("Sunday"),   Translated("Monday"), Translated("Tuesday"), Translated("Wednesday"),
                                Translated("Thursday"), Translated("Friday"), Translated("Saturday")};
    return TextUtility::FillIn(Translated("Playing from {0} to {1} on {2}"), {Join(fromHour), Join(toHour), days[dayOfWeek]});
}

bool ActionEventFilter::IsSatisfiedBy(const ActivityContext& activity) {
    // Null for any other kind of activity, which then simply doesn't fit.
    auto* action = std::get_if<AnimationActionActivityData>(&activity);
    return action && action->Event.eventId == eventId;
}

std::string ActionEventFilter::Description() const { return Join(Translated("Hit"), " ", eventId); }
