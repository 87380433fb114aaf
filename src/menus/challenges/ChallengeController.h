#pragma once
#include "engine/Component.h"
#include "engine/PerRun.h"
#include "engine/Routine.h"
#include "progression/challenges/ChallengeRoadMap.h"
#include "progression/challenges/RoadLayout.h"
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
    Ref<SceneObject> ground, roads, stops; // layers of the map, whose origin is the middle of its lower edge
    Ref<SceneObject> terraceTemplate;      // a row of houses, and the hill below it
    Colour lowest, highest;                // colours of the lowest and the highest terrace
    Ref<ChallengeRoad> roadTemplate;
    Ref<ChallengeItemController> singleChallengeTemplate; // template of a stop
    Ref<MapFigure> player;                                // the player's singer
    Ref<BeatDancers> dancers;                             // moves all singers on the map to the music
    Ref<ChallengeAchievementDetail> challengeAchievementDetail;
    Ref<Text> txtPassed;        // how many challenges are passed, such as "3 / 20"
    Ref<SceneObject> gateAhead; // button to the next gate; shown while that gate is above the screen

    void OnBack();
    void ScrollToGate(); // shows the next gate

    void Describe(Fields& fields) override;
    void OnEnabled() override { isBuilt = false; } // builds the map anew, since challenges may have been passed
    void Update() override;
    void LateUpdate() override;

private:
    struct Stop {
        ChallengeRef challenge;
        Vec at;
        Ref<ChallengeItemController> item;
        bool isOpening = false; // this stop looks locked until the lamps along its road are lit
    };
    struct Road {
        std::size_t from, to; // indices in `allStops`; equal for the road to the moon
        Ref<ChallengeRoad> road;
    };
    void Clear();
    RoadLayout Layout() const;
    void Build();
    void BuildGround();
    void AddStop(Stop& stop);
    void AddRoad(std::size_t from, std::size_t to, const std::vector<Vec>& points);
    bool IsNew(const BaseChallenge& challenge) const;         // the challenge was passed since the player last saw the map
    std::size_t StopOf(const std::string& challengeId) const; // index in `allStops`, or its size if there is no such stop
    std::size_t StopOfPlayer() const;                         // index of the stop to which the player has come
    static Vec PlaceAt(const Stop& stop);                     // where the player's singer stands at this stop
    Routine ShowPlayer();
    Routine LightRoads(std::size_t from, std::size_t to); // lights new roads; the player's singer walks from stop to stop
    void ScrollTo(Vec place, float seconds);
    void Select(std::size_t stop, const ChallengeAchievement& achievement);

    bool isBuilt = false;
    std::vector<Stop> allStops;
    std::vector<Road> allRoads;
    std::optional<Vec> gate;         // place of the lowest gate that the player hasn't passed; none: there is no more
    LoadedObjectResult chosenSinger; // keeps the player's singer loaded

    // ---- kept as long as the game runs
    inline static std::set<std::string> seenPassed = PerRun(seenPassed); // ids of challenges that the player saw as passed
    inline static std::string standsAt = PerRun(standsAt); // id of the challenge at which the player's singer stands; empty: none
};
