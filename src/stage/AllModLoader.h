#pragma once
#include "engine/Component.h"

class MapData;

// One of several stages that a song passes through.
struct TimingMap {
    float time = 0;       // seconds of the song, from which it is there
    std::string mapId;    // its path below "maps/"
    Ref<SceneObject> map; // once it has been read; none again after it has been left

    void Describe(Fields& fields) { fields(FIELD(time))(FIELD(mapId)); }
};

// Changes the stage in the middle of its song, for songs that lead through several. They are read ahead, so that one takes the
// place of the other between two frames, behind the notes. Until the next one is there the present one stays.
class AllModLoader : public Component {
public:
    std::vector<TimingMap> listMapId; // in the order of the song, which only goes forward through them
    int mapPoolSize = 5;              // so many are ready, the present one among them
    bool isLoadMapDone = false;       // nothing is being read
    int currentMapIndex = 0;
    bool isSwitching = false;
    Event<MapData&> onMapChanged;

    void Describe(Fields& fields) override;
    void Start() override;
    void Update() override;
    void OnDestroyed() override;

    TimingMap* GetCurrentMap() { return At(currentMapIndex); } // none: the list is empty
    TimingMap* GetNextMap() { return At(currentMapIndex + 1); }
    void SetCurrentMap(); // puts it in place, if it is there

private:
    TimingMap* At(int index) { return std::size_t(index) < listMapId.size() ? &listMapId[std::size_t(index)] : nullptr; }
    Routine Begin();
    Routine PreloadRoutine();
    Routine LoadMap(int index);
    Routine SwitchRoutine();

    bool isCovering = false; // the screen, while it reads the first ones
};
