/*
 * Starts and fades the singers' loops, and takes the time for lamps, beats and dances from a sound
 * that plays. AddMusic starts no sound itself: Update finds singers without a source and starts
 * them near the end of the present loop, or at once when nothing plays. During the short lead
 * before the first loop loopIndex is 0, and neither beats nor dances are shown.
 */
#include "modes/beatmaker/LoopMusicController.h"
#include "engine/Time.h"
#include "engine/Tween.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioSource.h"
#include "modes/beatmaker/LoopCharacter.h"
#include "modes/beatmaker/LoopCharacterSlot.h"
#include "modes/beatmaker/MusicLoopData.h"
#include <algorithm>
#include <cmath>
#include <utility>

COMPONENT(LoopMusicController, BPMTick);

static constexpr float FADE = 0.04f; // seconds
// New loops start this many seconds before the beat, since the mixer fades them in: this way their first beat is complete.
static constexpr double AHEAD = 0.03;

void LoopMusicController::Describe(Fields& fields) {
    BPMTick::Describe(fields);
    fields(FIELD(lamps));
}

// ---- singers
static bool Plays(const Ref<LoopCharacterSlot>& slot) { return bool(slot->audioSource); }

const AudioSource* LoopMusicController::FindPlaying() const {
    auto found = std::ranges::find_if(slots, Plays);
    return found == slots.end() ? nullptr : (*found)->audioSource.Get();
}

void LoopMusicController::AddMusic(LoopCharacterSlot* slot) {
    // The new slot has no source yet and isn't counted. With two or more singers playing, the
    // newcomer waits for the next loop.
    if (std::ranges::count_if(slots, Plays) == 1) Restart(); // a second singer starts together with the first
    Add(slot->character->object);
}

void LoopMusicController::RemoveMusic(LoopCharacterSlot* slot) {
    // The slot gives up its source at once and counts as silent, while FadeOut holds the sound
    // until it has died down.
    if (slot->audioSource) StartRoutine(FadeOut(std::exchange(slot->audioSource, nullptr)));
}

Routine LoopMusicController::FadeOut(Ref<AudioSource> source) {
    FadeTo(source, 0);
    while (source->volume > 0) co_yield NextFrame();
    source->object->Destroy();
}

void LoopMusicController::FadeTo(const Ref<AudioSource>& source, float volume) {
    // Ends a fade still under way, which would go on pulling the volume towards its old goal.
    KillTweens(source.Get());
    Tween(source, source->volume, volume, FADE);
}

void LoopMusicController::Restart() {
    // The characters stay in their slots, so the next Update finds silence and starts them
    // together.
    for (auto& slot : slots) RemoveMusic(slot.Get());
    loopIndex = 0;
    LightLamps(0);
}

void LoopMusicController::SetDefaultMusic(bool isHorror) {
    TIME_LOOP = isHorror ? 6.8 : 4.8;
    // In the horror theme 60 * 8 / 6.8 is 70.59, cut to 70. ShowBeat counts by TIME_LOOP, so the
    // cut doesn't shift the lamps.
    bpm = int(60 * BEATS / float(TIME_LOOP));
}

void LoopMusicController::StartWaiting(const AudioSource* playing) {
    for (auto& slot : slots) {
        if (!slot->character || slot->audioSource) continue;
        auto* source = (new SceneObject(slot->object->name, object))->Add<AudioSource>();
        source->clip = slot->character->musicLoop->musicLoops;
        source->isLooping = true;
        source->volume = slot->isMute ? 0 : 1;
        if (playing)
            source->PlayWith(*playing);
        else {
            source->SetTime(source->clip->Length() - AHEAD);
            source->Play();
        }
        slot->audioSource = source;
        slot->ShowHeard();
    }
}

// ---- the clock
void LoopMusicController::Update() {
    const AudioSource* playing = FindPlaying();
    if (!playing) {
        StartWaiting(nullptr);
        loopIndex = 0;
        // Must lie below the first time read from the new sound. For a clip of whole loops of 4.8
        // s that is about 4.77 against 4.74 here, so no new loop is counted until the clip wraps
        // to 0.
        loopTime = TIME_LOOP - 2 * AHEAD;
        lastBeatIndex = -1;
        return;
    }
    double timeBefore = time, loopTimeBefore = loopTime;
    time = playing->GetTime();
    loopTime = std::fmod(time, TIME_LOOP);
    bool isNewLoop = loopTime < loopTimeBefore;
    // With frames of 0.016 s, waiting singers start once loopTime passes 4.754 of 4.8. isNewLoop
    // catches a long frame that jumps over this stretch.
    if (isNewLoop || loopTime + Time::dt + AHEAD > TIME_LOOP) StartWaiting(playing);
    if (isNewLoop) {
        loopIndex++;
        onLoop.Raise();
    }
    if (loopIndex == 0) return; // the first loop is about to begin
    // When the whole sound starts over, time falls below timeBefore, and the dance goes on from 0.
    for (auto& slot : slots)
        if (slot->audioSource && !slot->isMute) slot->character->PlayAnimationLoop(time < timeBefore ? 0 : timeBefore, time);
    ShowBeat();
}

void LoopMusicController::ShowBeat() {
    // At 1.5 s of 4.8 this is 2: beatIndex becomes 3, and two lamps are lit.
    int beat = int(loopTime / TIME_LOOP * BEATS);
    if (beat == lastBeatIndex) return;
    lastBeatIndex = beat;
    beatIndex = beat + 1;
    NotifyTick();
    UpdateStepBeatSection();
    LightLamps(beat == 0 ? BEATS : beat); // all lamps at the start of a loop
}

void LoopMusicController::LightLamps(int count) {
    for (auto& chain : lamps)
        for (int i = 0; i < BEATS; i++) chain->Children()[i]->Children()[0]->SetActive(i < count);
}
