#pragma once
#include "stage/cosmetics/CharacterResource.h"

// What there is to choose from for one place on the stage. The first one stands for what the stage brings itself.
struct CharacterResourceCollection {
    std::vector<CharacterResource> characterResources; // their ids can be names of files
    std::string cloudAssetUrl;                         // where to find newer ones, unless the configuration gives an address

    const CharacterResource* Find(const std::string& id) const;
    void Describe(Fields& fields) { fields(FIELD(characterResources))(FIELD(cloudAssetUrl)); }
};

// All singers to choose from. The content server may have a newer version, as "resourceManager" in a bundle.
struct ResourceManager {
    Asset<CharacterResourceCollection> boyfriends, girlfriends, opponents;

    void Describe(Fields& fields) { fields(FIELD(boyfriends))(FIELD(girlfriends))(FIELD(opponents)); }
};
