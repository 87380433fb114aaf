#pragma once
#include "engine/Routine.h"
#include "engine/data/Result.h"
#include <limits>

// A file that is to be had from a server, or is still here from the last time:
//
//     Downloaded map = co_await Fetch({.address = song.AssetUrl(), .file = "bundles/" + song.id});
//     if (!map) co_return OnSongMapMissing(song);
//
// What is kept stays until something better has come whole and passed the check.
struct Download {
    static constexpr int FOREVER = std::numeric_limits<int>::max();

    std::string address;
    std::string backup = {}; // is asked when the first address has nothing good; may be empty
    std::string file = {};   // of the data folder, to keep it in; empty: it isn't kept
    // For which a kept file serves without asking the server: none from 0 downwards. Unless it is FOREVER, the time of a download
    // is stored.
    int hours = 0;

    std::size_t longest = 128 << 20; // bytes; more are refused. What no file keeps may have a few megabytes

    double idleLimit = 20; // seconds with hardly a byte, after which the server counts as dead

    // Are these the bytes that were wanted, and not an error page or half a file? Runs beside the game; what it changes in them
    // is kept so.
    std::function<Result(std::string& bytes)> check = {};

    // While a server answers, each frame.
    std::function<void(float progress)> onProgress = {}; // 0 to 1
    std::function<bool()> isTooSlow = {}; // true gives up the first address for the backup; gone once that has ended
};

struct Downloaded {
    enum Source : int { KEPT, SERVER, BACKUP } source = KEPT; // where it came from, or was looked for last
    std::string bytes = {}, error = {};
    double seconds = 0;     // that the server took
    bool isTooLong = false; // there is a file, but it is longer than it may be

    explicit operator bool() const { return error.empty(); }
};

// Ending the routine cancels it. What is on its way already isn't asked for twice: the second one takes the kept file. A server
// that was too slow isn't asked for some minutes, so that the player waits for it once.
RoutineOf<Downloaded> Fetch(Download what);
void AskSlowServersAgain(); // the player himself tries again

// Names come out of downloaded data too: false where one leads out of the data folder, or to a record of the player's.
bool CanBeDownload(const std::string& file);
