#pragma once
#include "engine/PerRun.h"
#include <string>

// Tells whether the sound goes to wireless headphones or speakers, where it is heard much later.
struct BluetoothAudioDetector {
    // Path of the system's list of input devices. Empty: sound never counts as wireless.
    inline static std::string deviceList = PerRun(deviceList);

    static bool IsBluetoothOutput();
};
