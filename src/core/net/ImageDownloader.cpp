/*
 * Turns a web address into a sprite by giving Fetch a check that decodes the bytes, so decoding
 * runs on the background thread and the texture is ready when Fetch succeeds.
 */
#include "core/net/ImageDownloader.h"
#include "core/GameLog.h"

RoutineOf<Asset<Sprite>> ImageDownloader::DownloadImageCor(std::string address, std::string file, int cachedHours) {
    auto picture = std::make_shared<Asset<Texture>>(); // the background work may outlive this routine
    // A kept file that doesn't decode fails the check, so Fetch deletes it and asks the server.
    auto decode = [picture](std::string& bytes) {
        Result read;
        *picture = Texture::Decode(bytes, read.error);
        return read;
    };
    Downloaded found = co_await Fetch({.address = address, .file = file, .hours = cachedHours, .check = decode});
    if (!found) {
        GameLog::LogWarning(found.error);
        co_return nullptr;
    }
    if (found.source == Downloaded::KEPT)
        GameLog::Log("LOAD FROM LOCAL: ", file);
    else
        GameLog::Log("Download ", address, " succes");
    co_return Sprite::Whole(*picture);
}
