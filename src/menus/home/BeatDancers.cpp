#include "menus/home/BeatDancers.h"
#include "audio/AudioManager2.h"
#include "engine/Document.h"
#include "engine/Time.h"
#include "engine/draw/Animator.h"
#include "engine/sound/AudioSource.h"
#include <cmath>

COMPONENT(BeatDancers, Component);

void BeatDancers::Describe(Fields& fields) { fields(FIELD(music))(FIELD(beats))(FIELD(dancers)); }

void BeatDancers::Wake() { tempo = Document::Read(beats).Root()["tempo"][0][1].Number() / 60; }
// What a dancer's clip is behind the music, in beats; a leap between its steps has thrown it off.
static float Behind(const Animator& dancer, double beats) {
    if (!dancer.controller) return 0;
    const AnimatorController::State& clip = dancer.controller->states[std::size_t(dancer.controller->Find(dancer.State()))];
    if (!clip.loops) return 0;
    double rounds = beats / clip.length - dancer.StateTime();
    return float(rounds - std::round(rounds)) * clip.length;
}
void BeatDancers::Update() {
    constexpr float CATCHES_UP = 0.06f; // of what it is behind, a frame
    if (Time::dt <= 0) return;
    const AudioSource& source = *AudioManager2::Instance()->bgmSource;
    bool isHeard = source.clip == music && source.IsPlaying(); // else they keep time by themselves
    double passed = isHeard ? source.GetTime() - std::exchange(heard, source.GetTime()) : Time::dt;
    if (passed < 0) return; // the music has begun again: they go on as in the last frame
    for (auto& dancer : dancers) {
        float step = float(tempo * passed) + (isHeard ? CATCHES_UP * Behind(*dancer, tempo * heard) : 0);
        dancer->SetFloat("IdleSpeed", std::max(0.f, step) / Time::dt);
    }
}
