#pragma once
#include "engine/Routine.h"
#include "engine/data/Result.h"
#include <limits>

// A file to download, or to take from an earlier download:
//
//     Downloaded map = co_await Fetch({.address = song.AssetUrl(), .file = "bundles/" + song.id});
//     if (!map) co_return OnSongMapMissing(song);
//
// A kept file is only replaced by a complete download that has passed the check.
struct Download {
    static constexpr int FOREVER = std::numeric_limits<int>::max();

    std::string address;
    std::string backup = {}; // a second address, for when the first one fails; empty: none
    std::string file = {};   // the download's path in the data folder; empty: the download isn't kept
    int hours = 0;           // age up to which a kept file is used without asking the server; 0: never, FOREVER: always

    std::size_t longest = 128 << 20; // largest size in bytes; without `file` a few megabytes at most

    double idleLimit = 20; // seconds with hardly a byte, after which the server counts as dead

    // Fails if the bytes aren't what was wanted, such as an error page or half a file. Runs on a background thread. The file is
    // kept with the changes that this makes in the bytes.
    std::function<Result(std::string& bytes)> check = {};

    // ---- called in each frame while a server answers
    std::function<void(float progress)> onProgress = {}; // with the progress from 0 to 1
    std::function<bool()> isTooSlow = {};                // true: gives up the first address and asks the backup
};

// What became of a download.
struct Downloaded {
    enum Source : int { KEPT, SERVER, BACKUP } source = KEPT; // where the bytes came from, or which source failed last
    std::string bytes = {};
    std::string error = {}; // why there are no bytes; empty: all went well
    double seconds = 0;     // duration of the download; 0 for a kept file
    bool isTooLong = false; // the server's file is larger than allowed

    explicit operator bool() const { return error.empty(); }
};

// Takes the kept file if it is fresh, and downloads it otherwise. Ending the routine cancels the download. Two calls for the same
// file download it only once. A server that was too slow isn't asked again for some minutes, so that the player waits only once.
RoutineOf<Downloaded> Fetch(Download what);
void AskSlowServersAgain(); // call when the player tries again

// Checks a file name, which may come from downloaded data. False if it leads out of the data folder, or to the player's own
// records.
bool CanBeDownload(const std::string& file);
