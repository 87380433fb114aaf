#pragma once
#include "engine/Component.h"

class ChallengeAchievement;
class Image;
class MapFigure;
class Text;

// One way to pass a challenge, on the road map: the opponent waits there on his little stage.
class ChallengeAchievementItemController : public Component {
public:
    Ref<MapFigure> icon; // the opponent
    Ref<Image> floor;    // in the colour of the difficulty
    Ref<Text> txtTitle;
    Ref<SceneObject> collectedIcon, byPassIcon, lockObject; // won, passed by an ad, not open yet
    Event<const ChallengeAchievement&> OnPlayingChallengeEvent;

    void Show(const ChallengeAchievement& achievement, const std::string& challenge, bool isLocked);
    void Open(); // the lock falls
    void OnClick();

    void Describe(Fields& fields) override;

private:
    const ChallengeAchievement* achievement = nullptr; // of the map, which stays
    bool isLocked = false;
};
