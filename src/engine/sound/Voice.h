#pragma once
#include "engine/sound/AudioClip.h"

// One sound on its way through the mixer. Its place there is used again by others once it has gone.
class Voice {
public:
    struct Settings {
        float volume = 1, pitch = 1;
        bool isLooping = false;
    };

    Voice() = default;
    ~Voice() { Stop(); }
    Voice(Voice&& other) noexcept { *this = std::move(other); }
    Voice& operator=(Voice&& other) noexcept;

    void Play(Asset<AudioClip> clip, double seconds, const Settings& settings); // from there
    void Set(const Settings& settings);
    void Pause(); // goes on with Play, from its position
    void Stop();

    const Asset<AudioClip>& Clip() const { return clip; } // none when it has been stopped
    bool IsRunning() const { return isRunning; }
    double Position() const; // seconds into the clip, to the sample; 0 after its end
    bool HasEnded() const;   // by itself, or there was no place left

private:
    Asset<AudioClip> clip;
    unsigned source = 0; // the mixer's number for it
    bool isRunning = false;
    double pausedAt = 0; // seconds
};
