/*
 * Reads the list of singers who can be played alone, and picks the tuning of their instruments for
 * a song.
 */
#include "modes/charactertest/CharacterConfig.h"
#include "engine/data/RecordAsset.h"
#include <algorithm>

ASSET(CharacterConfig, ReadRecord<CharacterConfig>);

void CharacterData::Describe(Fields& fields) {
    fields(FIELD(characterID))(FIELD(characterIcon))(FIELD(songIds))(FIELD(voices))(FIELD(commonInstOffsets))(FIELD(instOffsets));
}

// A song's own tuning replaces the common one as a whole, not lane by lane.
const std::vector<int>& CharacterData::GetInstOffsets(const std::string& song) const {
    auto own = std::ranges::find(instOffsets, song, &CharacterSongData::songId);
    return own == instOffsets.end() ? commonInstOffsets : own->instOffsets;
}

const std::vector<CharacterData>& CharacterConfig::All() {
    // Static, since it is returned by reference when the record can't be loaded.
    static const std::vector<CharacterData> NONE;
    static Asset<CharacterConfig> config; // keeps the records in memory, since callers hold references
    config = Resources::Load<CharacterConfig>("CharacterConfig");
    return config ? config->characterData : NONE;
}
