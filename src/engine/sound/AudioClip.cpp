/*
 * Turns decoded recordings into OpenAL buffers, which are stereo even for mono sounds. Content
 * goes through ReadClip, which finds the file, has Decode make the clip and names it; Read takes
 * any path to the same Decode. Short content clips are also held in a map guarded by a mutex, so
 * they outlive their last user until Forget empties it.
 */
#include "engine/sound/AudioClip.h"
#include "engine/Bundle.h"
#include "engine/Resources.h"
#include "engine/data/Files.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/Recording.h"
#include <AL/al.h>
#include <AL/alext.h>
#include <map>
#include <mutex>

using Samples = std::vector<std::int16_t>;

// The mixer would treat a single channel as a sound in a room, and play it more softly than two.
static Samples OnBothSides(const Samples& mono) {
    Samples both;
    both.reserve(mono.size() * 2);
    for (std::int16_t sample : mono) both.insert(both.end(), 2, sample);
    return both;
}

AudioClip::AudioClip(int rate, int channels, const Samples& samples, int loopStart, int loopEnd)
    : rate(rate), frames(int(samples.size()) / channels) {
    Mixer::Open();
    Samples both;
    if (channels == 1) both = OnBothSides(samples);
    alGenBuffers(1, &buffer);
    // A frame is two 16-bit samples, 4 bytes. A mono clip of 1000 samples has 1000 frames and,
    // once doubled, fills the same 4000 bytes as a stereo one of 2000 samples.
    alBufferData(buffer, AL_FORMAT_STEREO16, channels == 1 ? both.data() : samples.data(), frames * 4, rate);
    const int points[] = {loopStart, loopEnd};
    if (loopEnd > loopStart) alBufferiv(buffer, AL_LOOP_POINTS_SOFT, points);
}

AudioClip::~AudioClip() { alDeleteBuffers(1, &buffer); }

Asset<AudioClip> AudioClip::Read(const std::string& path, std::string& error) {
    std::string file;
    Result read = Files::ReadWhole(path, file);
    error = read.error;
    return read ? Decode(file, error) : nullptr;
}

std::shared_ptr<AudioClip> AudioClip::Decode(std::string_view file, std::string& error) {
    Asset<Recording> recording = Recording::Decode(file, error);
    return recording ? std::make_shared<AudioClip>(recording->rate, recording->channels, recording->samples) : nullptr;
}

// ---- as content
static constexpr double SHORT = 5; // seconds; clips up to this length stay loaded
static std::mutex guard;           // of Kept()

static std::map<std::string, Asset<AudioClip>>& Kept() { // the content's short clips, by path
    // Never deleted, so that no clip's destructor calls OpenAL at exit, when the mixer may be
    // closed already.
    static auto& kept = *new std::map<std::string, Asset<AudioClip>>;
    return kept;
}

void AudioClip::Forget() {
    std::lock_guard lock(guard);
    Kept().clear();
}

static std::shared_ptr<const void> ReadClip(const std::string& path, std::string& error) {
    std::string file = Recording::ReadFile(path, error);
    auto clip = error.empty() ? AudioClip::Decode(file, error) : nullptr;
    if (clip) clip->name = path.substr(path.rfind('/') + 1);
    if (!clip || clip->Length() > SHORT || !BundlePath::RootOf(path).empty()) return clip;
    std::lock_guard lock(guard);
    // If two threads read the same path at once, the later clip replaces the earlier, which lives
    // on with its holders.
    return Kept()[path] = clip;
}

ASSET(AudioClip, ReadClip);
