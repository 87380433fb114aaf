/*
 * Enters each bundle's files in a map under a root of its own and resolves paths against these
 * roots. The constructor adds the entry and the destructor removes it, while other threads may ask
 * FilesOf, so the map is used only under the guard. Which bundle plain paths belong to is kept per
 * thread, by Reading.
 */
#include "engine/Bundle.h"
#include "engine/Log.h"
#include "engine/Resources.h"
#include <algorithm>
#include <mutex>

static std::mutex guard;

static std::map<std::string, std::shared_ptr<const ZipFiles>>& Opened() { // keyed by root
    // Never destroyed, so a bundle that ends while the program exits still finds the map.
    static auto& opened = *new std::map<std::string, std::shared_ptr<const ZipFiles>>;
    return opened;
}

// No root is used twice: somebody may still hold content of an earlier bundle with the same name.
static std::string MakeRoot(std::string name) {
    static std::map<std::string, int> counts;
    std::ranges::replace(name, ':', ';'); // a colon would end the root
    int count = ++counts[name];
    return count == 1 ? name + ":" : Join(name, " (", count, "):");
}

Bundle::Bundle(const std::string& name, std::shared_ptr<const ZipFiles> files) : root(MakeRoot(name)), files(std::move(files)) {
    std::lock_guard lock(guard);
    // Without this->, the name would mean the parameter, which is empty after the move.
    Opened()[root] = this->files;
}

Bundle::~Bundle() {
    {
        std::lock_guard lock(guard);
        Opened().erase(root);
    }
    // Runs after the entry is gone and outside the lock, so that unloading may call FilesOf, which
    // takes the same guard.
    Resources::UnloadBelow(root);
}

std::string Bundle::Find(std::string_view name) const {
    auto isAlike = [](unsigned char a, unsigned char b) { return std::tolower(a) == std::tolower(b); };
    std::string_view found;
    for (auto& [file, bytes] : *files) {
        std::string_view path = file;
        if (!path.ends_with(".json") || path == "sprites.json") continue;
        path.remove_suffix(5);
        // For an empty name the range is empty, too, so nothing is found.
        if (std::ranges::search(path, name, isAlike).empty()) continue;
        // A match as long as the path is the whole path and wins at once, even over an earlier
        // partial match.
        if (path.size() == name.size()) return At(std::string(path));
        if (found.empty()) found = path;
    }
    return found.empty() ? "" : At(std::string(found));
}

// ---- paths
static thread_local std::string rootBeingRead; // root of the bundle that this thread is reading; empty: none

// Without a colon, npos + 1 wraps round to 0, which gives an empty root.
std::string BundlePath::RootOf(const std::string& path) { return path.substr(0, path.find(':') + 1); }

std::shared_ptr<const ZipFiles> BundlePath::FilesOf(const std::string& root) {
    std::lock_guard lock(guard);
    auto found = Opened().find(root);
    return found == Opened().end() ? nullptr : found->second;
}

// Keeps the outer root, so that readings can nest; they must end in reverse order, on the thread
// where they began.
BundlePath::Reading::Reading(const std::string& path) : outerRoot(std::exchange(rootBeingRead, RootOf(path))) {}
BundlePath::Reading::~Reading() { rootBeingRead = std::move(outerRoot); }
std::string BundlePath::Beside(const std::string& path) { return RootOf(path).empty() ? rootBeingRead + path : path; }
