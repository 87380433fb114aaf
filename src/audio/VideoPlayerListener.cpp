#include "engine/Component.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/sound/AudioSource.h"
#include "engine/video/VideoPlayer.h"
#include <algorithm>

// Components that content can put beside a video.
namespace {
// Raises events when a video begins, and each time it reaches its end.
class VideoPlayerListener : public Component {
public:
    Ref<VideoPlayer> videoPlayer;
    Event<> OnVideoStart, OnVideoStop;

    void Describe(Fields& fields) override { fields(FIELD(videoPlayer))(FIELD(OnVideoStart))(FIELD(OnVideoStop)); }

    void Update() override {
        bool wasPlaying = std::exchange(isPlaying, videoPlayer->sound->IsPlaying());
        double timeBefore = std::exchange(time, videoPlayer->sound->GetTime());
        if (isPlaying && !wasPlaying) OnVideoStart.Raise();
        if (!wasPlaying) return;
        bool isNextRound = isPlaying && videoPlayer->sound->isLooping && time < timeBefore;
        if (isNextRound || (!isPlaying && videoPlayer->HasEnded())) OnVideoStop.Raise();
    }

private:
    bool isPlaying = false;
    double time = 0; // seconds into the video in the last frame
};

COMPONENT(VideoPlayerListener, Component);

// Gives a sprite the average colour of a video's picture. Content can list the colours and their times in seconds; otherwise they
// are collected while the video plays.
class ColorFromVideo : public Component {
public:
    Ref<VideoPlayer> videoPlayer;
    Ref<SpriteRenderer> targetSpriteRenderer;
    std::vector<Colour> Colors;
    std::vector<float> ColorTimes;
    int deltaColorChange = 5; // least change of red, green or blue that counts, on a scale to 255

    void Describe(Fields& fields) override {
        fields(FIELD(videoPlayer))(FIELD(targetSpriteRenderer))(FIELD(Colors))(FIELD(ColorTimes))(FIELD(deltaColorChange));
    }

    void Start() override { isNoting = Colors.empty(); }

    void Update() override {
        auto time = float(videoPlayer->sound->GetTime());
        const VideoPictures::Picture* picture = isNoting ? videoPlayer->Picture() : nullptr;
        if (picture && (Colors.empty() || time > ColorTimes.back())) Note(GetAverageColor(picture->pixels), time);
        std::size_t begun = std::min(std::size_t(std::ranges::upper_bound(ColorTimes, time) - ColorTimes.begin()), Colors.size());
        if (targetSpriteRenderer && begun > 0) targetSpriteRenderer->colour = Colors[begun - 1];
    }

private:
    static Colour GetAverageColor(const Texture::Pixels& pixels) {
        std::uint64_t sums[4] = {};
        for (std::size_t i = 0; i < pixels.size(); i++) sums[i % 4] += pixels[i];
        std::uint64_t count = std::max<std::uint64_t>(1, sums[3] / 255); // pixels of the picture; empty bytes may follow
        return {float(sums[0] / count) / 255, float(sums[1] / count) / 255, float(sums[2] / count) / 255, 1};
    }

    void Note(Colour colour, float time) {
        auto differs = [this](float a, float b) { return std::abs(a - b) * 255 > deltaColorChange + 0.5f; };
        Colour last = Colors.empty() ? Colour{-1, -1, -1, 1} : Colors.back();
        if (!differs(colour.r, last.r) && !differs(colour.g, last.g) && !differs(colour.b, last.b)) return;
        Colors.push_back(colour);
        ColorTimes.push_back(time);
    }

    bool isNoting = false; // content lists no colours, so that they are collected
};

COMPONENT(ColorFromVideo, Component);

// Makes a video fill the screen.
class AutoSetMainCamera : public Component {
public:
    Ref<VideoPlayer> videoPlayer;

    void Describe(Fields& fields) override { fields(FIELD(videoPlayer)); }

    void Wake() override {
        if (videoPlayer) videoPlayer->fillsScreen = true;
    }
};

COMPONENT(AutoSetMainCamera, Component);

// Marks an object in content, and does nothing.
class VideoPlayerController : public Component {};

COMPONENT(VideoPlayerController, Component);
} // namespace
