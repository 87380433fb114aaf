/*
 * Fills one stop of the map with copies of a template, one for each achievement, and passes their
 * choices on as its own event. Show makes the copies; Open and SetInSight only go through them, so
 * they do nothing before Show. A second Show would add another set.
 */
#include "menus/challenges/ChallengeItemController.h"
#include "menus/challenges/ChallengeAchievementItemController.h"
#include "menus/challenges/MapFigure.h"
#include "progression/challenges/BaseChallenge.h"

COMPONENT(ChallengeItemController, Component);

void ChallengeItemController::Describe(Fields& fields) { fields(FIELD(challengeAchievementTemplate))(FIELD(gate)); }

void ChallengeItemController::Show(const BaseChallenge& challenge, bool isLocked) {
    SetShown(gate, challenge.isGate);
    SceneObject* original = challengeAchievementTemplate->object;
    for (auto& achievement : challenge.challengeAchievements) {
        auto* entry = original->Clone(original->Parent())->Get<ChallengeAchievementItemController>();
        entry->Show(achievement, challenge.id, isLocked);
        entry->OnPlayingChallengeEvent.Add(this, [this](auto& chosen) { OnChallengeItemClickedEvent.Raise(chosen); });
        entries.push_back(entry);
    }
}

void ChallengeItemController::Open(const BaseChallenge& challenge) {
    // Entries and achievements are matched by index, so this must be the challenge that was given
    // to Show.
    for (std::size_t i = 0; i < entries.size(); i++) {
        entries[i]->Show(challenge.challengeAchievements[i], challenge.id, false);
        entries[i]->Open();
    }
}

void ChallengeItemController::SetInSight(bool isSeen, BeatDancers& dancers) {
    for (auto& entry : entries) entry->icon->SetInSight(isSeen, dancers);
}
