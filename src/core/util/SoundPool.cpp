/*
 * Plays each clip on a source from Take, which prefers an idle source, then adds one while the
 * limit allows, and as a last resort stops the first.
 */
#include "core/util/SoundPool.h"
#include <algorithm>

COMPONENT(SoundPool, Component);

AudioSource* SoundPool::Take() {
    // There are more sources than maxSources if that was larger before.
    auto end = sources.begin() + std::ptrdiff_t(std::min(sources.size(), maxSources));
    auto free = std::find_if(sources.begin(), end, [](auto& source) { return !source->IsPlaying(); });
    if (free != end) return free->Get();
    if (sources.size() < maxSources) return sources.emplace_back(object->Add<AudioSource>()).Get();
    // Needs a maxSources of at least 1, or there would be no first source.
    sources[0]->Stop();
    return sources[0].Get();
}

void SoundPool::Play(const Asset<AudioClip>& clip, float volume, float pitch) {
    // Checked before Take, which might otherwise break off a sound for nothing.
    if (!clip) return;
    AudioSource* source = Take();
    source->group = volume > 0 ? "" : group;
    source->pitch = pitch;
    source->PlayOneShot(clip, volume > 0 ? volume : 1);
}
