#pragma once
#include "engine/Component.h"
#include "progression/achievements/Achievement.h"

class AchievementView;

// Tells of achievements in the moment in which they are collected, whatever is on the screen, but never over a song, what its
// singers say after it, or a present. Nobody has to answer: each card leaves by itself, sooner when others wait.
class AchievementNotificationController : public Component {
public:
    Ref<AchievementView> card; // a template, which stands where they come
    int places = 2;            // at a time

    void Show(const std::vector<AchievementRef>& achievements);

    void Describe(Fields& fields) override { fields(FIELD(card))(FIELD(places)); }
    void Update() override;

private:
    struct Card {
        AchievementRef achievement;
        Ref<SceneObject> object;
        double since; // in real time
    };
    void Add(const AchievementRef& achievement);
    void TakeBack(); // who had no time to read one sees it again after the song

    std::vector<AchievementRef> waiting;
    std::vector<Card> cards;
    double freeFrom = 0; // real time from which there is room for the next one
};
