#pragma once
#include "core/Singleton.h"

class AudioClip;
class AudioSource;
class SoundFontData;

// Plays single notes: with the voice of a singer, with an instrument that is one sound at many speeds, or on a piano.
class PianoSoundController : public SceneSingleton<PianoSoundController> {
public:
    static constexpr int START_INDEX_NOTE = 21, END_INDEX_NOTE = 108; // the keys of a piano, as MIDI numbers

    Asset<AudioClip> Instrument1;                    // for what lies outside of these
    std::vector<Asset<AudioClip>> listPianoNotes;    // one for each key
    std::vector<Asset<AudioClip>> customInstruments; // by number
    float minLength = 0.2f;                          // seconds in which a note fades away, and that one without a length is held

    void SetInstOffsets(const std::vector<int>& notes); // at which the four instruments sound as recorded; else the usual ones

    void PlaySoundFont(const SoundFontData& font, int midi, float length); // seconds
    void PlaySound(int midi, float length, int instrument);
    void playSound(int midi, float length, float volume); // on the piano
    void Hold();                                          // what sounds waits, and goes on from there
    void GoOn();
    void LetGo(); // what sounds fades away, however long it was to last
    void StopSound();
    void Update() override;

private:
    struct Note {
        Ref<AudioSource> source;
        float left = 0, volume = 1; // seconds until it fades
    };
    void Play(const Asset<AudioClip>& clip, float pitch, float length, float volume = 1, bool isLooping = false);

    std::vector<int> InstOffsets{48, 50, 52, 54};
    std::vector<Note> notes; // also those that have ended, to be used again
    bool isHeld = false;
};
