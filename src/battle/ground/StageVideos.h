#pragma once
#include "engine/Component.h"

class MapData;
class MusicPlayer;

// The videos of a stage. One may go with the song, and is left to the song's player; the others run on screens, or are scenes
// before and after the song.
namespace StageVideos {
// For a stage with a video of its own: that video, when it is found by its address, or one that has it run beside the song.
MusicPlayer* MakeSongPlayer(const MapData& map, SceneObject& clock);

Routine PreloadStageVideos(Ref<MapData> map); // their first pictures, so that none begins late
void Hold(const MapData& map);
void GoOn(const MapData& map); // those that haven't come to their end
void Move(const MapData& map, double seconds);

// A part of one that is found by its address, else all of it and a second more. One that doesn't come is passed over.
Routine PlayScene(Ref<SceneObject> scene);
} // namespace StageVideos
