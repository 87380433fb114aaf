#pragma once
#include <array>

// How a song is played. The names are part of stored keys.
enum class GameMode : int {
    FreePlay,
    StoryMode,
    EventMode,
    Challenge,
    PebblehopFreePlay,
    FreePlayShottingGame,
    CharacterTest,
    FreePlayNoteUp,
    StoryModeNoteUp,
    TwoBopster,
    Food,
    CharacterTestV2,
    FreePlayLandscape,
    FreePlayNoteUpLandscape,
    PracticeFreePlay
};

enum class DifficultMode : int { easy, normal, hard, hell };
using CoinTable = std::array<const int*, 4>; // numbers of coins in GameConfig, by difficulty

enum class UnlockType : int { ALL, BY_ADS, BY_COIN, BY_EVENT }; // how a song can be unlocked
