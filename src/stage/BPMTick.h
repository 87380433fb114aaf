#pragma once
#include "engine/Component.h"
#include "stage/IBeatTickReceiver.h"

// Tells everything that moves with the music when a beat comes.
class BPMTick : public Component {
public:
    int bpm = 0;
    int beatIndex = 0;                                        // number of the next beat to announce
    int currentStep = 0, currentBeat = 0, currentSection = 0; // a beat has 4 steps, a section 4 beats

    inline static int announced = 0; // number of the latest beat that any clock has announced; receivers read this in Tick()

    void Describe(Fields& fields) override;
    void Update() override;

    void Add(SceneObject* receiver); // does nothing if the object has no IBeatTickReceiver
    void Remove(SceneObject* receiver);
    float timePerBeat() const { return 60.f / std::max(1, bpm); } // seconds
    float stepCrochet() const { return timePerBeat() / 4; }       // length of a step in seconds

    virtual int GetStepAtTime(double time) const { return int(time * bpm / 15); }
    virtual double GetCurrentTimePlay() const { return elapsedTime; }

protected:
    void NotifyTick();
    void UpdateStepBeatSection();

private:
    std::vector<Ref<SceneObject>> listTick;
    double elapsedTime = 0;
};
