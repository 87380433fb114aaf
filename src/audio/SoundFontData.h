#pragma once
#include "engine/Fields.h"

class AudioClip;
struct Recording;

// One sample of an instrument, as the SFZ format describes it. Notes are MIDI numbers, 60 is the middle C; places are frames of
// the recording that holds all samples.
struct SFZItem {
    int key = -1;             // the note that it is; -1: pitch_keycenter
    int pitch_keycenter = 0;  // the note at which it sounds as recorded
    int lokey = 0, hikey = 0; // it also stands in for these
    int offset = 0, end = 0;  // its first frame and its last one
    int loop_start = 0;       // a note that outlasts it goes round from here ...
    int loop_end = 0;         // ... to there; below 1: to its end
    Asset<AudioClip> sound;   // cut out of the recording

    int GetCenterKey() const { return key != -1 ? key : pitch_keycenter; }
    int LoopEnd() const { return loop_end < 1 ? end : loop_end; }
    bool HasLoop() const { return LoopEnd() > std::max(loop_start, offset); } // else it is heard once, however long the note
    void Describe(Fields& fields);
};

// The text of a sound font: a JSON list of its samples.
struct SoundFontText {
    std::vector<SFZItem> items;
    static SoundFontText Read(std::string_view text); // what is wrong in it is told, and left out
};

// The voice of a singer, or any instrument: samples of a few notes, from which all others are made.
class SoundFontData {
public:
    // The places in the text count at a rate of their own. Without a recording it has its notes, but no sound.
    SoundFontData(const Asset<Recording>& clip, int sampleRate, const SoundFontText& text);

    std::vector<SFZItem> Items; // by key
    int averageKey = 0;         // of them
    int offsetKey = 0;          // whole octaves by which a song is moved to where the voice is at home

    void SetOctaveOffset(int averageMidi);     // for a song whose notes have this mean
    const SFZItem* FindRegion(int note) const; // none when it has none at all

    // What a sample is sped up by for this note, from half to double: whole octaves further away sound an octave nearer.
    static float PitchOf(int note, int centerKey);
};
