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

// The road map of the challenges, up a hill by night. The player's singer stands where the player has come to. When a challenge
// is passed, lamps light up along the roads from there, and the singer walks on; from the last one, to the moon.
class ChallengeController : public Component {
public:
    Asset<ChallengeRoadMap> challengeRoadMap;
    Ref<ScrollView> scrollContainer;
    Ref<SceneObject> rootContainer;        // holds the whole map
    Ref<SceneObject> ground, roads, stops; // layers; their origin is the middle of the map's lower edge
    Ref<SceneObject> terraceTemplate;      // a row of houses, and the hill below it
    Colour lowest, highest;                // of the terraces
    Ref<ChallengeRoad> roadTemplate;
    Ref<ChallengeItemController> singleChallengeTemplate; // a stop of the map
    Ref<MapFigure> player;
    Ref<BeatDancers> dancers;
    Ref<ChallengeAchievementDetail> challengeAchievementDetail;
    Ref<Text> txtPassed;        // "passed / all"
    Ref<SceneObject> gateAhead; // leads to the next gate, while that is above the screen

    void OnBack();
    void ScrollToGate();

    void Describe(Fields& fields) override;
    void OnEnabled() override { isBuilt = false; } // challenges may have been passed since
    void Update() override;
    void LateUpdate() override;

private:
    struct Stop {
        ChallengeRef challenge;
        Vec at;
        Ref<ChallengeItemController> item;
        bool isOpening = false; // still looks locked, until the lamps have reached it
    };
    struct Road {
        std::size_t from, to; // indices of stops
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
    static Vec Beside(const Stop& stop); // where the player's singer stands at this stop
    Routine ShowPlayer();
    Routine LightRoads(std::size_t from, std::size_t to);
    void ScrollTo(Vec place, float seconds);
    void Select(std::size_t stop, const ChallengeAchievement& achievement);

    bool isBuilt = false;
    std::vector<Stop> allStops;
    std::vector<Road> allRoads;
    std::optional<Vec> gate; // place of the next gate that the player hasn't passed
    LoadedObjectResult chosenSinger;

    // Kept as long as the game runs.
    inline static std::set<std::string> seenPassed = PerRun(seenPassed);
    inline static std::string standsAt = PerRun(standsAt); // id of the challenge at which the player's singer stands
};
