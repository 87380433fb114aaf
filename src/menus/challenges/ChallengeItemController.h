#pragma once
#include "engine/Component.h"

class BaseChallenge;
class BeatDancers;
class ChallengeAchievement;
class ChallengeAchievementItemController;

// A stop of the road map, with all ways to pass it side by side.
class ChallengeItemController : public Component {
public:
    Ref<ChallengeAchievementItemController> challengeAchievementTemplate; // template, whose parent lines up the copies
    Ref<SceneObject> gate;                                                // shown if the stop is a gate
    Event<const ChallengeAchievement&> OnChallengeItemClickedEvent;       // the player has chosen a way to pass the challenge

    void Show(const BaseChallenge& challenge, bool isLocked);
    void Open(const BaseChallenge& challenge); // unlocks the stop as the player reaches it
    void SetInSight(bool isSeen, BeatDancers& dancers);

    void Describe(Fields& fields) override;

private:
    std::vector<Ref<ChallengeAchievementItemController>> entries; // one for each of the challenge's achievements
};
