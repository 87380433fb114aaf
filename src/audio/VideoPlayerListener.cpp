#include "engine/Component.h"
#include "engine/sound/AudioSource.h"
#include "engine/video/VideoPlayer.h"

// What content can put beside a video.
namespace {
// Tells the stage when a video begins, and each time when it has come to its end.
class VideoPlayerListener : public Component {
public:
    Ref<VideoPlayer> videoPlayer;
    Event<> OnVideoStart, OnVideoStop;

    void Describe(Fields& fields) override { fields(FIELD(videoPlayer))(FIELD(OnVideoStart))(FIELD(OnVideoStop)); }
    void Update() override {
        bool wasPlaying = std::exchange(isPlaying, videoPlayer->sound->IsPlaying());
        double before = std::exchange(time, videoPlayer->sound->GetTime());
        if (isPlaying && !wasPlaying) OnVideoStart.Raise();
        bool isNextRound = wasPlaying && isPlaying && videoPlayer->sound->isLooping && time < before;
        if (isNextRound || (wasPlaying && !isPlaying && videoPlayer->HasEnded())) OnVideoStop.Raise();
    }

private:
    bool isPlaying = false;
    double time = 0;
};
COMPONENT(VideoPlayerListener, Component);

class VideoPlayerController : public Component {}; // marks a video player's object, and does nothing
COMPONENT(VideoPlayerController, Component);
} // namespace
