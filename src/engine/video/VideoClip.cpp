/*
 * Loads a video file, checks that it can be played and converts its whole sound in advance. Decode
 * gets the size from the first picture and the length from the remaining packets, and ReadSound
 * then makes a sound of just that length. ReadClip finds the file for an asset's path, trying .mp4
 * before .webm.
 */
#include "engine/video/VideoClip.h"
#include "engine/Resources.h"
#include "engine/sound/Sound.h"
#include "engine/video/Codecs.h"
#include "engine/video/MediaStream.h"
#include <algorithm>

static constexpr double LONGEST = 20 * 60; // seconds

static Asset<AudioClip> ReadSound(const std::string& video, double length) {
    constexpr int SILENT_RATE = 8000; // a video without sound needs a silent one as its clock
    MediaStream stream(video, MediaStream::SOUND);
    if (!stream) return std::make_shared<AudioClip>(SILENT_RATE, 1, std::vector<std::int16_t>(std::size_t(length * SILENT_RATE)));

    std::vector<std::int16_t> samples;
    MediaFrame frame = MakeFrame(), plain = MakeFrame();
    // If not even one frame can be read, there are 0 channels, which clamp raises to 1, and the
    // resize at the end leaves only silence.
    bool goesOn = stream.Next(*frame);
    int channels = std::clamp(frame->ch_layout.nb_channels, 1, 2);
    // Rounds before it multiplies, so that both channels get equally many samples.
    std::size_t most = std::size_t(channels) * std::size_t(length * Sound::RATE);
    // The sound may start later than the video.
    if (goesOn) samples.resize(std::size_t(channels) * std::size_t(std::clamp(stream.TimeOf(*frame), 0., length) * Sound::RATE));
    std::unique_ptr<SwrContext, void (*)(SwrContext*)> converter(Av().swr_alloc(), [](SwrContext* c) { Av().swr_free(&c); });
    auto convert = [&](const AVFrame* from) {
        // Frees the last output. The converter then allocates a new one, for which format, rate
        // and channels must be set again.
        Av().av_frame_unref(plain.get());
        plain->format = AV_SAMPLE_FMT_S16;
        plain->sample_rate = Sound::RATE;
        Av().av_channel_layout_default(&plain->ch_layout, channels);
        if (Av().swr_convert_frame(converter.get(), plain.get(), from) < 0) return false;
        auto* first = reinterpret_cast<const std::int16_t*>(plain->data[0]);
        // In this format the channels alternate in a single block, so data[0] holds them all.
        samples.insert(samples.end(), first, first + channels * plain->nb_samples);
        return samples.size() < most;
    };
    while (goesOn && convert(frame.get())) goesOn = stream.Next(*frame);
    // Skipped if convert ended the loop, because there are enough samples or the conversion
    // failed.
    if (!goesOn) convert(nullptr); // gives the converter's last samples
    // Cuts off what is too much and fills up with silence if the sound ends early.
    samples.resize(most);
    return std::make_shared<AudioClip>(Sound::RATE, channels, samples);
}

Asset<VideoClip> VideoClip::Decode(std::string name, std::string file, std::string& error) {
    auto made = std::make_shared<VideoClip>();
    made->name = std::move(name);
    // The stream only refers to the bytes, so the file moves to its final place before the stream
    // is made.
    made->file = std::move(file);
    MediaStream pictures(made->file, MediaStream::PICTURES);
    MediaFrame first = MakeFrame();
    if (!pictures || !pictures.Next(*first)) return error = "expected a video as MP4 with H.264, or as WebM", nullptr;
    made->width = first->width;
    made->height = first->height;
    double length = pictures.FindEnd();
    // Also catches the -1 for a broken file. Both limits come before ReadSound, whose memory grows
    // with the length.
    if (length < 0.01) return error = "it is cut off or broken", nullptr;
    if (length > LONGEST) return error = "it is too long", nullptr;
    made->sound = ReadSound(made->file, length);
    return made;
}

static std::shared_ptr<const void> ReadClip(const std::string& path, std::string& error) {
    for (const char* ending : {".mp4", ".webm"})
        if (Resources::Exists(path + ending)) return VideoClip::Decode(path, Resources::ReadText(path + ending), error);
    return error = "there is no such video", nullptr;
}

ASSET(VideoClip, ReadClip);
