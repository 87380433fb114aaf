/*
 * Keeps downloaded files under paths derived from their addresses, and opens them as bundles.
 * GetLocalPath is the common key: downloading, looking up and deleting all find the file through
 * it. Opening is left to AssetBundleCenter, which shares bundles that are already loaded.
 */
#include "songs/delivery/FileDownloaderClient.h"
#include "core/GameLog.h"
#include "core/net/Download.h"
#include "core/storage/CacheTimeStorage.h"
#include "engine/Resources.h"
#include "engine/data/Files.h"
#include "engine/data/Hash.h"
#include <algorithm>

// Stands for the query in a file name, since a query can be too long or contain forbidden characters.
static std::string MarkOf(std::string_view query) { return query.empty() ? "" : Join("-", HashOf(query)); }

// The path a/b.zip with the query ?v=2 gives "a/b.zip-" and the hash of "?v=2", so each query gets
// a file of its own. A part after # is dropped.
static std::string PathIn(const std::string& address) { // the part of the address after the server
    std::size_t scheme = address.find("://");
    if (!address.starts_with("http") || scheme == address.npos) return address;
    std::size_t end = std::min(address.find('#'), address.size());
    // A question mark behind the # belongs to the fragment and starts no query.
    std::size_t query = std::min(address.find('?'), end);
    std::size_t path = address.find('/', scheme + 3);
    // True also if there is no slash at all, since npos is larger than any position.
    if (path >= query) return "";
    return address.substr(path + 1, query - path - 1) + MarkOf(address.substr(query, end - query));
}

std::string FileDownloaderClient::GetLocalPath(const std::string& address) {
    std::string path = PathIn(address);
    return path.empty() ? "" : "downloads/" + path;
}

bool FileDownloaderClient::IsCached(const std::string& address, int hours) {
    return Files::Exists(GetLocalPath(address)) && !CacheTimeStorage::IsExpired(address, hours);
}

// Lets a download pass only if it can be unpacked. The files are thrown away here, as the bundle
// is read from disk later.
static Result IsBundle(std::string& bytes) {
    ZipFiles files;
    return ReadZip(bytes, files);
}

RoutineOf<BundleRef> FileDownloaderClient::DownloadBundle(std::string address, int hours) {
    std::string file = GetLocalPath(address);
    if (file.empty()) {
        LogError("\"", address, "\" is not the address of a file");
        co_return nullptr;
    }
    Downloaded found = co_await Fetch({.address = address, .file = file, .hours = hours, .check = IsBundle});
    if (!found) {
        LogError(found.error);
        co_return nullptr;
    }
    // After a fresh download, a bundle still open under this path holds old contents and must not
    // be shared.
    if (found.source != Downloaded::KEPT) {
        LogInfo("WRITE FILE TO: ", file);
        AssetBundleCenter::Instance()->Forget(file);
    }
    co_return co_await AssetBundleCenter::Instance()->LoadLocalAssetBundleAsync(file, false);
}

// Takes the file whatever its age, and gives null instead of downloading.
RoutineOf<BundleRef> FileDownloaderClient::LoadCachedBundle(std::string address) {
    std::string file = GetLocalPath(address);
    if (!Files::Exists(file)) co_return nullptr;
    co_return co_await AssetBundleCenter::Instance()->LoadLocalAssetBundleAsync(file, false);
}

bool FileDownloaderClient::DeleteFile(const std::string& address) {
    LogInfo("Delete file from url: ", address);
    // Nothing to delete counts as success, whereas an address whose file doesn't exist gives
    // false.
    if (address.empty()) return true;
    std::string file = GetLocalPath(address);
    if (!CanBeDownload(file) || !Files::Exists(file)) return false;
    Result deleted = Files::Delete(file);
    if (!deleted) LogError(deleted.error);
    return bool(deleted);
}
