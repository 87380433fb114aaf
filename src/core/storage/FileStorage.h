#pragma once
#include "engine/Routine.h"
#include "engine/data/Result.h"

// The files that the game keeps for itself, by their names in the player's data folder. What goes wrong is logged.
class FileStorage {
public:
    bool Exists(const std::string& name);
    void Delete(const std::string& name);
    void DeleteDirectory(const std::string& name); // with all in it

    RoutineOf<std::optional<std::string>> ReadBytes(std::string name); // these two work beside the game
    RoutineOf<bool> WriteBytes(std::string name, std::string bytes);
};
