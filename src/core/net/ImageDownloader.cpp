#include "core/net/ImageDownloader.h"
#include "core/GameLog.h"
#include "engine/data/Files.h"

RoutineOf<Asset<Sprite>> ImageDownloader::DownloadImageCor(std::string address, std::string file, int cachedHours) {
    auto picture = std::make_shared<Asset<Texture>>(); // the background work may outlive this routine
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

Asset<Sprite> ImageDownloader::loadSprite(const std::string& file) {
    std::string bytes, error;
    if (Result read = Files::Read(file, bytes); !read) return LogError(read.error), nullptr;
    if (auto picture = Texture::Decode(bytes, error)) return Sprite::Whole(picture);
    return LogError(file, " can't be shown: ", error), nullptr;
}

static Result MakePng(std::string& bytes) {
    Result made;
    bytes = Texture::ToPng(bytes, made.error);
    return made;
}

RoutineOf<bool> ImageDownloader::download(std::string address, std::string file, Kind kind) {
    Download what{.address = address, .file = file};
    if (kind == IMAGE) what.check = MakePng;
    LogInfo("Downloading...");
    Downloaded found = co_await Fetch(what);
    if (found)
        LogInfo("Downloaded finish ", file);
    else
        LogError(found.error);
    co_return bool(found);
}
