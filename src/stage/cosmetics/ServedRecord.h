#pragma once
#include "engine/Resources.h"
#include "songs/delivery/FileDownloaderClient.h"
#include "songs/delivery/RemoteBundleSource.h"

// A record that comes with the game, and that the content server may have newer. The newer one is taken over whole or not at all.
template <class T> class ServedRecord {
public:
    Asset<T> current, builtIn; // never none

    void LoadBuiltIn(const std::string& path, Asset<T> otherwise = std::make_shared<T>()) {
        builtIn = Resources::Load<T>(path);
        if (!builtIn) builtIn = std::move(otherwise);
        current = builtIn;
    }
    // The one that was downloaded last; the server isn't asked. `name` is the record's in its bundle.
    Routine LoadKept(std::string name, std::string address) {
        if (address.empty()) co_return;
        if (auto kept = co_await CloudAssetExtensions::LoadCachedAsset<T>(name, address)) current = kept;
    }
    Routine Download(std::string name, std::string address) {
        if (address.empty()) co_return;
        if (auto newer = co_await CloudAssetExtensions::DownloadAsset<T>(name, address)) current = newer;
    }
};
