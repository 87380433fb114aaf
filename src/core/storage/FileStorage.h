#pragma once
#include "engine/Routine.h"
#include "engine/data/Result.h"

// Files in the player's data folder, by name. Errors are logged.
class FileStorage {
public:
    static bool Exists(const std::string& name);
    static void Delete(const std::string& name);
    static void DeleteDirectory(const std::string& name); // also deletes the files in it

    // ---- in the background
    static RoutineOf<std::optional<std::string>> ReadBytes(std::string name); // none: the file can't be read
    static RoutineOf<bool> WriteBytes(std::string name, std::string bytes);   // false: the file is as before
};
