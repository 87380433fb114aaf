#include "menus/home/BeatDancers.h"
#include "audio/AudioManager2.h"
#include "engine/Document.h"
#include "engine/Resources.h"
#include "engine/Time.h"
#include "engine/draw/Animator.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioSource.h"
#include <cmath>

COMPONENT(BeatDancers, Component);

// Path of the file with the beats of this music; empty: there is none.
static std::string BeatsOf(const AudioClip& music) {
    std::string name = music.name.substr(0, music.name.find("_Inst"));
    for (const char* folder : {"Audio/", "MusicData/"})
        if (std::string file = Join(folder, name, ".beats.json"); Resources::Exists(file)) return file;
    return {};
}

void BeatDancers::LearnBeats(const Asset<AudioClip>& clip) {
    music = clip;
    std::string file = clip ? BeatsOf(*clip) : "";
    hasBeats = !file.empty();
    if (!hasBeats) return;
    Document beats = Document::Read(file);
    Value changes = beats.Root()["tempo"];
    tempo = TempoMap(int(changes[0][1].Number()));
    for (std::size_t i = 1; i < changes.Size(); i++) tempo.Change(changes[i][0].Number(), int(changes[i][1].Number()));
}

// By how many beats a dancer's animation is behind, such as after a change of moves.
static float Behind(const Animator& dancer, double beats) {
    if (!dancer.controller) return 0;
    const AnimatorController::State& clip = dancer.controller->states[dancer.controller->Find(dancer.State())];
    if (!clip.loops) return 0;
    double rounds = beats / clip.length - dancer.StateTime();
    return float(rounds - std::round(rounds)) * clip.length;
}

void BeatDancers::Update() {
    constexpr float CATCHES_UP = 0.06f; // part of the delay that is made up in each frame
    if (Time::dt <= 0) return;
    const AudioSource& source = *AudioManager2::Instance()->bgmSource;
    if (source.clip != music) LearnBeats(source.clip);
    bool isHeard = hasBeats && source.IsPlaying();      // false: the dancers keep time by themselves
    double passed = Time::dt * tempo.BpmByTime(0) / 60; // beats since the last frame
    if (isHeard) {
        double beat = tempo.BeatAt(source.GetTime());
        passed = beat - heardBeat;
        heardBeat = beat;
    }
    if (passed < 0) return; // the music starts again: go on as in the last frame
    for (auto& dancer : dancers) {
        float step = float(passed) + (isHeard ? CATCHES_UP * Behind(*dancer, heardBeat) : 0);
        dancer->SetFloat("IdleSpeed", std::max(0.f, step) / Time::dt);
    }
}
