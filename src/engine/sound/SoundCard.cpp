/*
 * Plays through the default output of SDL, whose audio thread calls the render function given to
 * Open. Watch notices when the device is lost or the default output changes its name, and opens a
 * new device when there is none and one can be had. The paused state is stored apart from the
 * device, so that one opened later starts with it.
 */
#include "engine/sound/SoundCard.h"
#include "engine/Log.h"
#include "engine/sound/Sound.h"
#include <SDL2/SDL.h>
#include <utility>

static SDL_AudioDeviceID device = 0;
static void (*render)(float*, int) = nullptr;
static std::string output;   // name of the output; empty if the system doesn't tell
static double sinceLook = 0; // seconds since Watch last looked for changes
static bool isPaused = false;

static std::string OutputName() {
    char* told = nullptr;
    SDL_AudioSpec spec;
    std::string name = SDL_GetDefaultAudioInfo(&told, &spec, 0) == 0 && told ? told : "";
    SDL_free(told);
    return name;
}

static bool OpenDevice() {
    SDL_AudioSpec wanted{};
    wanted.freq = Sound::RATE;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = 512; // 12 ms, so that the answer to a touch is heard at once
    // A frame is two floats, 8 bytes: 4096 bytes are 512 frames.
    wanted.callback = [](void*, Uint8* samples, int size) { render(reinterpret_cast<float*>(samples), size / 8); };
    device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (device) SDL_PauseAudioDevice(device, isPaused);
    return device != 0;
}

bool SoundCard::Open(void (*how)(float*, int), std::string& error) {
    render = how;
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0 || !OpenDevice()) error = SDL_GetError();
    output = OutputName();
    return device != 0;
}

void SoundCard::Close() {
    if (device) SDL_CloseAudioDevice(std::exchange(device, 0));
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

bool SoundCard::IsOpen() { return device != 0; }

void SoundCard::SetPaused(bool paused) {
    isPaused = paused;
    if (device) SDL_PauseAudioDevice(device, paused);
}

bool SoundCard::Watch(double dt) {
    bool isLost = device && SDL_GetAudioDeviceStatus(device) == SDL_AUDIO_STOPPED;
    sinceLook += dt;
    // A lost device is handled at once, all else about once a second.
    if (sinceLook < 1 && !isLost) return false;
    sinceLook = 0;
    if (isLost) SDL_CloseAudioDevice(std::exchange(device, 0));
    // The lost device must be closed and its id 0 by now, else no new one would be opened.
    bool isNew = !device && SDL_GetNumAudioDevices(0) > 0 && OpenDevice();
    if (isLost && !isNew) LogWarning("the sound card is gone: ", SDL_GetError());
    std::string before = std::exchange(output, OutputName()); // the system may have moved the sound to another output
    return isLost || isNew || output != before;
}
