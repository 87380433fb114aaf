#pragma once
#include "songs/LevelController.h"

// How the player wants to have a song.
struct PlayChoices {
    using NoteDirection = LevelController::NoteDirection;

    DifficultMode difficulty = LevelController::ins->OwnDifficulty();
    bool isSwapCharacter = false; // he sings for the opponent
    NoteDirection noteDirection = NoteDirection::UP_TO_DOWN;
    bool isBotPlay = false;
    int startTime = 0, endTime = 0; // seconds of the song; 0: its own
    bool isCustomSong = false;      // chosen among the song's options
};

// Opens a song out of a menu. `onReady` is called once it can be played for sure. A promoted song leads to its page instead.
void PlaySong(const SongRef& song, GameMode mode, const PlayChoices& choices = {}, std::function<void()> onReady = {});

bool HasRisingNotes(const Song& song, GameMode mode); // there is a scene in which they rise
