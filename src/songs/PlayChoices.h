#pragma once
#include "core/GameMode.h"
#include <optional>
#include <string>

// What is chosen for one play of a song, and ends with it.
struct PlayChoices {
    std::optional<GameMode> mode = {};               // none: that of the list
    std::optional<DifficultMode> difficulty = {};    // none: the player's own
    GameMode gameModeChallenge = GameMode::FreePlay; // in which a challenge is played
    bool isSwapCharacter = false;                    // the player sings for the opponent
    bool isBotPlay = false;                          // the song plays itself, and counts for nothing
    bool isCustomSong = false;                       // the player has chosen some of this among the song's options
    int startTimeCustom = 0, endTimeCustom = 0;      // seconds of the song; 0: as it is
    std::string otherStage = {}, otherMusic = {};    // of the songs with these ids, in place of its own

    bool IsPartChosen() const { return isCustomSong && (startTimeCustom > 0 || endTimeCustom > 0); } // by the player
};
