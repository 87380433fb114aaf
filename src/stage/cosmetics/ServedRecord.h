#pragma once
#include "engine/Resources.h"
#include "songs/delivery/FileDownloaderClient.h"
#include "songs/delivery/RemoteBundleSource.h"

// A record that comes with the game, and may have a newer version on the content server. A newer version is taken over whole or
// not at all.
template <class T> class ServedRecord {
public:
    Asset<T> current, builtIn; // never null

    void LoadBuiltIn(const std::string& path, Asset<T> otherwise = std::make_shared<T>()) {
        builtIn = Resources::Load<T>(path);
        if (!builtIn) builtIn = std::move(otherwise);
        current = builtIn;
    }

    // Takes over the version that was downloaded last, without asking the server. `name` is the record's name in its bundle.
    Routine LoadKept(std::string name, std::string address) { return TakeOver(name, address, RemoteBundleSource::ONLY_KEPT); }
    Routine Download(std::string name, std::string address) {
        return TakeOver(name, address, GameConfig::NUM_HOUR_EXPIRE_SONGDATA);
    }

private:
    Routine TakeOver(std::string name, std::string address, int hours) {
        if (address.empty()) co_return;
        RemoteBundleSource source(address, name, hours);
        if (auto newer = co_await source.LoadTyped<T>()) current = newer;
    }
};
