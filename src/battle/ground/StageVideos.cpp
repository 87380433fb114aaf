/*
 * Runs a stage's videos: one can serve as the song's player, while the others are paused, resumed
 * and moved along with the song. A video with a YoutubeVideoPlayer is controlled through that
 * component, others through their sound. Preloading and opening scenes wait until a video is ready
 * or has failed.
 */
#include "battle/ground/StageVideos.h"
#include "audio/YoutubeVideoPlayer.h"
#include "battle/ground/StageLoader.h"
#include "core/GameLog.h"
#include "engine/sound/AudioSource.h"
#include "engine/video/VideoPlayer.h"
#include "stage/MapData.h"

// ---- videos that accompany the song
MusicPlayer* StageVideos::MakeSongPlayer(const MapData& map, SceneObject& clock) {
    // The map must have a videoPlayer. The player returned belongs to the video's object or, if
    // newly added, to `clock`.
    VideoPlayer& video = *map.videoPlayer;
    video.object->SetActive(true);
    video.sound->Stop(); // the video begins with the song
    if (auto* service = video.Get<YoutubeVideoPlayer>()) {
        service->isVideoOnly = map.isYoutubeVideoOnly;
        return service;
    }
    auto* player = clock.Add<MusicVideoPlayer>();
    player->videoPlayer = &video;
    return player;
}

// ---- videos on screens
static std::vector<VideoPlayer*> OnScreens(const MapData& map) {
    // The song's video is left out because the music player controls it.
    auto videos = map.object->GetAllBelow<VideoPlayer>();
    std::erase(videos, map.videoPlayer.Get());
    return videos;
}

Routine StageVideos::PreloadStageVideos(Ref<MapData> map) {
    for (Ref<VideoPlayer> video : map->object->GetAllBelow<VideoPlayer>(true)) {
        std::string name = !video ? "" : video->clip ? video->clip->name : video->url;
        if (name.empty() || (video->sound && video->sound->IsPlaying())) continue;
        GameLog::Log("Preload video : ", name);
        video->Prepare();
        // Failure ends the wait too; otherwise one broken video would hold up LoadSongMap for
        // good.
        co_yield Until([video] { return !video || video->CheckPrepared() || video->HasFailed(); });
        GameLog::Log("Preload video finished : ", name);
    }
}

void StageVideos::Pause(const MapData& map) {
    for (VideoPlayer* video : OnScreens(map)) {
        auto* service = video->Get<YoutubeVideoPlayer>();
        service ? service->Pause() : video->sound->Pause();
    }
}

void StageVideos::Resume(const MapData& map) {
    for (VideoPlayer* video : OnScreens(map)) {
        auto* service = video->Get<YoutubeVideoPlayer>();
        // Videos that have ended aren't started over.
        if (video->sound->IsPlaying() || video->HasEnded() || (service && !service->isPlayed)) continue;
        service ? service->Play() : video->sound->Play();
    }
}

void StageVideos::Move(const MapData& map, double seconds) {
    // Moves by a distance, not to a place: at 12 seconds, -5 leads to 7. Videos thus keep their
    // offsets from one another.
    for (VideoPlayer* video : OnScreens(map)) video->sound->SetTime(video->sound->GetTime() + seconds);
}

// ---- opening and closing scenes
Routine StageVideos::PlayScene(Ref<SceneObject> scene) {
    scene->SetActive(true);
    Ref<VideoPlayer> video = scene->Get<VideoPlayer>();
    Ref<YoutubeVideoPlayer> service = scene->Get<YoutubeVideoPlayer>();
    service ? service->Preload() : video->Prepare();
    co_yield Until([video] { return !video || video->CheckPrepared() || video->HasFailed(); });
    if (!video || video->HasFailed()) co_return;
    if (!service) {
        // SetUpMapLayers, which may run while the scene plays, leaves out videos with this mark,
        // so the layer set here lasts.
        video->fillsScreen = true;
        StageLoader::SetLayerExceptSkipped(*scene, "Default"); // drawn over the whole stage
    }
    service ? service->Play() : video->sound->Play();
    // The extra second applies only without a service: a video of 10 seconds holds the routine for
    // 11.
    co_yield Seconds(service ? service->GetLength() : video->GetLength() + 1);
}
