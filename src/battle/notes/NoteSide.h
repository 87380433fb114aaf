#pragma once
#include "engine/Component.h"
#include "match/PlayScore.h"
#include <optional>

class TapAreaController;
class TextScoreBonusEffect;
struct BoxBaseData;

// A row of receptors, the notes that travel towards it, and the score of its player. A battle has one side, or two if two players
// share the screen.
struct NoteSide {
    float direction = -1; // -1: notes fall, 1: they rise
    Ref<TapAreaController> row;
    Ref<SceneObject> container;                // parent of the notes; may clip them to a part of the screen
    std::vector<Ref<SceneObject>> spawnPoints; // where notes appear, by lane
    std::optional<float> rowHeight;            // height of the row on a screen of 9:16; none: the usual height
    Ref<SceneObject> wordPlace;                // words that judge hits appear here; none: at the scene's usual place
    bool isTurned = false; // for a player at the opposite end of the screen: lanes and arrows are turned towards them

    NoteSide() = default;
    NoteSide(float direction, Ref<TapAreaController> row, Ref<SceneObject> container, std::vector<Ref<SceneObject>> spawnPoints)
        : direction(direction), row(row), container(container), spawnPoints(std::move(spawnPoints)) {}

    // ---- the present song
    PlayScore score;
    const BoxBaseData* lastHit = nullptr; // the latest note that the player has hit; none: no note yet
    Ref<TextScoreBonusEffect> shownWord;  // the word that judges the latest hit

    // ---- measured in each frame
    float lineY = 0;
    std::vector<float> laneX;
    float laneWidth = 0;     // units between the middles of neighbouring lanes
    float entryDistance = 0; // units from the line to the edge of the screen at which notes appear
    float exitDistance = 0;  // units from the line to the edge of the screen at which notes leave play

    bool IsRising() const { return (direction > 0) != isTurned; } // notes rise in the eyes of this side's player
    void Measure(float top, float bottom);                        // notes are on screen between these heights, in any order
    int LaneAt(float x) const;                                    // the nearest lane; -1: there are no lanes
    float DistanceMoving() const;                                 // units from where notes appear to their line
};
