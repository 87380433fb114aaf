#pragma once
#include "engine/Routine.h"
#include "engine/data/Result.h"

// The files that the game keeps for itself, by their names in the player's data folder. What goes wrong is logged.
class FileStorage {
public:
    static bool Exists(const std::string& name);
    static void Delete(const std::string& name);
    static void DeleteDirectory(const std::string& name); // with all in it

    static RoutineOf<std::optional<std::string>> ReadBytes(std::string name); // these two work beside the game
    static RoutineOf<bool> WriteBytes(std::string name, std::string bytes);
};
