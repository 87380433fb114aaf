/*
 * Collects the lanes pressed in a play and writes a record out as one line of text.
 */
#include "match/MatchRecord.h"
#include "engine/Log.h"
#include "engine/TypeName.h"
#include <algorithm>

void MatchRecord::AddPressedLane(int lane) {
    // A lane that is in the list already adds nothing: presses on 0, 2 and 0 leave two entries.
    if (std::ranges::find(PressedLanes, lane) == PressedLanes.end()) PressedLanes.push_back(lane);
}

std::string MatchRecord::ToString() const {
    auto told = [](bool flag) { return flag ? "True" : "False"; };
    return Join("accuracy: ", Accuracy, ", miss ", MissCount, ", rating ", TopPercent, ", date ",
                Date.Format("MM/dd/yyyy HH:mm:ss"), ", difficulty ", NameOf(Difficulty), ", week ", Week, ", game mode ",
                NameOf(GetGameMode()), ", clear week ", told(IsClearWeek), ", song id ", SongId, ", pressed lane ",
                CountPressedLanes(), ", try week ", told(IsTryWeek));
}
