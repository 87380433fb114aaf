#pragma once
#include "core/Singleton.h"

class AudioClip;
class AudioSource;
class SoundFontData;

// Plays single notes: with a singer's voice, or with an instrument that is one sound at different speeds.
class PianoSoundController : public SceneSingleton<PianoSoundController> {
public:
    std::vector<Asset<AudioClip>> customInstruments; // PlaySound chooses one by its index
    float minLength = 0.2f;                          // seconds in which a note fades out, and the length of a note that has none

    // Sets the MIDI notes at which the four instruments sound as recorded. Unless there are four of them, default ones are set.
    void SetInstOffsets(const std::vector<int>& notes);

    void PlaySoundFont(const SoundFontData& font, int midi, float length); // length: seconds before the note fades out
    void PlaySound(int midi, float length, int instrument);
    void Pause();
    void Resume();
    void LetGo(); // lets all notes fade out now
    void StopSound();
    void Update() override;

private:
    struct Note {
        Ref<AudioSource> source;
        float left = 0; // seconds until the note fades out; below 0: it is fading
        float volume = 1;
    };
    void Play(const Asset<AudioClip>& clip, float pitch, float length, float volume = 1, bool isLooping = false);

    std::vector<int> InstOffsets{48, 50, 52, 54}; // see SetInstOffsets
    std::vector<Note> notes;                      // notes that have ended stay here, since their sources are used again
    bool isPaused = false;
};
