#pragma once
#include "engine/Component.h"

class Text;

// Measures how late the player hears the sound, while they touch along with it. Arrows fall onto a line as in a song with this
// delay, so that the player can check it. Each sound output has its own delay.
class DelayTest : public Component {
public:
    Ref<SceneObject> noteTransform;      // template; a note's y is its distance from the line
    Ref<SceneObject> lineTouchTransform; // marks where the last touched note was
    Ref<SceneObject> btnTouch;
    Ref<Text> offsetTimeText, offsetTimeTouchText;
    float currentOffset = 0; // milliseconds

    virtual double SongTime() const { return 0; } // seconds

    void InCreaseOffsetTime();
    void DecreaseOffsetTime();
    void OnClickButtonResetOffsetTime(); // back to the default
    void OnClickButtonDone();            // saves the delay

    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;
    void Update() override;

protected:
    void SetNotes(std::vector<double> times); // seconds of the song, in order

private:
    void SetOffset(float milliseconds);
    void OnTouched(double time);
    double BattleDelay() const; // seconds by which notes come late to the line, as in a battle

    std::vector<double> notes, touches; // times in the song; `touches` without the delay that all devices have
    std::vector<Ref<SceneObject>> shownNotes;
    bool wasMusicPlaying = false, holdsSong = false; // what the test interrupts: menu music, a song of the music player
};
