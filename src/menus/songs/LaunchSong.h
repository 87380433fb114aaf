#pragma once
#include "songs/PlayChoices.h"
#include "songs/Song.h"

// Starts a song from a menu, after the question that its mode may ask. `onReady` is called once the song can certainly be played.
// For a promoted song, only its web page opens.
void LaunchSong(const SongRef& song, GameMode mode, PlayChoices choices = {}, std::function<void()> onReady = {});

bool HasRisingNotes(const Song& song, GameMode mode); // the song can also be played with notes that rise
