#pragma once
#include "core/GameMode.h"
#include <optional>
#include <string>

// The player's choices for a single play of a song.
struct PlayChoices {
    std::optional<GameMode> mode = {};               // none: the game mode of the song list
    std::optional<DifficultMode> difficulty = {};    // none: the player's usual difficulty
    GameMode gameModeChallenge = GameMode::FreePlay; // for challenges: the game mode in which the song is played
    bool isSwapCharacter = false;                    // the player sings the opponent's notes
    bool isBotPlay = false;                          // the song plays itself, without scores or rewards
    bool isCustomSong = false;                       // the player has changed something in the song's options
    int startTimeCustom = 0, endTimeCustom = 0;      // seconds; the part of the song to play; 0: the song's own start or end
    std::string otherStage = {}, otherMusic = {};    // ids of songs whose stage or music replaces the song's own; empty: none

    bool IsPartChosen() const { return isCustomSong && (startTimeCustom > 0 || endTimeCustom > 0); }
};
