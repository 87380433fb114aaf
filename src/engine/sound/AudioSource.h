#pragma once
#include "engine/Component.h"
#include "engine/sound/SoundClock.h"
#include "engine/sound/Voice.h"

// Plays a clip while it is active. Whatever is started, paused, sought or changed in one frame, on however many sources, is heard
// in the same moment with the next frame, so that the tracks of a song stay together to the sample.
class AudioSource : public Component {
public:
    Asset<AudioClip> clip; // another one stops it
    std::string group;     // whose volume it follows; see Sound::SetGroupVolume
    float volume = 1;      // 0 to 1
    float pitch = 1;       // tempo and pitch together, in steps of 1/4096
    bool isLooping = false, playsOnEnable = false;

    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override; // stops

    void Play(); // from where it was paused or its time was set, else from the start
    // The same, but it is heard only after so many seconds of its time, which runs up to that place meanwhile: from below 0 at
    // the start.
    void PlayIn(double seconds);
    void PlayWith(const AudioSource& other); // from where that one stands when it is heard, to the sample
    void Pause();
    void Resume(); // only after a pause
    void Stop();
    bool IsPlaying() const; // its clip, or a one-shot
    // On top of what plays, at once, and to its end even when the source goes.
    void PlayOneShot(Asset<AudioClip> clip, float volume = 1);

    // Seconds into the clip, its length after the end. Moves smoothly, however coarsely the sound card counts.
    double GetTime() const { return clock.time - lead; }
    void SetTime(double seconds); // for tracks that belong together the same time on each

    static void ApplyAll(); // hands over to the mixer what has been asked for since the last frame
    static void StepAll();

private:
    Voice::Settings Settings() const;
    void Apply();
    void Follow();
    void End(double time);

    enum { STOPPED, PLAYING, PAUSED } state = STOPPED; // as asked for; the voice follows with the next frame
    bool mustJump = false;                             // the voice, to the clock's time
    bool isFresh = false;                              // it has begun or jumped in this frame
    Voice voice;
    SoundClock clock;
    double lead = 0;                // seconds of its time until it is heard
    Ref<const AudioSource> partner; // whose place it takes over when it begins
};
