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
    void KeepFrom(MapData& next) const; // so that the song's next stage doesn't replace the chosen looks

private:
    bool Has(CosmeticKind kind) const { return bool(chosen[int(kind)]); }
    template <class T> T* Chosen(CosmeticKind kind) const; // none: nothing was chosen
    void Paint(GameController& battle, const std::vector<Colour>& lanes);
    void MatchSplash(GameController& battle); // colours the splashes like the receptors
    void CountInOn(MapData& map);

    std::array<LoadedObjectResult, std::size(COSMETIC_KINDS)> chosen;
    Ref<SceneObject> copies; // holds templates that were copied to change them
    Ref<IntroData> countIn;
};
