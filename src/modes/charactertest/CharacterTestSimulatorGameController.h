#pragma once
#include "modes/charactertest/CharacterConfig.h"
#include "modes/charactertest/CharacterTestSongUI.h"
#include "modes/charactertest/NextNoteBattle.h"

class Character;

// A singer alone with the whole melody of a song. Only the singer's voice is heard: it sings each note when the player touches
// it, for the note's full length.
class CharacterTestSimulatorGameController : public NextNoteBattle {
public:
    std::string defaultCharacter = "fox"; // id of the singer who steps in if the chosen one doesn't exist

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
