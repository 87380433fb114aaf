/*
 * Keeps a list of voices that belong to no source, each with the volume, pitch and group it was
 * started with. Play starts a voice at once, without waiting for the next frame; Step then drops
 * ended voices and applies changed group volumes to the rest.
 */
#include "engine/sound/OneShots.h"
#include "engine/sound/Sound.h"
#include <algorithm>

namespace {
struct OneShot {
    Voice voice;
    float volume, pitch;
    std::string group;
    Ref<AudioSource> starter;

    Voice::Settings Settings() const { return {volume * Sound::GroupVolume(group), pitch, false}; }
};
} // namespace

static std::vector<OneShot> sounding; // the oldest first

void OneShots::Play(Asset<AudioClip> clip, float volume, float pitch, const std::string& group, Ref<AudioSource> starter) {
    constexpr std::size_t MOST = 64; // leaves room in the mixer for music
    if (!clip) return;
    // At 64 sounds the oldest is cut off in favour of the new one, so the list never grows
    // further.
    if (sounding.size() == MOST) sounding.erase(sounding.begin());
    OneShot& shot = sounding.emplace_back(Voice(), volume, pitch, group, starter);
    shot.voice.Play(std::move(clip), 0, shot.Settings());
}

bool OneShots::IsAnyFrom(const AudioSource* starter) {
    return std::ranges::any_of(sounding, [starter](auto& shot) { return shot.starter == starter; });
}

void OneShots::StopAllFrom(const AudioSource* starter) {
    std::erase_if(sounding, [starter](auto& shot) { return shot.starter == starter; });
}

void OneShots::Step() {
    std::erase_if(sounding, [](auto& shot) { return shot.voice.HasEnded(); });
    for (OneShot& shot : sounding) shot.voice.Set(shot.Settings());
}

void OneShots::Close() { sounding.clear(); }
