#pragma once
#include "engine/Resources.h"
#include "songs/delivery/FileDownloaderClient.h"
#include "songs/delivery/RemoteBundleSource.h"

// A record that comes with the game, and may have a newer version on the content server. That is taken over whole or not at all.
template <class T> class ServedRecord {
public:
    Asset<T> current, builtIn; // never null

    void LoadBuiltIn(const std::string& path, Asset<T> otherwise = std::make_shared<T>()) {
        builtIn = Resources::Load<T>(path);
        if (!builtIn) builtIn = std::move(otherwise);
        current = builtIn;
    }
    // Takes over the version that was downloaded last, without asking the server. `name` is the record's name in its bundle.
    Routine LoadKept(std::string name, std::string address) {
        if (address.empty()) co_return;
        if (auto kept = co_await CloudAssetExtensions::LoadCachedAsset<T>(name, address)) current = kept;
    }
    Routine Download(std::string name, std::string address) {
        if (address.empty()) co_return;
        if (auto newer = co_await CloudAssetExtensions::DownloadAsset<T>(name, address)) current = newer;
    }
};
