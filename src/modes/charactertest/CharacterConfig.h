#pragma once
#include "engine/Fields.h"

class AudioClip;
struct Sprite;

// Tuning of a singer's four instruments for one song.
struct CharacterSongData {
    std::string songId;
    std::vector<int> instOffsets; // by lane: the MIDI note at which the instrument sounds as recorded

    void Describe(Fields& fields) { fields(FIELD(songId))(FIELD(instOffsets)); }
};

// A singer who can be played alone.
struct CharacterData {
    std::string characterID; // the singer's template is "cast/ID"
    Asset<Sprite> characterIcon;
    std::vector<std::string> songIds; // the singer's songs in their order; empty: all songs

    std::vector<Asset<AudioClip>> voices;       // by lane: instruments of a singer who has no voice
    std::vector<int> commonInstOffsets;         // by lane: the MIDI note at which the instrument sounds as recorded
    std::vector<CharacterSongData> instOffsets; // tuning for songs to which commonInstOffsets doesn't fit

    const std::vector<int>& GetInstOffsets(const std::string& song) const;
    void Describe(Fields& fields);
};

// The singers who can be played alone, in the order of their list.
struct CharacterConfig {
    std::vector<CharacterData> characterData;

    static const std::vector<CharacterData>& All();
    void Describe(Fields& fields) { fields(FIELD(characterData)); }
};
