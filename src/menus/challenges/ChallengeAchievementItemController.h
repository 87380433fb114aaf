#pragma once
#include "engine/Component.h"

class ChallengeAchievement;
class Image;
class MapFigure;
class Text;

// One way to pass a challenge, on the road map: its opponent waits there on a small stage.
class ChallengeAchievementItemController : public Component {
public:
    Ref<MapFigure> icon; // the opponent
    Ref<Image> floor;    // its colour shows the difficulty
    Ref<Text> txtTitle;
    Ref<SceneObject> collectedIcon;                             // shown if the challenge was won this way
    Ref<SceneObject> byPassIcon;                                // shown if the challenge was passed by an ad
    Ref<SceneObject> lockObject;                                // shown while the challenge is locked
    Event<const ChallengeAchievement&> OnPlayingChallengeEvent; // raised by a touch, unless the challenge is locked

    void Show(const ChallengeAchievement& achievement, const std::string& challenge, bool isLocked);
    void Open(); // the lock falls, and the opponent greets
    void OnClick();

    void Describe(Fields& fields) override;

private:
    const ChallengeAchievement* achievement = nullptr; // belongs to the road map, which stays loaded
    bool isLocked = false;
};
