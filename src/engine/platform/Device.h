#pragma once
#include <string>

// The machine on which the game runs.
namespace Device {
constexpr char ID_KEY[] = "DeviceId"; // keeps the Id among the settings

const std::string& Model();   // the name under which it is sold; "unknown" where it doesn't tell
std::string Id();             // tells players apart: made by chance when it is first asked for, and kept
std::string Language();       // in which its owner reads: "en", "zh". Empty where it doesn't tell
std::string PicturesFolder(); // where its owner keeps his pictures; it may be missing

std::string Clipboard(); // the text that was copied last, in whatever application
void SetClipboard(const std::string& text);
} // namespace Device
