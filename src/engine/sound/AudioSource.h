#pragma once
#include "engine/Component.h"
#include "engine/sound/AudioClip.h"

// Plays a clip. Its time moves smoothly from frame to frame, however coarsely the sound card tells its position.
class AudioSource : public Component {
public:
    Asset<AudioClip> clip;
    std::string group;     // whose volume it follows; see Sound::SetGroupVolume
    float volume = 1;
    float pitch = 1;       // tempo and pitch together
    bool isLooping = false, playsOnEnable = false;

    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override; // stops
    void OnDestroyed() override;

    void Play(); // from the start, or from the time set before
    void Pause();
    void Resume();
    void Stop();
    bool IsPlaying() const;
    double GetTime() const; // seconds into the clip
    void SetTime(double seconds);
    void PlayOneShot(Asset<AudioClip> clip, float volume = 1); // on top of what plays

    // What must stay together to the sample: starts, seeks and changes pitch in the same moment.
    static void PlayTogether(const std::vector<Ref<AudioSource>>& sources, double seconds);
    static void SetPitch(const std::vector<Ref<AudioSource>>& sources, float pitch);
    static void StepAll();
};
