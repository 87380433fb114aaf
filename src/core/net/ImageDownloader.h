#pragma once
#include "core/net/Download.h"
#include "engine/draw/Sprite.h"

// Pictures from the web. Files are those of the player's data folder; where no picture is to be had, the result is none.
namespace ImageDownloader {
// With a file the picture is kept there, and taken from there while it isn't older than this.
RoutineOf<Asset<Sprite>> DownloadImageCor(std::string address, std::string file = {}, int cachedHours = Download::FOREVER);
Asset<Sprite> loadSprite(const std::string& file);

// To be used later. What was there under this name is replaced once the new one is complete; false: it still stands.
enum Kind : int { IMAGE, JSON }; // a picture, kept as PNG; anything else, kept as it comes
RoutineOf<bool> download(std::string address, std::string file, Kind kind);
} // namespace ImageDownloader
