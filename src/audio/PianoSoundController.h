#pragma once
#include "core/Singleton.h"

class AudioClip;
class AudioSource;
class SoundFontData;

// Plays single notes: with a singer's voice, or with an instrument that is one sound at different speeds.
class PianoSoundController : public SceneSingleton<PianoSoundController> {
public:
    std::vector<Asset<AudioClip>> customInstruments; // PlaySound chooses one by its index
    // Seconds in which a note fades out; also the length of notes that have none.
    float minLength = 0.2f;

    // The notes at which the four instruments sound as recorded; else the default ones.
    void SetInstOffsets(const std::vector<int>& notes);

    void PlaySoundFont(const SoundFontData& font, int midi, float length); // length: seconds
    void PlaySound(int midi, float length, int instrument);
    void Hold(); // pauses all notes until GoOn
    void GoOn();
    void LetGo(); // lets all notes fade out now
    void StopSound();
    void Update() override;

private:
    struct Note {
        Ref<AudioSource> source;
        float left = 0, volume = 1; // left: seconds until the note fades out
    };
    void Play(const Asset<AudioClip>& clip, float pitch, float length, float volume = 1, bool isLooping = false);

    std::vector<int> InstOffsets{48, 50, 52, 54};
    std::vector<Note> notes; // includes notes that have ended, whose sources are used again
    bool isHeld = false;
};
