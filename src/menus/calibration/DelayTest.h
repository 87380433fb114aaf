#pragma once
#include "engine/Component.h"

class Text;

// The player touches along with what he hears, and the game finds out how late his sound is. Arrows fall onto a line as they
// would in a song with this delay, so that he sees whether it is right. It counts for the sound output that is in use.
class DelayTest : public Component {
public:
    Ref<SceneObject> noteTransform;      // cloned for each note; its place in its parent is measured from the line
    Ref<SceneObject> lineTouchTransform; // where a note stood when it was touched
    Ref<SceneObject> btnTouch;
    Ref<Text> offsetTimeText, offsetTimeTouchText;
    float currentOffset = 0; // milliseconds

    virtual double SongTime() const { return 0; } // seconds

    void InCreaseOffsetTime();
    void DecreaseOffsetTime();
    void OnClickButtonResetOffsetTime(); // as if nothing had been measured yet
    void OnClickButtonDone();            // saves it

    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;
    void Update() override;

protected:
    void SetNotes(std::vector<double> times); // seconds of the song, in order

private:
    void SetOffset(float milliseconds);
    void OnTouched(double time);
    double BattleDelay() const; // of a note behind its place in the song, as it would be in a battle

    std::vector<double> notes, touches; // touches without the delay that all devices have
    std::vector<Ref<SceneObject>> shownNotes;
    bool wasMusicPlaying = false, holdsSong = false; // of the menus, and of their player
};
