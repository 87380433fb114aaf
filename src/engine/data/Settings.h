#pragma once
#include "engine/data/Result.h"
#include <cstdint>
#include <vector>

// Small values that stay from run to run, by key; keys and texts may hold any bytes. A value asked for as another type than it
// was stored gives the caller's own. Changes are written at the latest a second later, and when the application pauses or ends.
namespace Settings {
void Open(const std::string& file); // until then, values last as long as the run
bool IsOpen();

int GetInt(const std::string& key, int otherwise = 0);
float GetFloat(const std::string& key, float otherwise = 0);
std::string GetText(const std::string& key, const std::string& otherwise = {});
void SetInt(const std::string& key, int value);
void SetFloat(const std::string& key, float value);
void SetText(const std::string& key, const std::string& value);
bool Has(const std::string& key); // of any type
std::vector<std::string> Keys();  // of all that is stored
void Delete(const std::string& key);
void Rename(const std::string& key, const std::string& to); // unless there is something already
void DeleteAll();

Result Save();   // at once, and waits for the disk
void SaveSoon(); // with the end of this frame, beside the game
void Step(double dt);
bool IsFailing(); // the last attempt to write them didn't work, as on a full disk
} // namespace Settings
