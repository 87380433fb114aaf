/*
 * Picks the download entry for a difficulty and derives from it the path of the stored bundle, so
 * that loading and deleting agree on file names.
 */
#include "songs/SongUrlCollection.h"
#include "core/storage/FileStorage.h"
#include "songs/Difficulty.h"
#include <algorithm>

const SongUrl& SongUrlCollection::Choose(DifficultMode difficulty) const {
    static const SongUrl NONE;
    auto find = [this](DifficultMode wanted) { return std::ranges::find(songUrls, wanted, &SongUrl::difficultMode); };
    auto found = find(difficulty);
    // Difficulties without a valid entry of their own share the normal one, and thus its file.
    if (found == songUrls.end() || !found->IsValid()) found = find(DifficultMode::normal);
    // NONE is static because a reference to it is returned.
    return found == songUrls.end() ? NONE : *found;
}

static std::string PathOf(const std::string& song, const SongUrl& url) {
    return "bundles/" + song + GetDifficultySuffix(url.difficultMode);
}

std::string SongUrlCollection::GetCachedBundlePath(const std::string& song, DifficultMode difficulty) const {
    return PathOf(song, Choose(difficulty));
}

void SongUrlCollection::DeleteCachedBundles(const std::string& song) const {
    for (auto& url : songUrls)
        if (url.IsValid()) FileStorage::Delete(PathOf(song, url));
}
