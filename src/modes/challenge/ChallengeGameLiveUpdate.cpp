/*
 * Shows the conditions of the challenge anew whenever a MatchProgressActivity for the present play
 * arrives, and hides itself when the song ends. Lines are cloned when they are first needed and
 * then reused.
 */
#include "modes/challenge/ChallengeGameLiveUpdate.h"
#include "battle/GameController.h"
#include "match/GameActivityCenter.h"
#include "progression/challenges/BaseChallenge.h"
#include "progression/challenges/ConditionLine.h"

COMPONENT(ChallengeGameLiveUpdate, Component);

void ChallengeGameLiveUpdate::Start() {
    GameActivityCenter::Instance()->Register(this, &ChallengeGameLiveUpdate::Handle);
    GameController::THIS->flow.onSongEnded.Add(this, [this] { object->SetActive(false); });
}

void ChallengeGameLiveUpdate::Handle(const MatchProgressActivity& activity) {
    const RecordRef& record = std::get<MatchProgressActivityData>(activity.GetActivityContext()).Record;
    if (record == GameController::THIS->matchRecord) Show(*record); // otherwise the message is about an earlier play
}

void ChallengeGameLiveUpdate::Show(const MatchRecord& record) {
    std::vector<ConditionStatus> conditions = BaseChallenge::PlayingChallengeAchievement->GetConditions(record);
    for (std::size_t i = 0; i < conditions.size(); i++) {
        // The list is at most one line short here: three conditions make three clones at the first
        // message and none at the next.
        if (i == lines.size()) lines.push_back(line->object->Clone(line->object->Parent())->Get<ConditionLine>());
        lines[i]->Show(conditions[i]);
    }
}
