#pragma once
#include "songs/delivery/AssetBundleCenter.h"

// Downloads bundles by their web addresses, and keeps them in the data folder under the path that they have on the server.
// Addresses that differ only behind the question mark are different files.
namespace FileDownloaderClient {
std::string GetLocalPath(const std::string& address); // path in the data folder; empty: the address names no file
bool IsCached(const std::string& address, int hours); // the file was downloaded, and isn't older than `hours`

RoutineOf<BundleRef> DownloadBundle(std::string address, int hours); // uses the kept file if it isn't older than `hours`
RoutineOf<BundleRef> LoadCachedBundle(std::string address);          // never downloads; the age of the kept file doesn't matter
bool DeleteFile(const std::string& address);                         // false: there was no file, or it couldn't be deleted
} // namespace FileDownloaderClient
