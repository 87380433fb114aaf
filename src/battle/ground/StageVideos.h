#pragma once
#include "engine/Component.h"

class MapData;
class MusicPlayer;

// Plays the videos of a stage: one may accompany the song, others run on screens or are opening and closing scenes.
namespace StageVideos {
// For a stage whose video accompanies the song: returns a player for both. An online video may bring the sound, too.
MusicPlayer* MakeSongPlayer(const MapData& map, SceneObject& clock);

Routine PreloadStageVideos(Ref<MapData> map); // prepares first frames, so that no video starts late
void Hold(const MapData& map);
void GoOn(const MapData& map); // starts videos that haven't ended
void Move(const MapData& map, double seconds);

// Shows a part of an online video, or a whole file and a second more. Videos that can't be loaded are skipped.
Routine PlayScene(Ref<SceneObject> scene);
} // namespace StageVideos
