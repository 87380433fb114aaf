#pragma once
#include "engine/Component.h"
#include "menus/home/GameIntroData.h"

class AudioClip;
class YoutubeVideoPlayer;

// Plays a video over the start screen that introduces something new, once for each video. The start screen comes back even if the
// video fails.
class GameIntroController : public Component {
public:
    inline static Ref<GameIntroController> ins;

    Asset<GameIntroDataConfig> gameIntroDataConfig;
    Ref<YoutubeVideoPlayer> youtubeVideoPlayer;
    Ref<SceneObject> gameIntroContainer;                  // holds the video and its button
    std::vector<Ref<SceneObject>> objectsDisableWhenPlay; // parts of the start screen that are hidden while the video is shown
    Asset<AudioClip> music; // replaces the menus' music while a video plays, as the videos have no sound; optional

    void Describe(Fields& fields) override;
    void Wake() override { ins = this; }
    void OnPaused(bool isAway) override;

    void PreloadGameIntro(); // loads the first video that the player hasn't seen
    bool HasGameIntroAvailable() const { return intro.has_value(); }
    bool IsPreloaded() const; // also true if the video can't be loaded
    void PlayGameIntro();
    void SkipGameIntro();

private:
    void ShowVideo(bool isShown); // false: the start screen is back
    bool HasFailed() const;
    Routine FinishGameIntro();

    std::optional<GameIntroData> intro; // the video to show; none: the player has seen all of them
    bool isPlaying = false;
    RoutineHandle finishing;
};
