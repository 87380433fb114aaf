#include "engine/platform/BluetoothAudioDetector.h"
#include <fstream>

// The buttons of such headphones are listed as an input device, too: N: Name="Garage 300 (AVRCP)"
bool BluetoothAudioDetector::IsBluetoothOutput() {
    std::ifstream list(deviceList);
    for (std::string line; std::getline(list, line);)
        if (line.starts_with("N: ") && line.ends_with(" (AVRCP)\"")) return true;
    return false;
}
