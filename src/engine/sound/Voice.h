#pragma once
#include "engine/sound/AudioClip.h"

// A sound that the mixer is playing. After its end, its source in the mixer is used for other sounds.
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

    void Play(Asset<AudioClip> clip, double seconds, const Settings& settings); // seconds: from there
    void Set(const Settings& settings);
    void Pause(); // Play continues from Position()
    void Stop();

    const Asset<AudioClip>& Clip() const { return clip; } // null after Stop
    bool IsRunning() const { return isRunning; }
    double Position() const; // seconds into the clip, to the sample; 0 after its end
    bool HasEnded() const;   // played to its end, or the mixer had no source left

private:
    Asset<AudioClip> clip;
    unsigned source = 0; // the mixer's id; 0: none
    bool isRunning = false;
    double pausedAt = 0; // seconds
};
