#pragma once
#include "engine/Event.h"
#include "songs/Song.h"

// Songs that the player has on his device for later, so that he can play them without a network.
namespace SongDownload {
bool IsOffered(const Song& song); // it isn't there yet, also while it comes
bool IsDownloadingSong(const Song& song);
void Ask(const SongRef& song);   // whether he will watch an ad for it
void AskForWeek(SongList songs); // likewise; it comes while he waits

inline Event<> onChanged; // one begins to come, or has ended
} // namespace SongDownload
