#pragma once
#include "core/net/Download.h"
#include "engine/draw/Sprite.h"

// Loads pictures from the web. The result is null if there is none to be had.
namespace ImageDownloader {
// With a `file` in the data folder the picture is kept, and used again until it is `cachedHours` old.
RoutineOf<Asset<Sprite>> DownloadImageCor(std::string address, std::string file, int cachedHours);
} // namespace ImageDownloader
