#include "engine/sound/Voice.h"
#include <AL/al.h>
#include <AL/alext.h>
#include <algorithm>
#include <cmath>
#include <utility>

static std::vector<unsigned> unused; // ids of the mixer's sources that no voice needs

static unsigned TakeSource() {
    unsigned source = 0;
    if (!unused.empty()) {
        source = unused.back();
        unused.pop_back();
        return source;
    }
    // The finest resampler; others sound dull, even long after a change of pitch.
    int finest = alGetInteger(AL_NUM_RESAMPLERS_SOFT) - 1;
    alGenSources(1, &source);
    alSourcei(source, AL_SOURCE_RESAMPLER_SOFT, finest);
    alSourcei(source, AL_DIRECT_CHANNELS_SOFT, AL_TRUE); // plays the recording as it is, not as a sound in a room
    return source;
}

Voice& Voice::operator=(Voice&& other) noexcept {
    std::swap(clip, other.clip);
    std::swap(source, other.source);
    std::swap(isRunning, other.isRunning);
    std::swap(pausedAt, other.pausedAt);
    return *this;
}

void Voice::Play(Asset<AudioClip> what, double from, const Settings& settings) {
    if (clip != what) Stop();
    if (!source) source = TakeSource();
    alSourceStop(source);
    if (!clip) alSourcei(source, AL_BUFFER, ALint(what->Buffer()));
    clip = std::move(what);
    Set(settings);
    double frame = std::round(from * clip->Rate());
    alSourcei(source, AL_SAMPLE_OFFSET, int(std::clamp(frame, 0., double(clip->Frames() - 1))));
    alSourcePlay(source);
    isRunning = true;
}

void Voice::Set(const Settings& settings) {
    alSourcef(source, AL_GAIN, std::max(0.f, settings.volume));
    alSourcef(source, AL_PITCH, std::max(0.f, settings.pitch));
    alSourcei(source, AL_LOOPING, settings.isLooping);
}

// Stopping a source would click, so it is faded to silence, and runs on unheard until Play.
void Voice::Pause() {
    if (!isRunning) return;
    pausedAt = Position();
    alSourcef(source, AL_GAIN, 0);
    isRunning = false;
}

void Voice::Stop() {
    if (source) {
        alSourceStop(source);
        alSourcei(source, AL_BUFFER, 0); // else the clip's memory couldn't be freed
        unused.push_back(std::exchange(source, 0));
    }
    clip = nullptr;
    isRunning = false;
}

double Voice::Position() const {
    if (!isRunning) return pausedAt;
    int frame = 0;
    alGetSourcei(source, AL_SAMPLE_OFFSET, &frame);
    return double(frame) / clip->Rate();
}

bool Voice::HasEnded() const {
    int state = 0;
    alGetSourcei(source, AL_SOURCE_STATE, &state);
    return isRunning && state != AL_PLAYING;
}
