/*
 * Moves a star down the lanes of the first side until it is caught or falls out of sight. Tick
 * only picks the next lane, counting beats, and Update glides towards it frame by frame. Once
 * caught, the star is left to tweens, which take it to the health bar.
 */
#include "battle/lucky/LuckyStarItem.h"
#include "battle/Battle.h"
#include "battle/MusicController.h"
#include "engine/Random.h"
#include "engine/Time.h"
#include "engine/Tween.h"

COMPONENT(LuckyStarItem, LuckyItem, IBeatTickReceiver);

static float LaneX(int lane) { return Battle::THIS->sides[0].laneX[lane]; }

void LuckyStarItem::Describe(Fields& fields) {
    LuckyItem::Describe(fields);
    fields(FIELD(speedRate))(FIELD(numBpmChangeLane))(FIELD(speedChangeLane))(FIELD(defaultPosY));
}

void LuckyStarItem::Start() { Battle::THIS->musicController->Add(object); }

void LuckyStarItem::Init(const LuckyItemInfo& info) {
    LuckyItem::Init(info);
    beatCount = 0;
    starLane = Random::Below(4);
    object->scale = {1, 1};
    object->SetWorldAt({LaneX(starLane), defaultPosY});
}

void LuckyStarItem::Update() {
    LuckyItem::Update();
    if (!isStarted || Battle::THIS->gameState != Battle::PLAYING) return; // the star waits while notes stand still
    constexpr float OUT_OF_SIGHT = -10;
    Vec at = object->WorldAt();
    float way = LaneX(starLane) - at.x, step = speedChangeLane * Time::dt;
    // The clamp stops the star exactly on its lane: with a step of 0.06 and 0.02 left to go, it
    // moves by 0.02.
    at.x += std::clamp(way, -step, step);
    at.y -= Battle::THIS->clock.boxSpeed * speedRate * Time::dt;
    object->SetWorldAt(at);
    if (at.y < OUT_OF_SIGHT) End();
}

void LuckyStarItem::Tick(int) {
    if (!isStarted || numBpmChangeLane <= 0 || ++beatCount < numBpmChangeLane) return;
    beatCount = 0;
    // From lane 3 the star goes to 2, 1, 0, and then back and forth between 1 and 0.
    starLane += starLane == 0 ? 1 : -1;
}

void LuckyStarItem::OnActivate() {
    if (!isStarted) return;
    LuckyItem::OnActivate();
    ScaleTo(object, {0.5f, 0.5f}, 0.5f);
    // The pulse waits for the end of the move, as it scales the same object as the tween above.
    MoveWorldTo(object, PlaceAtHealthBar(), 0.5f).OnEnd<LuckyItem>(this, &LuckyStarItem::PulseAtHealthBar);
}
