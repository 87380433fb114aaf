#pragma once
#include "modes/charactertest/CharacterConfig.h"
#include "modes/charactertest/CharacterTestSongUI.h"
#include "modes/charactertest/NextNoteBattle.h"

class Character;

// A singer alone with the whole melody of a song. Nothing is heard but his voice, which sings each note as the player touches it,
// and as long as it is.
class CharacterTestSimulatorGameController : public NextNoteBattle {
public:
    std::string defaultCharacter = "fox"; // sings for whoever isn't there

    CharacterTestSimulatorGameController() { isTempoFree = true; }
    void Describe(Fields& fields) override;
    void OnMapDataReady(MapData& map) override;
    void AdjustChartEventsForMode() override;
    void SingNote(const BoxBase& note) override;
    void PauseGame() override;
    std::string BestScoreKey() const override { return CharacterTestSongUI::BestScoreKey(song->id); }
    void OnDestroyed() override;

private:
    void UseVoice();

    CharacterData currentCharacter;
    Ref<Character> character;
};
