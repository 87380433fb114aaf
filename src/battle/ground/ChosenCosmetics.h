#pragma once
#include "songs/delivery/ResourceLoaders.h"
#include "stage/cosmetics/SelectedCosmetics.h"

class MapData;

// What the player has chosen for a battle in place of what the battle and its stages have: notes, bars, words, splashes and the
// count-in.
class ChosenCosmetics {
public:
    Routine Load();
    void PutOn(MapData& map) const; // of each stage that the song leads through

private:
    template <class T> T* Chosen(CosmeticKind kind) const; // none: the stage's own one stays

    std::array<LoadedObjectResult, std::size(COSMETIC_KINDS)> chosen;
};
