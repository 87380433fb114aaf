#pragma once
#include "core/GameMode.h"
#include "engine/Fields.h"

// Where the stage map of a song can be downloaded, for one difficulty.
struct SongUrl {
    DifficultMode difficultMode = DifficultMode::normal;
    std::string assetUrl, backupAssetUrl; // either may be empty

    bool IsValid() const { return !assetUrl.empty() || HasBackupUrl(); }
    bool HasBackupUrl() const { return !backupAssetUrl.empty(); }
    void Describe(Fields& fields) { fields(FIELD(difficultMode))(FIELD(assetUrl))(FIELD(backupAssetUrl)); }
};

// Download addresses of a song's stage maps. A difficulty without an address uses the map of the normal difficulty.
struct SongUrlCollection {
    std::vector<SongUrl> songUrls;

    std::string GetAssetUrl(DifficultMode difficulty) const { return Choose(difficulty).assetUrl; }
    std::string GetBackupAssetUrl(DifficultMode difficulty) const { return Choose(difficulty).backupAssetUrl; }
    std::string GetCachedBundlePath(const std::string& song, DifficultMode difficulty) const; // in the data folder
    void DeleteCachedBundles(const std::string& song) const;

    void Describe(Fields& fields) { fields(FIELD(songUrls)); }

private:
    const SongUrl& Choose(DifficultMode difficulty) const;
};
