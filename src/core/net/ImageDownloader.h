#pragma once
#include "core/net/Download.h"
#include "engine/draw/Sprite.h"

// Pictures from the web. Files are those of the player's data folder; where no picture is to be had, the result is none.
namespace ImageDownloader {
// With a file the picture is kept there, and taken from there while it isn't older than this.
RoutineOf<Asset<Sprite>> DownloadImageCor(std::string address, std::string file = {}, int cachedHours = Download::FOREVER);
} // namespace ImageDownloader
