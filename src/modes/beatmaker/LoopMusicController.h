#pragma once
#include "stage/BPMTick.h"

class AudioSource;
class LoopCharacterSlot;

// The music of the beat-maker. All loops run in step, exact to the sample; muting only turns them down. A singer who joins others
// waits for the start of the next loop.
class LoopMusicController : public BPMTick {
public:
    static constexpr int BEATS = 8; // number of beats in a loop

    double TIME_LOOP = 4.8;              // length of a loop in seconds
    std::vector<Ref<SceneObject>> lamps; // chains of eight lamps; a lamp's first child is the light that goes on and off
    int loopIndex = 0;                   // number of the present loop, from 1 on; 0: the first one hasn't begun
    Event<> onLoop;                      // raised when a loop begins

    std::vector<Ref<LoopCharacterSlot>> slots;

    void Describe(Fields& fields) override;
    void Update() override;
    double GetCurrentTimePlay() const override { return loopTime; }

    void Restart(); // removes all sounds; singers begin again in the next frame, with the first loop
    void AddMusic(LoopCharacterSlot* slot);
    void RemoveMusic(LoopCharacterSlot* slot);
    void SetDefaultMusic(bool isHorror);
    void FadeTo(const Ref<AudioSource>& source, float volume); // as fast as possible without a click

private:
    const AudioSource* FindPlaying() const;        // any sound that plays, since all are in step; none: silence
    void StartWaiting(const AudioSource* playing); // starts waiting singers, in step with `playing`; null: with the first loop
    Routine FadeOut(Ref<AudioSource> source);
    void ShowBeat();
    void LightLamps(int count); // turns on the first `count` lamps of each chain, and all others off

    double time = 0;        // seconds since the start of the singers' sounds, which consist of several loops
    double loopTime = 0;    // seconds since the start of the present loop
    int lastBeatIndex = -1; // beat of the loop that was shown last; -1: none yet
};
