#pragma once
#include "stage/cosmetics/CharacterResource.h"

// What there is to choose from for one place on the stage. The first one stands for what the stage brings itself.
struct CharacterResourceCollection {
    std::vector<CharacterResource> characterResources; // with ids that can be the name of a file
    std::string cloudAssetUrl;                         // of newer looks, where the configuration names no address

    const CharacterResource* Find(const std::string& id) const;
    void Describe(Fields& fields) { fields(FIELD(characterResources))(FIELD(cloudAssetUrl)); }
};

// All singers to choose from. The content server may have newer ones than the game, as "resourceManager" in a bundle; they are
// taken over whole or not at all.
struct ResourceManager {
    Asset<CharacterResourceCollection> boyfriends, girlfriends, opponents;

    void Describe(Fields& fields) { fields(FIELD(boyfriends))(FIELD(girlfriends))(FIELD(opponents)); }
};
