/*
 * Turns names within one data folder into full paths, and reads, writes, renames and deletes there
 * while the caller waits. Each operation that takes a name sends it through PathOf first and gives
 * up if that refuses it. Open has to come before them, since PathOf refuses every name while the
 * folder is empty. ReadWhole and WriteWhole do the work on whole files; they take any path and
 * don't depend on Open.
 */
#include "engine/data/Files.h"
#include "engine/Log.h"
#include <algorithm>
#include <cerrno>
#include <cstring>
#include <fcntl.h>
#include <filesystem>
#include <mutex>
#include <sys/stat.h>
#include <unistd.h>

namespace fs = std::filesystem;

static constexpr std::string_view UNFINISHED = ".new~"; // ending of a file that is still being written
// Both limits leave room for the 5 bytes of UNFINISHED that WriteWhole appends: a part may have
// 250 bytes, a path 4090.
static constexpr std::size_t LONGEST_PART = 255 - UNFINISHED.size(), LONGEST_PATH = 4095 - UNFINISHED.size(); // bytes

static fs::path folder;

void Files::Open(const std::string& wanted) {
    std::error_code failed;
    // Symbolic links are resolved here because EndsInFolder compares this path with one that is
    // resolved too. After a failure the folder is empty.
    folder = fs::weakly_canonical(fs::absolute(wanted), failed);
    if (failed) LogError("the data folder ", wanted, " can't be reached: ", failed.message());
    // The empty last part of "/data/" would match no part of "/data/a", and EndsInFolder would
    // refuse every file.
    if (!folder.has_filename()) folder = folder.parent_path(); // the path ended with a slash
}

const std::string& Files::Folder() { return folder.native(); }

// ---- names
bool Files::IsFileName(const std::string& text) {
    return !text.starts_with('.') && text.find_first_of("/\\") == std::string::npos;
}

bool Files::StaysInside(const std::string& name) {
    fs::path path = name;
    // Whole parts are compared: "a..b" passes, while "a/../b" is refused although it ends inside.
    // A zero byte would cut the path short in the C calls.
    return !name.starts_with('/') && name.find('\0') == std::string::npos && std::ranges::count(path, fs::path("..")) == 0;
}

static bool IsPlain(const fs::path& part) { return part.native().size() <= LONGEST_PART && !part.native().ends_with(UNFINISHED); }

// False: a symbolic link on the way leads out of the data folder.
static bool EndsInFolder(const fs::path& path) {
    std::error_code failed;
    fs::path end = fs::weakly_canonical(path, failed);
    // The folder must be the beginning of the path, part by part: "/data" holds "/data/a" but not
    // "/database".
    return !failed && std::ranges::mismatch(folder, end).in1 == folder.end();
}

std::optional<std::string> Files::PathOf(const std::string& name) {
    if (folder.empty() || !StaysInside(name)) return {};
    fs::path inside;
    for (auto& part : fs::path(name)) {
        if (!IsPlain(part)) return {};
        // Leaves out empty and "." parts, so "a//./b/" becomes "a/b". A name of nothing else
        // leaves `inside` empty and is refused below, so DeleteFolder(".") can't remove the data
        // folder itself.
        if (!part.empty() && part != ".") inside /= part;
    }
    fs::path path = folder / inside;
    if (inside.empty() || path.native().size() > LONGEST_PATH || !EndsInFolder(path)) return {};
    return path;
}

// ---- whole files
static Result Failed(const std::string& path, const char* what, int error = errno) {
    return Result::Failed(Join(path, " can't be ", what, ": ", std::strerror(error)));
}

