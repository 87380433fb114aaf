#pragma once
#include "engine/Component.h"
#include "songs/Song.h"

class GameController;
struct InUseSlot;

// Brings the stage of a song into the battle, and all that the stage decides: its singers, its scenes before and after, the chart
// and the music, how hard it is. What is wrong with a stage is left out and stands in the log.
class StageLoader {
public:
    explicit StageLoader(GameController& game) : game(game) {}

    Routine LoadSongMap();
    void UpdateMapSize();           // again when the player has changed the setting
    void LoadNoteTimeDelayConfig(); // likewise

private:
    RoutineOf<SongRef> PlaceMap(); // gives the song that is played on it; none: there's no stage
    RoutineOf<Ref<SceneObject>> TakeChosenMap(InUseSlot slot);
    void OnSongMapMissing(const Song& song);
    void ApplyDifficultyConfig();

    GameController& game;
    Vec baseMapScale;
};
