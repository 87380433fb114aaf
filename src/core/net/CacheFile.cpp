/*
 * Derives the path of a cache file from a web address, using only its host and path. Addresses
 * that differ just in the query or fragment therefore share one file.
 */
#include "core/net/CacheFile.h"
#include "engine/Log.h"

static std::string Without(std::string_view text, std::string_view signs) {
    std::string kept(text);
    std::erase_if(kept, [signs](char c) { return signs.find(c) != signs.npos; });
    return kept;
}

std::string GetLocalCachePathForUrl(std::string_view address, const std::string& folder) {
    constexpr std::string_view SIGNS = "@$%^*&'()<># \t\n\v\f\r";
    std::size_t scheme = address.find("://");
    std::string_view rest = scheme == address.npos ? "" : address.substr(scheme + 3);
    rest = rest.substr(0, rest.find_first_of("?#"));
    std::string_view host = rest.substr(0, rest.find('/')), path = rest.substr(host.size());
    // Without an "@", find returns npos, and npos + 1 wraps to 0, which keeps the whole host.
    host = host.substr(host.find('@') + 1);                         // without the user's name
    host = host.substr(0, host.find(':'));                          // without the port
    if (path.size() < 2 || host.empty() || host.starts_with('.')) { // dots would lead out of the folder
        LogError("expected the web address of a file, found \"", address, "\"");
        return {};
    }
    // The path loses its dots as well, so "/a/song.v2.mp3" becomes "/a/songv2mp3", and ".." can't
    // climb to another folder.
    return Join(folder, "/", Without(host, SIGNS), Without(path, Join(SIGNS, ".")));
}
