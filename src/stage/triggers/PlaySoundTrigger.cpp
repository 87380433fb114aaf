/*
 * Hands its clips to SoundEffects in a single pass, skipping empty entries.
 */
#include "stage/triggers/PlaySoundTrigger.h"
#include "core/util/SoundEffects.h"

COMPONENT(PlaySoundTrigger, DoTrigger);

void PlaySoundTrigger::Describe(Fields& fields) { fields(FIELD(listAudioClip)); }

void PlaySoundTrigger::Trigger() {
    for (auto& clip : listAudioClip)
        if (clip) SoundEffects::Play(clip);
}
