#pragma once
#include <string>

namespace Device {
constexpr char ID_KEY[] = "DeviceId"; // the setting that keeps Id()

const std::string& Model();   // the name under which the device is sold; "unknown" if the device doesn't tell
std::string Id();             // a random text by which players are told apart; made at the first start, and kept
std::string Language();       // the language chosen in the device's settings, such as "en"; empty if the device doesn't tell
std::string PicturesFolder(); // folder in which the device's owner keeps pictures; may be missing

std::string Clipboard(); // the text last copied in any application
void SetClipboard(const std::string& text);
} // namespace Device
