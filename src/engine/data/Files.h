#pragma once
#include "engine/Worker.h"
#include "engine/data/Result.h"
#include <optional>

// The files of the player's data folder, by their paths within it. Names may come from anywhere: one that leads out of the folder
// is refused. A file is written as a whole or not at all. Missing folders are created.
namespace Files {
void Open(const std::string& folder);
const std::string& Folder();

bool IsFileName(const std::string& text);                   // true: a plain name, without folders
bool StaysInside(const std::string& name);                  // true: a relative path that can't leave its folder by ".."
std::optional<std::string> PathOf(const std::string& name); // the file's full path; none: the name is refused
bool Exists(const std::string& name);                       // true: there is a file of this name; a folder doesn't count
Result Read(const std::string& name, std::string& bytes);
Result Write(const std::string& name, std::string_view bytes);
Result Rename(const std::string& name, const std::string& to); // replaces a file that is already called `to`
Result Delete(const std::string& name);                        // a file that doesn't exist is no failure
Result DeleteFolder(const std::string& name);

struct FileJob : Worker::Work {
    std::string bytes; // the file's content, once it is read
    Result result;
};
// Jobs in the background are done in the order of these calls. Read and Write don't wait for them.
std::shared_ptr<FileJob> ReadInBackground(const std::string& name);
std::shared_ptr<FileJob> WriteInBackground(const std::string& name, std::string bytes);

// ReadWhole and WriteWhole take any path, on any thread. Nothing else in this program overwrites files.
constexpr std::size_t LARGEST = 512 << 20; // bytes; a larger file would fill the memory
Result ReadWhole(const std::string& path, std::string& bytes, std::size_t most = LARGEST); // most: bytes; a larger file fails
Result WriteWhole(const std::string& path, std::string_view bytes);
} // namespace Files
