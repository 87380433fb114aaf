#pragma once
#include "engine/Component.h"
#include "progression/achievements/Achievement.h"

class AchievementView;

// Shows a card for each new achievement, on any screen. Cards wait while a song, the dialogue after it or a present is shown.
// They leave by themselves, sooner when others are waiting.
class AchievementNotificationController : public Component {
public:
    Ref<AchievementView> card; // template of a card; new cards appear in its place
    int places = 2;            // how many cards are shown at a time

    void Show(const std::vector<AchievementRef>& achievements);

    void Describe(Fields& fields) override { fields(FIELD(card))(FIELD(places)); }
    void Update() override;

private:
    struct Card {
        AchievementRef achievement;
        Ref<SceneObject> object;
        double since; // real time at which the card appeared
    };
    void Add(const AchievementRef& achievement);
    void RemoveOldest();
    void TakeBack(); // removes all cards; those shown too briefly to be read will come again

    std::vector<AchievementRef> waiting;
    std::vector<Card> cards;
    double nextCardAt = 0; // real time from which the next card may appear
};
