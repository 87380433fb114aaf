#include "engine/platform/BluetoothAudioDetector.h"
#include <fstream>

// The buttons of such a device are an input device as well: N: Name="Garage 300 (AVRCP)"
bool BluetoothAudioDetector::IsBluetoothOutput() {
    std::ifstream list(deviceList);
    for (std::string line; std::getline(list, line);)
        if (line.starts_with("N: ") && line.ends_with(" (AVRCP)\"")) return true;
    return false;
}
