#pragma once
#include "engine/data/Result.h"
#include <vector>

// Small values that are kept from run to run, by key. Keys and texts may hold any bytes. A value of another type than asked for
// gives `otherwise`. All changes of a frame reach the disk together, at its end, so that a crash can't take the price of
// something without giving it.
namespace Settings {
void Open(const std::string& file); // before this call, values last only until the end of the run
bool IsOpen();

int GetInt(const std::string& key, int otherwise = 0);
float GetFloat(const std::string& key, float otherwise = 0);
std::string GetText(const std::string& key, const std::string& otherwise = {});
void SetInt(const std::string& key, int value);
void SetFloat(const std::string& key, float value);
void SetText(const std::string& key, const std::string& value);
bool Has(const std::string& key); // true: there is a value of any type
std::vector<std::string> Keys();
void Delete(const std::string& key);
void Rename(const std::string& key, const std::string& to); // only deletes `key` if `to` has a value already
void DeleteAll();

Result Save();        // writes all changes now; returns once they are on the disk
void Step(double dt); // writes the changes of this frame in the background
bool IsFailing();     // true: the last attempt to write the file failed, as on a full disk
} // namespace Settings
