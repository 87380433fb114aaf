#pragma once
#include "modes/charactertest/NextNoteBattle.h"

// A part of a song on hard, in which the player sings the opponent's notes. The recorded voice is heard without the band, and
// only after each touch.
class CharacterTestSimulatorGameControllerV2 : public NextNoteBattle {
public:
    void Start() override;
    void Update() override;
    Routine LoadSongMap() override;
    void AdjustChartEventsForMode() override;
    void SingNote(const BoxBase& note) override;

private:
    double VoiceEndAfter(const BoxBaseData& note) const; // song time in seconds at which the voice falls silent

    double heardFrom = 0, heardUntil = 0; // the stretch of the recording that may be heard, in seconds of the song
};
