#pragma once
#include "engine/PerRun.h"
#include <string>

// Knows whether headphones or a speaker are connected without a wire: their sound comes much later.
struct BluetoothAudioDetector {
    // The system's file of input devices; none: all sound leaves by wire.
    inline static std::string deviceList = PerRun(deviceList);

    static bool IsBluetoothOutput();
};
