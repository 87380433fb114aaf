#pragma once
#include "stage/triggers/DoTrigger.h"

class AudioClip;

// Plays its sounds, all at once.
class PlaySoundTrigger : public DoTrigger {
public:
    std::vector<Asset<AudioClip>> listAudioClip;

    void Describe(Fields& fields) override;
    void Trigger() override;
};
