#pragma once
#include "core/GameMode.h"
#include "engine/Asset.h"
#include <optional>

class AudioClip;

// What is chosen for one play of a song, and ends with it.
struct PlayChoices {
    std::optional<GameMode> mode = {};               // none: that of the list
    std::optional<DifficultMode> difficulty = {};    // none: the player's own
    GameMode gameModeChallenge = GameMode::FreePlay; // in which a challenge is played
    bool isSwapCharacter = false;                    // the player sings for the opponent
    bool isBotPlay = false;                          // the song plays itself, and counts for nothing
    bool isCustomSong = false;                       // the player has chosen some of this among the song's options
    int startTimeCustom = 0, endTimeCustom = 0;      // seconds of the song; 0: as it is
    Asset<AudioClip> customAudioClip = {};           // in place of the song's own

    bool IsPartChosen() const { return isCustomSong && (startTimeCustom > 0 || endTimeCustom > 0); } // by the player
};
