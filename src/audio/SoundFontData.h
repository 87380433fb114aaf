#pragma once
#include "engine/Fields.h"

class AudioClip;
struct Recording;

// A sample of an instrument in the SFZ format. Notes are MIDI numbers: 60 is middle C. Positions are frames of the recording with
// all samples.
struct SFZItem {
    int key = -1;             // the sample's note; -1: pitch_keycenter
    int pitch_keycenter = 0;  // the note at which it sounds as recorded
    int lokey = 0, hikey = 0; // range of notes for which it is used, too
    int offset = 0, end = 0;  // first and last frame in the recording
    int loop_start = 0;       // a note longer than the sample repeats the frames from here ...
    int loop_end = 0;         // ... to here; below 1: to its end
    Asset<AudioClip> sound;   // the sample itself

    int GetCenterKey() const { return key != -1 ? key : pitch_keycenter; }
    int LoopEnd() const { return loop_end < 1 ? end : loop_end; }
    bool HasLoop() const { return LoopEnd() > std::max(loop_start, offset); } // false: it plays once, however long the note is
    void Describe(Fields& fields);
};

// A sound font's description: a JSON list of its samples.
struct SoundFontText {
    std::vector<SFZItem> items;
    static SoundFontText Read(std::string_view text); // mistakes are logged and left out
};

// A singer's voice or an instrument: samples of a few notes, from which all others are made.
class SoundFontData {
public:
    // sampleRate: in which the text counts positions. clip null: there are notes, but no sound.
    SoundFontData(const Asset<Recording>& clip, int sampleRate, const SoundFontText& text);

    std::vector<SFZItem> Items; // sorted by key
    int averageKey = 0;         // mean note of the samples
    int offsetKey = 0;          // whole octaves by which a song's notes are moved into the range of the voice

    void SetOctaveOffset(int averageMidi);     // averageMidi: mean note of the song
    const SFZItem* FindRegion(int note) const; // the best sample for this note; null: there are none

    // Speed of a sample for this note, from 0.5 to 2. Notes farther away sound in the nearest octave.
    static float PitchOf(int note, int centerKey);
};
