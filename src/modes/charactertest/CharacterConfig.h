#pragma once
#include "engine/Fields.h"

class AudioClip;
struct Sprite;

// Tuning of a singer's four instruments for one song.
struct CharacterSongData {
    std::string songId;
    std::vector<int> instOffsets;

    void Describe(Fields& fields) { fields(FIELD(songId))(FIELD(instOffsets)); }
};

// A singer who can be played alone.
struct CharacterData {
    std::string characterID; // the singer's template is "cast/ID"
    Asset<Sprite> characterIcon;
    std::vector<std::string> songIds; // the singer's songs in their order; empty: all songs

    // For singers without recorded voices: an instrument for each lane, and the notes at which these sound as recorded.
    std::vector<Asset<AudioClip>> voices;
    std::vector<int> commonInstOffsets;
    std::vector<CharacterSongData> instOffsets; // for songs that need another tuning

    const std::vector<int>& GetInstOffsets(const std::string& song) const;
    void Describe(Fields& fields);
};

struct CharacterConfig {
    std::vector<CharacterData> characterData;

    static const std::vector<CharacterData>& All();
    void Describe(Fields& fields) { fields(FIELD(characterData)); }
};
