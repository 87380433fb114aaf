#pragma once
#include "engine/Component.h"
#include "match/PlayScore.h"
#include <optional>

class TapAreaController;
class TextScoreBonusEffect;
struct BoxBaseData;

// A row of receptors, the notes that travel towards it, and the score of its player. There is one, or two if two players share a
// screen.
struct NoteSide {
    float direction = -1; // -1: notes fall, 1: they rise
    Ref<TapAreaController> row;
    Ref<SceneObject> container;                // parent of the notes; may clip them to a part of the screen
    std::vector<Ref<SceneObject>> spawnPoints; // where notes appear, by lane
    std::optional<float> rowHeight;            // height on a screen of 9:16; none: the usual height
    Ref<SceneObject> wordPlace;                // words that judge hits appear here; none: at the scene's usual place
    bool isTurned = false; // for a player at the opposite end of the screen: lanes and arrows are turned towards them

    NoteSide() = default;
    NoteSide(float direction, Ref<TapAreaController> row, Ref<SceneObject> container, std::vector<Ref<SceneObject>> spawnPoints)
        : direction(direction), row(row), container(container), spawnPoints(std::move(spawnPoints)) {}

    // ---- in this song
    PlayScore score;
    const BoxBaseData* lastHit = nullptr;
    Ref<TextScoreBonusEffect> shownWord; // the word that judges the latest hit

    // ---- measured in each frame
    float lineY = 0;
    std::vector<float> laneX;
    float laneWidth = 0;          // units between two lanes
    float farEnd = 0, wayOut = 0; // units before the line where notes appear on screen, and past it where they leave play

    bool IsRising() const { return (direction > 0) != isTurned; } // as seen by this side's player
    void Measure(float top, float bottom);
    int LaneAt(float x) const;    // the nearest lane; -1: there are no lanes
    float DistanceMoving() const; // units from where notes appear to their line
};
