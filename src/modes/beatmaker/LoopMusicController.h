#pragma once
#include "stage/BPMTick.h"

class AudioSource;
class LoopCharacterSlot;

// The music of the beat-maker. All loops run in step, exact to the sample; muting only turns them down. A singer who joins others
// waits for the start of the next loop.
class LoopMusicController : public BPMTick {
public:
    static constexpr int BEATS = 8; // in a loop

    double TIME_LOOP = 4.8;              // seconds
    std::vector<Ref<SceneObject>> lamps; // each object has eight children, whose own child is the light
    int loopIndex = 0;                   // loops since the last restart, from 1 on
    Event<> onLoop;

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
    const AudioSource* FindPlaying() const; // any source, since all are at the same time of their loops
    void Begin(const AudioSource* playing); // starts all waiting singers, in step with `playing`; none: from the first loop on
    Routine Leave(Ref<AudioSource> source);
    void ShowBeat();
    void Light(int count); // turns on so many lamps of each chain

    double time = 0;     // seconds since the start of the loops' sound
    double loopTime = 0; // seconds since the start of the present loop
    int lastBeatIndex = -1;
};
