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
    Ref<SceneObject> collectedIcon, byPassIcon, lockObject; // won; passed by an ad; not open yet
    Event<const ChallengeAchievement&> OnPlayingChallengeEvent;

    void Show(const ChallengeAchievement& achievement, const std::string& challenge, bool isLocked);
    void Open(); // removes the lock
    void OnClick();

    void Describe(Fields& fields) override;

private:
    const ChallengeAchievement* achievement = nullptr; // belongs to the road map, which stays loaded
    bool isLocked = false;
};
