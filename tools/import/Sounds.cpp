/*
 * Puts a song's music into the assets and mixes a second track from the sounds of its notes.
 * WriteMusic decodes the music with ReadSound, which brings files of other sample rates to RATE,
 * and takes the track's length from it. Mix then adds a sound for each note, which NoteSounds
 * loads from the beatmap's folder when it is first needed. Whether that track has anything to hear
 * decides the names of the written files.
 */
#include "import/Sounds.h"
#include "bake/score/SoundFile.h"
#include <algorithm>
#include <cmath>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <sndfile.h>
#include <stdexcept>

namespace fs = std::filesystem;
using score::RATE;
using score::Stereo;

constexpr double LONGEST = 3600; // seconds of music

static Stereo ReadSound(const fs::path& file) {
    SF_INFO info{};
    std::unique_ptr<SNDFILE, int (*)(SNDFILE*)> in(sf_open(file.c_str(), SFM_READ, &info), sf_close);
    if (!in) throw std::runtime_error(file.filename().string() + ": " + sf_strerror(nullptr));
    if (info.frames <= 0 || info.frames / info.samplerate > LONGEST)
        throw std::runtime_error(file.filename().string() + ": expected up to an hour of sound");
    auto channels = std::size_t(info.channels);
    std::vector<float> samples(std::size_t(info.frames) * channels);
    // Fewer frames may have been read than the header promised; what follows counts only the real
    // ones.
    samples.resize(std::size_t(sf_readf_float(in.get(), samples.data(), info.frames)) * channels);

    double step = double(info.samplerate) / RATE;
    std::size_t frames = samples.size() / channels;
    Stereo sound(std::size_t(frames / step));
    for (std::size_t i = 0; i < sound.Frames(); i++) {
        // A file with half of RATE has a step of 0.5: frame 3 lies at 1.5, so it is the mean of
        // the file's frames 1 and 2.
        double place = i * step;
        auto from = std::size_t(place), to = std::min(from + 1, frames - 1);
        auto at = [&](std::size_t channel) {
            float part = float(place - from);
            return samples[from * channels + channel] * (1 - part) + samples[to * channels + channel] * part;
        };
        sound.left[i] = at(0);
        sound.right[i] = at(channels > 1 ? 1 : 0);
    }
    return sound;
}

// The sounds of notes, from files beside the beatmap with names like "soft-hitclap2.wav".
class NoteSounds {
public:
    explicit NoteSounds(const fs::path& folder) : folder(folder) {}

    const Stereo* Find(const Beatmap& beatmap, int sound) {
        const char* set = beatmap.soundSet == 1   ? "normal"
                          : beatmap.soundSet == 2 ? "soft"
                          : beatmap.soundSet == 3 ? "drum"
                                                  : "default";
        const char* kind = sound == 2 ? "hitwhistle" : sound == 4 ? "hitfinish" : sound == 8 ? "hitclap" : "hitnormal";
        std::string name = std::string(set) + "-" + kind;
        if (beatmap.soundIndex > 1) name += std::to_string(beatmap.soundIndex);
        // Names without a file stay in the map as empty entries, so the folder is searched only
        // once for each name. Entries of a std::map don't move, so the pointers given out stay
        // valid as more are added.
        auto [found, isNew] = sounds.try_emplace(name);
        for (const char* ending : {".wav", ".ogg", ".mp3"})
            if (isNew && !found->second && fs::exists(folder / (name + ending)))
                found->second = ReadSound(folder / (name + ending));
        return found->second ? &*found->second : nullptr;
    }

private:
    fs::path folder;
    std::map<std::string, std::optional<Stereo>> sounds;
};

static bool Mix(const Beatmap& beatmap, const fs::path& folder, Stereo& voices) {
    NoteSounds sounds(folder);
    for (const Beatmap::Note& note : beatmap.notes) {
        const Stereo* sound = sounds.Find(beatmap, note.sound);
        // The set merges equal times, so a tapped note, with a length of 0, sounds once and not
        // twice as loud.
        for (double time : std::set{note.time, note.time + note.length}) { // a held note is heard at its beginning and end
            auto from = std::size_t(time / 1000 * RATE);
            for (std::size_t i = 0; sound && i < sound->Frames() && from + i < voices.Frames(); i++) {
                voices.left[from + i] += sound->left[i];
                voices.right[from + i] += sound->right[i];
            }
        }
    }
    float peak = 0;
    for (auto* side : {&voices.left, &voices.right})
        for (float sample : *side) peak = std::max(peak, std::abs(sample));
    constexpr float LOUDEST = 0.7f;
    // One factor for both sides keeps their balance: a peak of 1.4 halves all samples. Quieter
    // mixes stay as they are.
    if (peak > LOUDEST)
        for (auto* side : {&voices.left, &voices.right})
            for (float& sample : *side) sample *= LOUDEST / peak;
    return peak > 0;
}

bool import::WriteMusic(const Beatmap& beatmap, const fs::path& folder, const fs::path& stem) {
    // Normalising comes before the check, so that "a/../../b.mp3" turns into "../b.mp3" and its
    // first part shows that it leaves the folder.
    fs::path name = fs::path(beatmap.audioFile).lexically_normal(), file = folder / name;
    if (name.empty() || name.is_absolute() || *name.begin() == "..")
        throw std::runtime_error("AudioFilename is \"" + beatmap.audioFile + "\"; expected a file beside the beatmap");
    if (!fs::is_regular_file(file)) throw std::runtime_error("its music, " + file.string() + ", is missing");
    // All sounds are read before the files of an earlier import are removed, so an unreadable one
    // leaves those in place.
    Stereo music = ReadSound(file), voices(music.Frames());
    bool hasVoices = Mix(beatmap, folder, voices);
    std::string written = stem.string() + (hasVoices ? "_Inst.mp3" : ".mp3");
    fs::create_directories(stem.parent_path());
    for (const char* ending : {".mp3", "_Inst.mp3", "_Voices.mp3"}) fs::remove(stem.string() + ending); // of an earlier import
    if (file.extension() == ".mp3")
        fs::copy_file(file, written, fs::copy_options::overwrite_existing);
    else
        WriteSound(music, written);
    if (hasVoices) WriteSound(voices, stem.string() + "_Voices.mp3");
    return hasVoices;
}
