#pragma once
#include "engine/Component.h"

class MapData;
class MusicPlayer;

// Plays the videos of a stage: one may accompany the song, others run on screens or are opening and closing scenes.
namespace StageVideos {
// Makes a player for the song and for MapData::videoPlayer, which accompanies the song. An online video may bring the sound, too.
MusicPlayer* MakeSongPlayer(const MapData& map, SceneObject& clock);

Routine PreloadStageVideos(Ref<MapData> map); // prepares first frames, so that no video starts late

// ---- videos on screens
void Pause(const MapData& map);
void Resume(const MapData& map);               // starts videos that haven't ended
void Move(const MapData& map, double seconds); // moves the videos on, or back if `seconds` is negative

// Shows the scene's video to its end. One that can't be loaded is skipped.
Routine PlayScene(Ref<SceneObject> scene);
} // namespace StageVideos
