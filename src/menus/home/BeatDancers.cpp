#include "menus/home/BeatDancers.h"
#include "engine/Document.h"
#include "engine/Time.h"
#include "engine/draw/Animator.h"
#include "engine/sound/AudioSource.h"

COMPONENT(BeatDancers, Component);

void BeatDancers::Describe(Fields& fields) { fields(FIELD(music))(FIELD(beats))(FIELD(dancers)); }

void BeatDancers::Start() { tempo = Document::Read(beats).Root()["tempo"][0][1].Number() / 60; }

void BeatDancers::Update() {
    double now = music->GetTime(), passed = now - heard;
    heard = now;
    if (passed < 0 || Time::dt <= 0) return; // it has begun again: they go on as in the last frame
    for (auto& dancer : dancers) dancer->SetFloat("IdleSpeed", float(tempo * passed) / Time::dt);
}
