#pragma once
#include "engine/Component.h"

class BaseChallenge;
class BeatDancers;
class ChallengeAchievement;
class ChallengeAchievementItemController;

// A stop of the road map, with all the ways to pass it beside one another.
class ChallengeItemController : public Component {
public:
    Ref<ChallengeAchievementItemController> challengeAchievementTemplate; // stands in the row that holds them
    Ref<SceneObject> gate;
    Event<const ChallengeAchievement&> OnChallengeItemClickedEvent;

    void Show(const BaseChallenge& challenge, bool isLocked);
    void Open(const BaseChallenge& challenge); // the player has just come here
    void SetInSight(bool isSeen, BeatDancers& dancers);

    void Describe(Fields& fields) override;

private:
    std::vector<Ref<ChallengeAchievementItemController>> entries;
};
