#pragma once
#include "engine/Worker.h"
#include "engine/data/Result.h"
#include <optional>

// The files of the player's data folder. Names may come from anywhere: one that leads out of the folder is refused. A file is
// written as a whole or not at all. Missing folders are created.
namespace Files {
void Open(const std::string& folder);
const std::string& Folder();

bool IsFileName(const std::string& text);                   // a plain name, without any folder
bool StaysInside(const std::string& name);                  // a relative path without "..", so that it can't leave its folder
std::optional<std::string> PathOf(const std::string& name); // none: the name is refused
bool Exists(const std::string& name);                       // false for a folder
Result Read(const std::string& name, std::string& bytes);
Result Write(const std::string& name, std::string_view bytes);
Result Rename(const std::string& name, const std::string& to); // replaces a file that is already called `to`
Result Delete(const std::string& name);                        // succeeds if there is no such file, too
Result DeleteFolder(const std::string& name);

struct FileJob : Worker::Work {
    std::string bytes; // what was read
    Result result;
};
// These are done in the order of the calls. The functions above don't wait for them.
std::shared_ptr<FileJob> ReadInBackground(const std::string& name);
std::shared_ptr<FileJob> WriteInBackground(const std::string& name, std::string bytes);

// These take any path, on any thread. Nothing else in this program overwrites files.
constexpr std::size_t LARGEST = 512 << 20; // bytes; a larger file would fill the memory
Result ReadWhole(const std::string& path, std::string& bytes, std::size_t most = LARGEST);
Result WriteWhole(const std::string& path, std::string_view bytes);
} // namespace Files
