/*
 * Renders OpenAL into memory through a loopback device, which plays nothing by itself. The first
 * Open makes device and context for the whole program, and later calls just return its result.
 * Render and the holders of Lock share one mutex, so a block of samples contains either all
 * changes made under the lock or none.
 */
#include "engine/sound/Mixer.h"
#include "engine/sound/Sound.h"
#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <algorithm>
#include <cstdlib>
#include <utility>

static std::mutex rendering;
static ALCdevice* device = nullptr;
static ALCcontext* context = nullptr;

static void Close() { // a sound card's thread may still ask for samples
    std::lock_guard lock(rendering);
    alcMakeContextCurrent(nullptr);
    // The pointers become null, so a Render that waited for the lock finds no context and gives
    // silence.
    if (context) alcDestroyContext(std::exchange(context, nullptr));
    if (device) alcCloseDevice(std::exchange(device, nullptr));
}

bool Mixer::Open() {
    static const bool isOpen = [] {
        const ALCint format[] = {ALC_FORMAT_CHANNELS_SOFT,
                                 ALC_STEREO_SOFT,
                                 ALC_FORMAT_TYPE_SOFT,
                                 ALC_FLOAT_SOFT,
                                 ALC_FREQUENCY,
                                 Sound::RATE,
                                 ALC_HRTF_SOFT,
                                 ALC_FALSE,
                                 0};
        device = alcLoopbackOpenDeviceSOFT(nullptr);
        if (device) context = alcCreateContext(device, format);
        std::atexit(Close);
        return alcMakeContextCurrent(context) && context; // sets the context for all threads
    }();
    return isOpen;
}

void Mixer::Render(float* samples, int frames) {
    Open();
    std::lock_guard lock(rendering);
    if (context)
        alcRenderSamplesSOFT(device, samples, frames);
    else
        std::fill_n(samples, 2 * frames, 0.f);
}

std::unique_lock<std::mutex> Mixer::Lock() { return std::unique_lock(rendering); }
