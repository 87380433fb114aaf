#pragma once
#include "core/net/Download.h"
#include "engine/draw/Sprite.h"

// Loads pictures from the web.
namespace ImageDownloader {
// Gives null if there is no picture at the address. With a `file` in the data folder the picture is kept there, and used again
// until it is `cachedHours` old.
RoutineOf<Asset<Sprite>> DownloadImageCor(std::string address, std::string file, int cachedHours);
} // namespace ImageDownloader
