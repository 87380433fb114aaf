#pragma once
#include <string>

namespace Device {
constexpr char ID_KEY[] = "DeviceId"; // the setting that keeps Id()

const std::string& Model();   // the name under which the device is sold; "unknown" if it doesn't tell
std::string Id();             // random, and kept, to tell players apart
std::string Language();       // the device's own: "en", "zh"; empty if it doesn't tell
std::string PicturesFolder(); // where the device's owner keeps pictures; it may not exist

std::string Clipboard(); // the text last copied in any application
void SetClipboard(const std::string& text);
} // namespace Device
