#pragma once
#include "engine/Component.h"

class BPMTick;
class MapData;

// Shows the stage of the selected song without a battle: everybody dances to its tempo.
class StagePreview : public Component {
public:
    Ref<BPMTick> clock;
    Ref<SceneObject> background; // parent of the stage
    Ref<MapData> mapData;        // null until the stage is loaded

    void Describe(Fields& fields) override;
    void Start() override { StartRoutine(ShowRoutine()); }

private:
    Routine ShowRoutine();
};
