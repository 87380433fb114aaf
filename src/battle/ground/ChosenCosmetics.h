#pragma once
#include "songs/delivery/ResourceLoaders.h"
#include "stage/cosmetics/SelectedCosmetics.h"

class GameController;
class IntroData;
class MapData;
struct Colour;

// What the player has chosen for a battle in place of what the battle and its stages have: notes, bars, words, splashes and the
// count-in.
class ChosenCosmetics {
public:
    Routine Load();
    void PutOn(GameController& battle); // over what the stage has brought
    void KeepFrom(MapData& next) const; // another stage of the song brings none of them

private:
    bool Has(CosmeticKind kind) const { return bool(chosen[std::size_t(kind)]); }
    template <class T> T* Chosen(CosmeticKind kind) const; // none: the battle's or the stage's own one stays
    void Paint(GameController& battle, const std::vector<Colour>& lanes);
    void MatchSplash(GameController& battle); // to the receptors from which it bursts
    void CountInOn(MapData& map);

    std::array<LoadedObjectResult, std::size(COSMETIC_KINDS)> chosen;
    Ref<SceneObject> copies; // of templates that have been changed for this player
    Ref<IntroData> countIn;
};
