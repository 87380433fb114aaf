#pragma once
#include "modes/charactertest/NextNoteBattle.h"

// Some part of a song at hard, in place of the opponent. He is heard as he was recorded, without the band, and no note of his
// before the player touches it.
class CharacterTestSimulatorGameControllerV2 : public NextNoteBattle {
public:
    void Start() override;
    void Update() override;
    Routine LoadSongMap() override;
    void AdjustChartEventsForMode() override;
    void SingNote(const BoxBase& note) override;

private:
    double SilenceAfter(const BoxBaseData& note) const;

    double heardFrom = 0, heardUntil = 0; // seconds of the song
};
