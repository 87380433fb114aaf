#pragma once
#include "engine/Component.h"
#include "engine/PerRun.h"
#include "engine/Routine.h"
#include "progression/challenges/ChallengeRoadMap.h"
#include "songs/delivery/ResourceLoaders.h"
#include <set>

class BeatDancers;
class ChallengeAchievementDetail;
class ChallengeItemController;
class ChallengeRoad;
class MapFigure;
class ScrollView;
class Text;

// The road map of the challenges, up a hill by night. The player's singer stands where he has come to. When a challenge has been
// passed, the lamps along the roads from there light up, and he walks on to what they lead to. From the last one that is the
// moon.
class ChallengeController : public Component {
public:
    Asset<ChallengeRoadMap> challengeRoadMap;
    Ref<ScrollView> scrollContainer;
    Ref<SceneObject> rootContainer;        // all of the map
    Ref<SceneObject> ground, roads, stops; // its parts, which begin in the middle of its lower edge
    Ref<SceneObject> terraceTemplate;      // a row of houses, and the hill below it
    Colour lowest, highest;                // of the terraces
    Ref<ChallengeRoad> roadTemplate;
    Ref<ChallengeItemController> singleChallengeTemplate; // one stop
    Ref<MapFigure> player;
    Ref<BeatDancers> dancers;
    Ref<ChallengeAchievementDetail> challengeAchievementDetail;
    Ref<Text> txtPassed;        // how many of how many
    Ref<SceneObject> gateAhead; // a button that leads to the next gate, while that is too far up to be seen

    void OnBack();
    void ScrollToGate();

    void Describe(Fields& fields) override;
    void OnEnabled() override { isBuilt = false; } // much may have happened since
    void Update() override;
    void LateUpdate() override;

private:
    struct Stop {
        ChallengeRef challenge;
        Vec at;
        Ref<ChallengeItemController> item;
        bool isOpening = false; // looks locked until the lamps have reached it
    };
    struct Road {
        std::size_t from, to; // stops
        Ref<ChallengeRoad> road;
    };
    void Clear();
    void Build();
    void BuildGround();
    void AddStop(Stop& stop);
    void AddRoad(std::size_t from, std::size_t to, const std::vector<Vec>& points);
    bool IsNew(const BaseChallenge& challenge) const; // passed since the map was last seen
    std::size_t StopOf(const std::string& id) const;
    std::size_t StopOfPlayer() const;
    static Vec Beside(const Stop& stop); // where he stands there
    Routine ShowPlayer();
    Routine LightRoads(std::size_t from, std::size_t to);
    void ScrollTo(Vec place, float seconds);
    void Select(std::size_t stop, const ChallengeAchievement& achievement);

    bool isBuilt = false;
    std::vector<Stop> allStops;
    std::vector<Road> allRoads;
    std::optional<Vec> gate; // the next one that the player hasn't passed
    LoadedObjectResult chosenSinger;

    // What this run of the game remembers.
    inline static std::set<std::string> seenPassed = PerRun(seenPassed);
    inline static std::string standsAt = PerRun(standsAt); // the challenge at which the player was last seen
};
