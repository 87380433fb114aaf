/*
 * Passes file work on to Files and turns its results into plain values after logging errors.
 * ReadBytes and WriteBytes yield the background job and use its result only after that.
 */
#include "core/storage/FileStorage.h"
#include "core/GameLog.h"
#include "engine/data/Files.h"

// Hands the outcome back, so that callers can log and test it in one step.
static bool Logged(const Result& result) {
    if (!result) LogError(result.error);
    return bool(result);
}

bool FileStorage::Exists(const std::string& name) { return Files::Exists(name); }
void FileStorage::Delete(const std::string& name) { Logged(Files::Delete(name)); }
void FileStorage::DeleteDirectory(const std::string& name) { Logged(Files::DeleteFolder(name)); }

RoutineOf<std::optional<std::string>> FileStorage::ReadBytes(std::string name) {
    auto job = Files::ReadInBackground(name);
    co_yield job;
    co_return Logged(job->result) ? std::optional(std::move(job->bytes)) : std::nullopt;
}

RoutineOf<bool> FileStorage::WriteBytes(std::string name, std::string bytes) {
    GameLog::Log(name);
    auto job = Files::WriteInBackground(name, std::move(bytes));
    co_yield job;
    co_return Logged(job->result);
}
