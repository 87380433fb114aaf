#pragma once
#include "engine/Component.h"
#include "engine/sound/SoundClock.h"
#include "engine/sound/Voice.h"

// Plays a clip while it is active. All changes of a frame, on any number of sources, are heard at the same moment, with the next
// frame: a song's tracks stay together to the sample.
class AudioSource : public Component {
public:
    Asset<AudioClip> clip; // changing it stops the source
    std::string group;     // volume group; see Sound::SetGroupVolume
    float volume = 1;      // 0 to 1
    float pitch = 1;       // changes tempo and pitch together; rounded to 1/4096
    bool isLooping = false, playsOnEnable = false;

    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override; // stops the source

    void Play(); // continues where it was paused or where SetTime put it; else plays from the start
    // Does the same as Play, but the clip is heard only after this time. GetTime already runs meanwhile, up to the place where
    // the clip starts: from -2 to 0 if the clip is heard from its beginning in 2 seconds.
    void PlayIn(double seconds);
    void PlayWith(const AudioSource& other); // starts at the place where the other source is at that moment, to the sample
    void Pause();
    void Resume(); // does nothing unless the source is paused
    void Stop();
    bool IsPlaying() const; // true while its clip or any of its one-shots plays
    // Plays a sound in addition to the clip, to its end, even if the source is destroyed.
    void PlayOneShot(Asset<AudioClip> clip, float volume = 1);

    // Seconds into the clip; the clip's length after the end. The time moves smoothly, however coarsely the sound card counts.
    double GetTime() const { return clock.time - lead; }
    void SetTime(double seconds); // use the same time for all tracks of a song

    static void ApplyAll(); // hands all changes since the last frame to the mixer
    static void StepAll();  // reads from the mixer how far all sources have played

private:
    Voice::Settings Settings() const;
    void Apply();
    void Follow();
    void End(double time);

    enum { STOPPED, PLAYING, PAUSED } state = STOPPED; // what was asked for; the voice follows with the next frame
    bool mustJump = false;                             // the voice has to go to the clock's time
    bool isFresh = false;                              // the voice has started or jumped in this frame
    Voice voice;
    SoundClock clock;
    double lead = 0;                // seconds until the clip is heard, after PlayIn
    Ref<const AudioSource> partner; // the source whose time this one takes over when it starts
};
