#pragma once
#include "engine/Component.h"

class Text;

// Measures how late the player hears the sound, while they touch along with it. Arrows fall onto a line as in a song with this
// delay, so that the player can check it. Each sound output has its own delay.
class DelayTest : public Component {
public:
    Ref<SceneObject> noteTransform;      // template; a note's y is its distance from the line
    Ref<SceneObject> lineTouchTransform; // marks where the last touched note was
    Ref<SceneObject> btnTouch;           // area in which touches count
    Ref<Text> offsetTimeText;            // shows the delay
    Ref<Text> offsetTimeTouchText;       // shows how late the last touch came
    float currentOffset = 0;             // the delay, in milliseconds

    virtual double SongTime() const { return 0; } // seconds of the song that is heard

    void InCreaseOffsetTime();
    void DecreaseOffsetTime();
    void OnClickButtonResetOffsetTime(); // goes back to the default delay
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
    double BattleDelay() const; // by how many seconds notes reach the line late, here and in a battle

    std::vector<double> notes;                // seconds of the song at which notes are due, in order
    std::vector<double> touches;              // seconds of the song, less the delay that all devices have
    std::vector<Ref<SceneObject>> shownNotes; // one for each of `notes`, or more
    bool wasMenuMusicPlaying = false;         // the menus' music goes on after the test
    bool hasPausedSong = false;               // the song of the music player goes on after the test
};
