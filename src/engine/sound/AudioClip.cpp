#include "engine/sound/AudioClip.h"
#include "engine/Log.h"
#include "engine/Resources.h"
#include "engine/sound/Mixer.h"
#include <AL/al.h>
#include <filesystem>
#include <fstream>
#include <map>
#include <mutex>
#include <sndfile.h>

using Samples = std::vector<std::int16_t>;

// The mixer would place a single channel in the room, and play it more softly than two.
static Samples OnBothSides(const Samples& mono) {
    Samples both;
    both.reserve(mono.size() * 2);
    for (std::int16_t sample : mono) both.insert(both.end(), 2, sample);
    return both;
}

AudioClip::AudioClip(int rate, int channels, const Samples& samples) : rate(rate), frames(int(samples.size()) / channels) {
    Mixer::Open();
    Samples both;
    if (channels == 1) both = OnBothSides(samples);
    alGenBuffers(1, &buffer);
    alBufferData(buffer, AL_FORMAT_STEREO16, channels == 1 ? both.data() : samples.data(), frames * 4, rate);
}
AudioClip::~AudioClip() { alDeleteBuffers(1, &buffer); }

// Cut WAV files open as if they had been shorter from the start; only their header tells.
static bool IsCutWav(const std::string& file) {
    char name[4] = {};
    std::uint32_t size = 0;
    std::ifstream(file, std::ios::binary).read(name, 4).read(reinterpret_cast<char*>(&size), 4);
    bool isKnown = std::string_view(name, 4) == "RIFF" && size != 0xffffffff; // that's how a stream is written
    return isKnown && size + 7 > std::filesystem::file_size(file);            // the last padding byte may be missing
}

Asset<AudioClip> AudioClip::Read(const std::string& file, std::string& error) {
    if (!std::filesystem::is_regular_file(file)) return error = "there is no such file", nullptr;
    SF_INFO info{};
    std::unique_ptr<SNDFILE, int (*)(SNDFILE*)> in(sf_open(file.c_str(), SFM_READ, &info), sf_close);
    if (!in) return error = "expected a sound as WAV, OGG or MP3", nullptr;
    if (info.channels > 2) return error = Join("expected one or two channels, found ", info.channels), nullptr;
    sf_command(in.get(), SFC_SET_CLIPPING, nullptr, SF_TRUE); // too loud samples would turn round

    constexpr sf_count_t PART = 1 << 16, MOST = 1 << 27;
    Samples samples;
    sf_count_t frames = 0, more = PART;
    while (more == PART && frames < MOST) {
        samples.resize(std::size_t((frames + PART) * info.channels));
        more = sf_readf_short(in.get(), samples.data() + frames * info.channels, PART);
        frames += more;
    }
    samples.resize(std::size_t(frames * info.channels));
    if (more == PART) return error = "it is too long", nullptr;
    constexpr sf_count_t SPARE = 1152; // some MP3 encoders count their own header as sound
    if (frames + SPARE < info.frames)
        return error = Join("it is cut off or broken: ", frames, " of ", info.frames, " frames can be read"), nullptr;
    if (frames == 0 || IsCutWav(file)) return error = Join("it is cut off after ", frames, " frames"), nullptr;
    return std::make_shared<AudioClip>(info.samplerate, info.channels, samples);
}

// ---- as content
static std::mutex keeping;
static std::map<std::string, Asset<AudioClip>>& Kept() {
    static auto& kept = *new std::map<std::string, Asset<AudioClip>>;
    return kept;
}
void AudioClip::Forget() {
    std::lock_guard lock(keeping);
    Kept().clear();
}

static std::shared_ptr<const void> ReadClip(const std::string& path, std::string& error) {
    std::string file;
    for (const char* ending : {".wav", ".ogg", ".mp3"})
        if (file.empty() && Resources::Exists(path + ending)) file = Resources::Folder() + "/" + path + ending;
    if (file.empty()) return error = "there is no such sound", nullptr;
    Asset<AudioClip> clip = AudioClip::Read(file, error);
    if (!clip || clip->Length() > 5) return clip;
    std::lock_guard lock(keeping);
    return Kept()[path] = clip;
}
ASSET(AudioClip, ReadClip);
