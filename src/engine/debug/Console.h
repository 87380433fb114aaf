#pragma once
#include <functional>
#include <string>

// Commands for those who build and test the game. The window opens only while `isAllowed` is set: by its key, or by three fingers.
namespace Console {
inline bool isAllowed = false;

void Add(const std::string& command, const std::string& description, std::function<void()> call);
void Add(const std::string& command, const std::string& description, std::function<void(int)> call);
void Add(const std::string& command, const std::string& description, std::function<void(float)> call);
void Add(const std::string& command, const std::string& description, std::function<void(const std::string&)> call);
bool Run(const std::string& line); // false: no such command, or its value doesn't fit
bool IsOpen();
void SetOpen(bool open);
} // namespace Console
