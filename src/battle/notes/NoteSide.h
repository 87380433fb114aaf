#pragma once
#include "engine/Component.h"
#include "match/PlayScore.h"
#include <optional>

class TapAreaController;
class TextScoreBonusEffect;
struct BoxBaseData;

// One way in which notes travel towards a row of receptors, and what is reached there. A battle has one; two players on one
// screen have two.
struct NoteSide {
    float direction = -1; // -1: notes fall, 1: they rise
    Ref<TapAreaController> row;
    Ref<SceneObject> container;                // of the notes; one that clips shows them on a part of the screen
    std::vector<Ref<SceneObject>> spawnPoints; // by lane
    std::optional<float> rowHeight;            // on a screen of 9:16; none: where such a row stands in every battle
    Ref<SceneObject> wordPlace;                // the words that judge its hits come where this stands; none: as the scene has it
    bool isTurned = false;                     // its player sits opposite: lanes and arrows are as he sees them

    NoteSide() = default;
    NoteSide(float direction, Ref<TapAreaController> row, Ref<SceneObject> container, std::vector<Ref<SceneObject>> spawnPoints)
        : direction(direction), row(row), container(container), spawnPoints(std::move(spawnPoints)) {}

    // ---- in this song
    PlayScore score;
    const BoxBaseData* lastHit = nullptr; // note
    Ref<TextScoreBonusEffect> shownWord;  // gives way to the next

    // ---- worked out once a frame
    float lineY = 0;
    std::vector<float> laneX;
    float laneWidth = 0;          // units from lane to lane
    float farEnd = 0, wayOut = 0; // units before the line where notes come on screen, and past it where they leave play

    bool IsRising() const { return (direction > 0) != isTurned; } // to its player
    void Measure(float top, float bottom);
    int LaneAt(float x) const;    // the nearest one; -1 where there is none
    float DistanceMoving() const; // units that a note travels to the line
};