Result Files::ReadWhole(const std::string& path, std::string& bytes, std::size_t most) {
    bytes.clear();
    int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    if (file < 0) return Failed(path, "read");

    struct stat facts {};

    int error = 0;
    // A folder can be opened for reading too, so it is turned away here. After any of these errors
    // `bytes` is still empty, which skips the loop.
    if (fstat(file, &facts) != 0)
        error = errno;
    else if (S_ISDIR(facts.st_mode))
        error = EISDIR;
    else if (std::size_t(facts.st_size) > most)
        error = EFBIG;
    else
        bytes.resize(std::size_t(facts.st_size));
    std::size_t done = 0;
    while (done < bytes.size()) {
        ssize_t count = read(file, &bytes[done], bytes.size() - done);
        if (count < 0) error = errno;
        if (count <= 0) break;
        done += std::size_t(count);
    }
    close(file);
    // `done` is below the size if the file became shorter after fstat; the rest is then cut off.
    // After an error nothing half read is left.
    bytes.resize(error ? 0 : done);
    return error ? Failed(path, "read", error) : Result();
}

// Writes a file and waits until the disk has it. Gives errno, or 0 if all went well.
static int WriteTo(const std::string& path, std::string_view bytes) {
    int file = open(path.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0666), error = 0;
    if (file < 0) return errno;
    while (!bytes.empty() && !error) {
        ssize_t count = write(file, bytes.data(), bytes.size());
        if (count < 0)
            error = errno;
        else
            bytes.remove_prefix(std::size_t(count));
    }
    if (!error && fsync(file) != 0) error = errno;
    if (close(file) != 0 && !error) error = errno;
    return error;
}

// Waits until the disk has the folder's list of files.
static void Flush(const fs::path& folder) {
    int file = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (file < 0) return;
    fsync(file);
    close(file);
}

// Writes next to the target, then renames over it, so that readers find either the old content or
// the new. WriteTo must have the bytes on the disk before the rename, or a power cut could leave
// the final name with incomplete content. Flush comes last because the rename changes the folder's
// list.
Result Files::WriteWhole(const std::string& path, std::string_view bytes) {
    static std::mutex writing; // two threads could write to the same unfinished file
    std::lock_guard lock(writing);
    // The parent of a bare "a.txt" would be empty; absolute makes it the working directory.
    fs::path parent = fs::absolute(path).parent_path();
    std::error_code failed;
    fs::create_directories(parent, failed);
    if (failed) return Failed(path, "written", failed.value());
    std::string unfinished = path + std::string(UNFINISHED);
    int error = WriteTo(unfinished, bytes);
    if (!error && std::rename(unfinished.c_str(), path.c_str()) != 0) error = errno;
    if (error) {
        std::remove(unfinished.c_str());
        return Failed(path, "written", error);
    }
    Flush(parent);
    return {};
}

// ---- the data folder
static Result Refused(const std::string& name) {
    return Result::Failed(Join("\"", name, "\" isn't a name within the data folder"));
}

bool Files::Exists(const std::string& name) {
    auto path = PathOf(name);
    std::error_code none;
    return path && fs::is_regular_file(*path, none);
}

Result Files::Read(const std::string& name, std::string& bytes) {
    bytes.clear();
    auto path = PathOf(name);
    return path ? ReadWhole(*path, bytes) : Refused(name);
}

Result Files::Write(const std::string& name, std::string_view bytes) {
    auto path = PathOf(name);
    return path ? WriteWhole(*path, bytes) : Refused(name);
}

Result Files::Rename(const std::string& name, const std::string& to) {
    auto from = PathOf(name), path = PathOf(to);
    if (!from || !path) return Refused(from ? to : name);
    return std::rename(from->c_str(), path->c_str()) == 0 ? Result() : Failed(*from, "renamed");
}

Result Files::Delete(const std::string& name) {
    auto path = PathOf(name);
    if (!path) return Refused(name);
    return unlink(path->c_str()) == 0 || errno == ENOENT ? Result() : Failed(*path, "deleted");
}

Result Files::DeleteFolder(const std::string& name) {
    auto path = PathOf(name);
    if (!path) return Refused(name);
    std::error_code failed;
    fs::remove_all(*path, failed);
    return failed ? Failed(*path, "deleted", failed.value()) : Result();
}
