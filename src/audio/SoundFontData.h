#pragma once
#include "engine/Fields.h"

class AudioClip;
struct Recording;

// A sample of an instrument in the SFZ format. Notes are MIDI numbers: 60 is middle C. Positions are frames of the recording with
// all samples.
struct SFZItem {
    int key = -1;             // the sample's note; -1: pitch_keycenter says it
    int pitch_keycenter = 0;  // the note at which the sample sounds as recorded, if `key` is -1
    int lokey = 0, hikey = 0; // lowest and highest note that the sample can play, too
    int offset = 0, end = 0;  // first frame of the sample in the recording, and the one behind the last
    int loop_start = 0;       // first frame of the part that long notes repeat
    int loop_end = 0;         // end of the part that long notes repeat; below 1: the sample's end
    Asset<AudioClip> sound;   // the frames of the sample; null: no sound

    int GetCenterKey() const { return key != -1 ? key : pitch_keycenter; }
    int LoopEnd() const { return loop_end < 1 ? end : loop_end; }
    bool HasLoop() const { return LoopEnd() > std::max(loop_start, offset); } // false: the sample plays once, even for long notes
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
    // sampleRate: frames a second by which the text counts positions. clip null: the font has notes, but no sound.
    SoundFontData(const Asset<Recording>& clip, int sampleRate, const SoundFontText& text);

    std::vector<SFZItem> Items; // the samples, sorted by key
    int averageKey = 0;         // mean note of the samples
    int offsetKey = 0;          // notes by which a song is moved into the range of the voice, in whole octaves

    void SetOctaveOffset(int averageMidi);     // averageMidi: mean note of the song
    const SFZItem* FindRegion(int note) const; // the best sample for this note; null: there are none

    // Speed of a sample for this note, from 0.5 to 2. Notes farther away sound in the nearest octave.
    static float PitchOf(int note, int centerKey);
};
