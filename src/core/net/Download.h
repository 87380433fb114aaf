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
    std::string backup = {}; // asked if the first address fails; may be empty
    std::string file = {};   // where the data folder keeps the download; empty: nowhere
    // Age up to which a kept file is used without asking the server; 0: always asks. Unless this is FOREVER, the time of the
    // download is stored.
    int hours = 0;

    std::size_t longest = 128 << 20; // largest size in bytes; without `file` a few megabytes at most

    double idleLimit = 20; // seconds with hardly a byte, after which the server counts as dead

    // Fails if the bytes aren't what was wanted, such as an error page or half a file. Runs on a background thread. What it
    // changes in the bytes is kept.
    std::function<Result(std::string& bytes)> check = {};

    // Called in each frame while a server answers.
    std::function<void(float progress)> onProgress = {}; // 0 to 1
    std::function<bool()> isTooSlow = {};                // true gives up the first address; never asked about the backup
};

struct Downloaded {
    enum Source : int { KEPT, SERVER, BACKUP } source = KEPT; // where the bytes came from, or which source failed last
    std::string bytes = {}, error = {};
    double seconds = 0;     // duration of the download
    bool isTooLong = false; // the server's file is larger than allowed

    explicit operator bool() const { return error.empty(); }
};

// Ending the routine cancels the download. If the same file is being downloaded already, this waits and takes the kept file. A
// server that was too slow isn't asked again for some minutes, so that the player waits for it only once.
RoutineOf<Downloaded> Fetch(Download what);
void AskSlowServersAgain(); // for when the player tries again

// Checks a file name, which may come from downloaded data. False if it leads out of the data folder, or to the player's own
// records.
bool CanBeDownload(const std::string& file);
