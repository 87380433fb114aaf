#pragma once
#include "engine/Fields.h"

class AudioClip;
struct Sprite;

// How the four instruments of a singer are tuned for one song.
struct CharacterSongData {
    std::string songId;
    std::vector<int> instOffsets;

    void Describe(Fields& fields) { fields(FIELD(songId))(FIELD(instOffsets)); }
};

// A singer who can be tried alone.
struct CharacterData {
    std::string characterID; // of the template "cast/ID"
    Asset<Sprite> characterIcon;
    std::vector<std::string> songIds; // that he sings, in this order; none: all

    // For one without samples of his voice: an instrument for each lane, and the notes at which they sound as recorded.
    std::vector<Asset<AudioClip>> voices;
    std::vector<int> commonInstOffsets;
    std::vector<CharacterSongData> instOffsets; // for songs that need others

    const std::vector<int>& GetInstOffsets(const std::string& song) const;
    void Describe(Fields& fields);
};

struct CharacterConfig {
    std::vector<CharacterData> characterData;

    static const std::vector<CharacterData>& All();
    void Describe(Fields& fields) { fields(FIELD(characterData)); }
};
