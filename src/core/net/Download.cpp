/*
 * Gets a file from the data folder while the kept copy is fresh, and otherwise from its server or,
 * if that fails, from the backup address. Fetch is the way in and first waits for a running
 * download of the same file. ReadKept and AskServer do the two kinds of loading and hand the bytes
 * to a background job, which checks them and, after a download, writes them. The maps of slow
 * servers and running downloads are shared by all calls.
 */
#include "core/net/Download.h"
#include "core/GameLog.h"
#include "core/storage/CacheTimeStorage.h"
#include "engine/PerRun.h"
#include "engine/Time.h"
#include "engine/data/Files.h"
#include "engine/net/HttpRequest.h"
#include <algorithm>
#include <filesystem>
#include <map>

// The player's records are the .dat files at the top of the folder.
bool CanBeDownload(const std::string& file) {
    // A path that PathOf refuses becomes empty and fails. At the top of the folder ".dat" is
    // refused anywhere in the name, so "best.dat.bak" fails too, while "songs/best.dat" passes.
    std::filesystem::path path = Files::PathOf(file).value_or("");
    return !path.empty() && (path.parent_path() != Files::Folder() || path.filename().native().find(".dat") == std::string::npos);
}

static bool IsFresh(const Download& what) {
    if (what.hours <= 0 || !Files::Exists(what.file)) return false;
    // FOREVER is tested first because Fetch stores no time for such files, and a missing time
    // counts as expired.
    return what.hours == Download::FOREVER || !CacheTimeStorage::IsExpired(what.address, what.hours);
}

using Work = std::function<Result(std::string& bytes)>;

static Result Check(const Work& check, std::string& bytes) {
    if (bytes.empty()) return Result::Failed("Empty downloaded file!");
    return check ? check(bytes) : Result();
}

static std::shared_ptr<Files::FileJob> InBackground(std::string bytes, Work work) {
    auto job = std::make_shared<Files::FileJob>();
    job->bytes = std::move(bytes);
    job->result = Result::Failed({}); // the result if the work breaks off
    // The work holds a share of the job, so the bytes outlive a routine that is cancelled while it
    // waits.
    Worker::Add(job, [job, work = std::move(work)] { job->result = work(job->bytes); });
    return job;
}

static RoutineOf<Downloaded> ReadKept(Download what) {
    auto reading = InBackground({}, [file = what.file, check = what.check](std::string& bytes) {
        Result read = Files::Read(file, bytes);
        return read ? Check(check, bytes) : read;
    });
    co_yield reading;
    co_return Downloaded{Downloaded::KEPT, std::move(reading->bytes), reading->result.error};
}

// ---- servers
static constexpr double REST = 180;                                     // seconds for which a slow server isn't asked again
static std::map<std::string, double> slowServers = PerRun(slowServers); // by server, the real time at which it was too slow

static std::string ServerOf(const std::string& address) {
    // Keeps the scheme, host and port and cuts off the path, query or fragment. An address without
    // "://" gives an empty name.
    std::size_t host = address.find("://");
    return address.substr(0, host == address.npos ? 0 : address.find_first_of("/?#", host + 3));
}

static bool IsResting(const std::string& server) {
    auto slow = slowServers.find(server);
    // A server found too slow at second 100 rests until just before second 280.
    return slow != slowServers.end() && Time::real >= slow->second && Time::real < slow->second + REST;
}

void AskSlowServersAgain() { slowServers.clear(); }

static RoutineOf<Downloaded> AskServer(Download what, Downloaded::Source source) {
    double start = Time::real;
    const std::string &address = source == Downloaded::SERVER ? what.address : what.backup, server = ServerOf(address);
    if (IsResting(server)) co_return Downloaded{source, {}, Join(server, " was too slow a moment ago")};
    // Only the first address can be given up early, and only if there is a backup to turn to.
    bool canChange = source == Downloaded::SERVER && !what.backup.empty() && what.isTooSlow;
    HttpOptions options{.idleLimit = what.idleLimit};
    options.longest = what.file.empty() ? std::min(what.longest, options.longest) : what.longest;
    HttpRequest request = HttpRequest::Get(address, options);
    while (!request.IsDone()) {
        if (canChange && what.isTooSlow()) co_return Downloaded{source, {}, "the server was too slow"};
        // Needs no test for an empty function, since Fetch has put its own one here.
        what.onProgress(request.Progress());
        co_yield NextFrame();
    }
    if (request.IsTooSlow()) slowServers[server] = Time::real;
    if (!request) co_return Downloaded{source, {}, request.Error(), 0, request.IsTooLong()};
    double seconds = Time::real - start;
    auto keeping = InBackground(std::move(request.Body()), [file = what.file, check = what.check](std::string& bytes) {
        Result good = Check(check, bytes);
        // Writing comes after the check, so bytes that fail it don't touch the kept file.
        return good && !file.empty() ? Files::Write(file, bytes) : good;
    });
    co_yield keeping;
    std::string error = keeping->result ? "" : Join("what came from ", address, " can't be used: ", keeping->result.error);
    co_return Downloaded{source, std::move(keeping->bytes), std::move(error), seconds};
}

static std::map<std::string, std::weak_ptr<float>> onTheWay; // progress of running downloads, 0 to 1, by file

RoutineOf<Downloaded> Fetch(Download what) {
    if (!what.file.empty() && !CanBeDownload(what.file))
        co_return Downloaded{.error = Join("\"", what.file, "\" can't be the name of a download")};
    while (auto other = onTheWay[what.file].lock()) {
        if (what.onProgress) what.onProgress(*other);
        // Lets go before the pause. Otherwise several waiting calls could keep the progress alive
        // for one another after the download has ended.
        other.reset();
        co_yield NextFrame();
    }
    std::erase_if(onTheWay, [](auto& entry) { return entry.second.expired(); });
    auto progress = std::make_shared<float>(0.f); // onTheWay has it until this routine ends or is cancelled
    if (!what.file.empty()) onTheWay[what.file] = progress;
    what.onProgress = [progress, tell = std::move(what.onProgress)](float part) {
        *progress = part;
        if (tell) tell(part);
    };
    Downloaded found;
    if (IsFresh(what)) {
        found = co_await ReadKept(what);
        if (found) co_return found;
        GameLog::LogWarning(what.file, " is loaded anew: ", found.error);
        // If the download fails as well, the next call doesn't try the unusable file again.
        if (Result deleted = Files::Delete(what.file); !deleted) LogError(deleted.error);
    }
    found = co_await AskServer(what, Downloaded::SERVER);
    what.isTooSlow = {};
    if (!found && !what.backup.empty()) {
        GameLog::LogWarning("START TO DOWNLOAD FILE WITH BACKUP URL: ", what.backup, ", since ", found.error);
        found = co_await AskServer(what, Downloaded::BACKUP);
    }
    // The time goes under the first address even if the backup answered, since IsFresh asks for
    // that one. The progress is still held here, so a waiting call goes on only after the time is
    // stored.
    if (found && !what.file.empty() && what.hours != Download::FOREVER)
        CacheTimeStorage::SaveTime(DateTime::UtcNow(), what.address);
    co_return found;
}
