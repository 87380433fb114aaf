#include "menus/home/BeatDancers.h"
#include "audio/AudioManager2.h"
#include "engine/Document.h"
#include "engine/Time.h"
#include "engine/draw/Animator.h"
#include "engine/sound/AudioSource.h"

COMPONENT(BeatDancers, Component);

void BeatDancers::Describe(Fields& fields) { fields(FIELD(music))(FIELD(beats))(FIELD(dancers)); }

void BeatDancers::Wake() { tempo = Document::Read(beats).Root()["tempo"][0][1].Number() / 60; }
void BeatDancers::Update() {
    if (Time::dt <= 0) return;
    double passed = Time::dt; // without the music, as when the player listens to a song, they keep time by themselves
    const AudioSource& source = *AudioManager2::Instance()->bgmSource;
    if (source.clip == music && source.IsPlaying()) passed = source.GetTime() - std::exchange(heard, source.GetTime());
    if (passed < 0) return; // it has begun again: they go on as in the last frame
    for (auto& dancer : dancers) dancer->SetFloat("IdleSpeed", float(tempo * passed) / Time::dt);
}
