#pragma once
#include "engine/Component.h"
#include "menus/start/GameIntroData.h"

class AudioClip;
class YoutubeVideoPlayer;

// Plays a video that introduces something new over the start screen, once for each. Whatever happens to the video, the start
// screen comes back.
class GameIntroController : public Component {
public:
    inline static Ref<GameIntroController> ins;

    Asset<GameIntroDataConfig> gameIntroDataConfig;
    Ref<YoutubeVideoPlayer> youtubeVideoPlayer;
    Ref<SceneObject> gameIntroContainer;                  // of the video and its button
    std::vector<Ref<SceneObject>> objectsDisableWhenPlay; // what it covers
    Asset<AudioClip> music;                               // for videos without sound; the menu's makes room for it

    void Describe(Fields& fields) override;
    void Wake() override { ins = this; }
    void OnPaused(bool isAway) override;

    void PreloadGameIntro(); // the first one that the player hasn't seen
    bool HasGameIntroAvailable() const { return intro.has_value(); }
    bool IsPreloaded() const; // or it can't be had
    void PlayGameIntro();
    void SkipGameIntro();

private:
    void Cover(bool isCovered);
    bool HasFailed() const;
    Routine FinishGameIntro();

    std::optional<GameIntroData> intro;
    bool isPlaying = false;
    RoutineHandle finishing;
};
