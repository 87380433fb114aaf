#pragma once
#include "engine/Worker.h"
#include "engine/data/Result.h"
#include <optional>

// The files of the player's data folder. Names come from anywhere, also from downloaded data: one that leads out of the folder is
// refused. A file is written whole or not at all. The folders in a name are made when they are needed.
namespace Files {
void Open(const std::string& folder);
const std::string& Folder();

bool IsFileName(const std::string& text);                   // of a file in whatever folder; it leads to no other one
bool StaysInside(const std::string& name);                  // of any folder: it doesn't begin at the top, nor go up
std::optional<std::string> PathOf(const std::string& name); // none when the name is refused
bool Exists(const std::string& name);                       // false for a folder
Result Read(const std::string& name, std::string& bytes);
Result Write(const std::string& name, std::string_view bytes);
Result Rename(const std::string& name, const std::string& to); // what was called so before is replaced
Result Delete(const std::string& name);                        // also when there's no such file
Result DeleteFolder(const std::string& name);                  // with all in it

struct FileJob : Worker::Work {
    std::string bytes; // what was read
    Result result;
};
// Done in the order in which they were asked for. The calls above don't wait for them.
std::shared_ptr<FileJob> ReadInBackground(const std::string& name);
std::shared_ptr<FileJob> WriteInBackground(const std::string& name, std::string bytes);

// For any path, on any thread. Nothing else in this program replaces a file.
constexpr std::size_t LARGEST = 512 << 20; // bytes; a file that has more would fill the memory
Result ReadWhole(const std::string& path, std::string& bytes, std::size_t most = LARGEST);
Result WriteWhole(const std::string& path, std::string_view bytes);
} // namespace Files
