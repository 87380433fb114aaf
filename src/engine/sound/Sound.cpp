/*
 * Drives all sound once a frame. Step first hands the changes of sources and one-shots to the
 * mixer, then looks after the sound card, and renders the frame itself if no card is open to ask
 * for samples. Group volumes are only stored here; sources and one-shots fetch them with
 * GroupVolume when their settings are applied.
 */
#include "engine/sound/Sound.h"
#include "engine/Log.h"
#include "engine/PerRun.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/OneShots.h"
#include "engine/sound/SoundCard.h"
#include <AL/al.h>
#include <algorithm>

namespace {
struct Group {
    std::string name;
    float volume;
};
} // namespace

static std::vector<Group> groups = PerRun(groups);
static std::vector<float> lastFrame;
static double owed = 0;     // fraction of a sample that is still to be rendered
static double lastStep = 0; // seconds that the last step has moved the sound
static bool wantsCard = false, isPaused = false;

bool Sound::Open(bool isSilent, std::string& error) {
    if (!Mixer::Open()) return error = "the mixer can't be made", false;
    wantsCard = !isSilent;
    owed = 0;
    std::string missing;
    if (wantsCard && !SoundCard::Open(Mixer::Render, missing)) LogWarning("there is no sound card: ", missing);
    return true;
}

void Sound::Close() {
    if (wantsCard) SoundCard::Close();
    wantsCard = false;
    AudioClip::Forget();
}

bool Sound::IsSilent() { return !SoundCard::IsOpen(); }
double Sound::LastStep() { return lastStep; }
const std::vector<float>& Sound::LastFrame() { return lastFrame; }

static void RenderFrame(double dt) {
    owed += dt * Sound::RATE;
    // At 144 frames a second each lasts 306.25 samples: 306 are rendered and 0.25 is carried over,
    // so about every fourth frame gets 307 and the sound doesn't drift.
    int count = int(owed);
    owed -= count;
    lastFrame.assign(std::size_t(count) * 2, 0);
    if (!isPaused) Mixer::Render(lastFrame.data(), count);
}

void Sound::Step(double dt) {
    lastStep = isPaused ? 0 : dt;
    {
        auto lock = Mixer::Lock();
        AudioSource::ApplyAll();
        OneShots::Step();
    }
    // The lock must be free by now, since RenderFrame takes the same mutex through Mixer::Render.
    // Watch runs before IsSilent is asked, so if a card is lost and not replaced, this very frame
    // is rendered into memory.
    bool hasChanged = wantsCard && SoundCard::Watch(dt);
    if (IsSilent()) RenderFrame(dt);
    if (hasChanged) onDeviceChanged.Raise();
}

void Sound::SetPaused(bool paused) {
    isPaused = paused;
    SoundCard::SetPaused(paused);
}

void Sound::SetMasterVolume(float volume) {
    Mixer::Open();
    alListenerf(AL_GAIN, std::max(0.f, volume));
}

void Sound::SetGroupVolume(const std::string& group, float volume) {
    auto found = std::ranges::find(groups, group, &Group::name);
    if (found == groups.end())
        groups.push_back({group, volume});
    else
        found->volume = volume;
}

float Sound::GroupVolume(const std::string& group) {
    auto found = std::ranges::find(groups, group, &Group::name);
    return found == groups.end() ? 1 : found->volume;
}
