#pragma once
#include "core/Singleton.h"

class AudioClip;
class AudioSource;
class SoundFontData;

// Plays single notes: with the voice of a singer, or with an instrument that is one sound at many speeds.
class PianoSoundController : public SceneSingleton<PianoSoundController> {
public:
    std::vector<Asset<AudioClip>> customInstruments; // by number
    float minLength = 0.2f;                          // seconds in which a note fades away, and that one without a length is held

    void SetInstOffsets(const std::vector<int>& notes); // at which the four instruments sound as recorded; else the usual ones

    void PlaySoundFont(const SoundFontData& font, int midi, float length); // seconds
    void PlaySound(int midi, float length, int instrument);
    void Hold(); // what sounds waits, and goes on from there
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
