#pragma once
#include "stage/BPMTick.h"

class AudioSource;
class LoopCharacterSlot;

// The music of the beat-maker. Each singer's loops go round by themselves, in step with all others to the sample, and he is only
// turned up and down. Who joins several others waits for the start of the next loop.
class LoopMusicController : public BPMTick {
public:
    static constexpr int BEATS = 8; // of a loop

    double TIME_LOOP = 4.8;              // seconds of a loop
    std::vector<Ref<SceneObject>> lamps; // chains of eight, each with its light as a child
    int loopIndex = 0;                   // since the last restart, from 1 on
    Event<> onLoop;

    std::vector<Ref<LoopCharacterSlot>> slots;

    void Describe(Fields& fields) override;
    void Update() override;
    double GetCurrentTimePlay() const override { return loopTime; }

    void Restart(); // with the next frame, from the first loop on
    void AddMusic(LoopCharacterSlot* slot);
    void RemoveMusic(LoopCharacterSlot* slot);
    void SetDefaultMusic(bool isHorror);
    void FadeTo(const Ref<AudioSource>& source, float volume); // as fast as it can be without a click

private:
    const AudioSource* FindPlaying() const; // any of them: they all stand at the same place
    void Begin(const AudioSource* playing); // everybody who waits; with none, from the start
    Routine Leave(Ref<AudioSource> source);
    void ShowBeat();
    void Light(int count); // so many lamps

    double time = 0;     // seconds into the loops
    double loopTime = 0; // into the present one
    int lastBeatIndex = -1;
};
