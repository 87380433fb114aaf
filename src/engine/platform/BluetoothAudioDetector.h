#pragma once
#include <string>

// Knows whether headphones or a speaker are connected without a wire: their sound comes much later.
struct BluetoothAudioDetector {
    inline static std::string deviceList; // the system's file of input devices; none: all sound leaves by wire

    static bool IsBluetoothOutput();
};
