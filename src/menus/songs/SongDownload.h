#pragma once
#include "engine/Event.h"
#include "songs/Song.h"

// Songs that the player downloads for later, to play them without a network.
namespace SongDownload {
bool IsOffered(const Song& song); // the song isn't on the device yet; also true while it is being downloaded
bool IsDownloadingSong(const Song& song);
void Ask(const SongRef& song);   // offers to download the song for an ad
void AskForWeek(SongList songs); // offers to download the songs for an ad

inline Event<> onChanged; // a download has begun or ended
} // namespace SongDownload
