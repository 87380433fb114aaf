#pragma once
#include "engine/Component.h"

class MapData;

// One of several stages that a song passes through.
struct TimingMap {
    float time = 0;       // seconds into the song at which the stage appears
    std::string mapId;    // the template's path below "maps/"
    Ref<SceneObject> map; // null before the stage is loaded, and after the song has left it

    void Describe(Fields& fields) { fields(FIELD(time))(FIELD(mapId)); }
};

// Changes the stage in the middle of its song, for songs that lead through several. Stages are loaded ahead, so that one replaces
// the other between two frames. If the next one isn't ready in time, the present one stays until it is.
class AllModLoader : public Component {
public:
    std::vector<TimingMap> listMapId; // in the order in which the song reaches them
    int mapPoolSize = 5;              // number of stages to keep loaded, the present one included
    bool isLoadMapDone = false;       // the present stage and those that come next, mapPoolSize in all, are loaded
    int currentMapIndex = 0;
    bool isSwitching = false;
    Event<MapData&> onMapChanged;

    void Describe(Fields& fields) override;
    void Start() override;
    void Update() override;
    void OnDestroyed() override;

    TimingMap* GetCurrentMap() { return At(currentMapIndex); } // null: the list is empty
    TimingMap* GetNextMap() { return At(currentMapIndex + 1); }
    void SetCurrentMap(); // shows the stage at currentMapIndex, if it is loaded

private:
    TimingMap* At(int index) { return std::size_t(index) < listMapId.size() ? &listMapId[index] : nullptr; }
    Routine Begin();
    Routine PreloadRoutine();
    Routine LoadMap(int index);
    Routine SwitchRoutine();

    bool isCovering = false; // a loading screen hides the song until the first stages are loaded
};
