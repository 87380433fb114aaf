#pragma once
#include "engine/PerRun.h"
#include <string>

// Tells whether the sound goes to wireless headphones or speakers, where it is heard much later.
struct BluetoothAudioDetector {
    inline static std::string deviceList =
        PerRun(deviceList); // path of the system's list of input devices; empty: sound never counts as wireless

    static bool IsBluetoothOutput();
};
