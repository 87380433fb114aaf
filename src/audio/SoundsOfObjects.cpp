#include "audio/AudioManager2.h"
#include "core/util/DelayedAction.h"
#include "core/util/SoundEffects.h"
#include "engine/sound/AudioClip.h"

// Sounds that objects of the content make by being shown and hidden.
namespace {
class PlaySoundOnActivate : public Component {
public:
    std::vector<Asset<AudioClip>> listAudioClip; // a long one is music, and plays on in the menus
    float timeDelay = 0;                         // seconds

    void Describe(Fields& fields) override { fields(FIELD(listAudioClip))(FIELD(timeDelay)); }
    void OnEnabled() override {
        if (timeDelay <= 0) return Play();
        Run(DelayedAction::WaitThenInvoke(timeDelay, [this] { Play(); }));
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
    std::string soundFx; // of the content's "Audio/"

    void Describe(Fields& fields) override { fields(FIELD(soundFx)); }
    void OnEnabled() override {
        if (!soundFx.empty()) SoundEffects::Play(soundFx);
    }
};
COMPONENT(PlayOnActivate, Component);

// Stands in scenes for devices whose sound must be set up before it is heard. None of those so far needs it.
class AudioSessionSetter : public Singleton<AudioSessionSetter> {};
COMPONENT(AudioSessionSetter, Component);
} // namespace
