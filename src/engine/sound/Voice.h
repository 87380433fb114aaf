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

    void Play(Asset<AudioClip> clip, double from, const Settings& settings); // from: seconds into the clip
    void Set(const Settings& settings);
    void Pause(); // keeps Position(), from which Play can go on
    void Stop();

    const Asset<AudioClip>& Clip() const { return clip; } // null after Stop
    bool IsRunning() const { return isRunning; }
    double Position() const; // seconds into the clip, exact to the sample; 0 after the clip's end
    bool HasEnded() const;   // the clip was played to its end, or the mixer had no source left for it

private:
    Asset<AudioClip> clip;
    unsigned source = 0; // the mixer's id of the source that plays the clip; 0: none
    bool isRunning = false;
    double pausedAt = 0; // seconds into the clip
};
