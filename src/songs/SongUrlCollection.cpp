#include "songs/SongUrlCollection.h"
#include "core/storage/FileStorage.h"
#include "songs/Difficulty.h"
#include <algorithm>

const SongUrl& SongUrlCollection::Choose(DifficultMode difficulty) const {
    static const SongUrl NONE;
    auto find = [this](DifficultMode wanted) { return std::ranges::find(songUrls, wanted, &SongUrl::difficultMode); };
    auto found = find(difficulty);
    if (found == songUrls.end() || !found->IsValid()) found = find(DifficultMode::normal);
    return found == songUrls.end() ? NONE : *found;
}

static std::string PathOf(const std::string& bundle) { return "bundles/" + bundle; }

std::string SongUrlCollection::GetBundleFileName(const std::string& song, DifficultMode difficulty) const {
    return song + GetDifficultySuffix(Choose(difficulty).difficultMode);
}

std::string SongUrlCollection::GetCachedBundlePath(const std::string& song, DifficultMode difficulty) const {
    return PathOf(GetBundleFileName(song, difficulty));
}

void SongUrlCollection::DeleteCachedBundles(const std::string& song) const {
    for (auto& url : songUrls)
        if (url.IsValid()) FileStorage::Delete(PathOf(song + GetDifficultySuffix(url.difficultMode)));
}
