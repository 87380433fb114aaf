#pragma once
#include "songs/LevelController.h"

// Opens a song out of a menu, after the question that its way to play may have. `onReady` is called once it can be played for
// sure. A promoted song leads to its page instead.
void PlaySong(const SongRef& song, GameMode mode, PlayChoices choices = {}, std::function<void()> onReady = {});

bool HasRisingNotes(const Song& song, GameMode mode); // there is a scene in which they rise
