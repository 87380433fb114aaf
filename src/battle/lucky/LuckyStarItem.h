#pragma once
#include "battle/lucky/LuckyItem.h"
#include "stage/IBeatTickReceiver.h"

// A star that falls past the notes and hops from lane to lane. A press on the line catches it, even if it hits a note, too.
class LuckyStarItem : public LuckyItem, public IBeatTickReceiver {
public:
    float speedRate = 2;       // factor on the speed of the notes
    int numBpmChangeLane = 4;  // beats between two hops; 0: the star stays in its lane
    float speedChangeLane = 3; // units that the star moves sideways in a second
    float defaultPosY = 10;    // the height at which the star appears

    void Init(const LuckyItemInfo& info) override;
    void OnActivate() override;
    void Tick(int bpm) override;

    void Describe(Fields& fields) override;
    void Start() override;
    void Update() override;

private:
    int starLane = 0;
    int beatCount = 0; // beats since the latest hop
};
