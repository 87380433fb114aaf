#pragma once
#include "songs/delivery/ResourceLoaders.h"
#include "stage/cosmetics/SelectedCosmetics.h"

class GameController;
class IntroData;
class MapData;
struct Colour;

// The notes, bars, words, splashes and count-in that the player has chosen. They replace those of the battle and its stages.
class ChosenCosmetics {
public:
    Routine Load();
    void PutOn(GameController& battle); // called after the battle has taken the stage's looks
    void KeepFrom(MapData& next) const; // removes looks of the song's next stage that would replace chosen ones

private:
    bool Has(CosmeticKind kind) const { return bool(chosen[int(kind)]); }
    template <class T> T* Chosen(CosmeticKind kind) const; // none: the player has chosen nothing of this kind
    void Paint(GameController& battle, const std::vector<Colour>& lanes);
    void MatchSplash(GameController& battle); // colours the splashes like the receptors
    void PlaceCountIn(MapData& map);

    std::array<LoadedObjectResult, std::size(COSMETIC_KINDS)> chosen; // by CosmeticKind
    Ref<SceneObject> copies;                                          // parent of templates that were copied to change them
    Ref<IntroData> countIn;                                           // the chosen count-in on the present stage
};
