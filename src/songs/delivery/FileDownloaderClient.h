#pragma once
#include "songs/delivery/AssetBundleCenter.h"

// Files and bundles by their web addresses. Each is kept among the downloads, under the path that it has on its server.
// What stands behind a question mark makes another file.
namespace FileDownloaderClient {
std::string GetLocalPath(const std::string& address); // in the data folder; empty where the address names no file
bool IsCached(const std::string& address, int hours); // it is there, and not older

RoutineOf<BundleRef> DownloadBundle(std::string address, int hours); // the kept one while it isn't older than this
RoutineOf<BundleRef> LoadCachedBundle(std::string address);          // only the kept one, whatever its age
bool DeleteFile(const std::string& address);                         // false: there was none, or it is still there
} // namespace FileDownloaderClient
