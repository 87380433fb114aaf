#include "audio/AudioManager2.h"
#include "core/util/DelayedAction.h"
#include "core/util/SoundEffects.h"
#include "engine/sound/AudioClip.h"

// Components that make content objects play sounds when they are shown or hidden.
namespace {
class PlaySoundOnActivate : public Component {
public:
    std::vector<Asset<AudioClip>> listAudioClip; // a clip over 10 seconds becomes the menus' music
    float timeDelay = 0;                         // seconds before the sounds begin

    void Describe(Fields& fields) override { fields(FIELD(listAudioClip))(FIELD(timeDelay)); }

    void OnEnabled() override {
        if (timeDelay <= 0) return Play();
        StartRoutine(DelayedAction::WaitThenInvoke(timeDelay, [this] { Play(); }));
    }

private:
    void Play() {
        for (auto& clip : listAudioClip)
            if (clip && clip->Length() > 10)
                AudioManager2::Instance()->PlayBGMusic(clip, true);
            else
                SoundEffects::Play(clip);
    }
};

COMPONENT(PlaySoundOnActivate, Component);

class PlaySoundOnDeactivate : public Component {
public:
    std::vector<Asset<AudioClip>> listAudioClip;

    void Describe(Fields& fields) override { fields(FIELD(listAudioClip)); }

    void OnDisabled() override {
        for (auto& clip : listAudioClip) SoundEffects::Play(clip);
    }
};

COMPONENT(PlaySoundOnDeactivate, Component);

class PlayOnActivate : public Component {
public:
    std::string soundFx; // the sound's path below "Audio/" in the content; empty: none

    void Describe(Fields& fields) override { fields(FIELD(soundFx)); }

    void OnEnabled() override {
        if (!soundFx.empty()) SoundEffects::Play(soundFx);
    }
};

COMPONENT(PlayOnActivate, Component);

// Content may have this component for devices whose sound has to be set up first. The present ones need nothing.
class AudioSessionSetter : public Singleton<AudioSessionSetter> {};

COMPONENT(AudioSessionSetter, Component);
} // namespace
