#pragma once
#include "engine/Routine.h"
#include "engine/data/Result.h"
#include <optional>
#include <vector>

// The files of the player's data folder. Names come from anywhere, also from downloaded data: one that leads out of the folder is refused.
// A file is written whole or not at all.
namespace Files {
void Open(const std::string& folder); // makes it when it is needed
const std::string& Folder();

std::optional<std::string> PathOf(const std::string& name); // none when the name is refused
bool Exists(const std::string& name);
Result Read(const std::string& name, std::string& bytes);
Result Write(const std::string& name, std::string_view bytes);
Result Delete(const std::string& name);       // also when there's no such file
Result DeleteFolder(const std::string& name); // with all in it

struct FileJob : Job {
    std::string bytes; // what was read
    Result result;
};
std::shared_ptr<FileJob> ReadInBackground(const std::string& name);
std::shared_ptr<FileJob> WriteInBackground(const std::string& name, std::string bytes);

// For any path: the one way in which this program replaces a file.
Result WriteWhole(const std::string& path, std::string_view bytes);
} // namespace Files
