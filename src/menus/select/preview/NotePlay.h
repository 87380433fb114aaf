#pragma once
#include "core/util/SceneObjectPool.h"
#include "engine/Colour.h"
#include "stage/cosmetics/SelectedCosmetics.h"

class BoxBase;
class MenuClock;
class TapAreaController;
class TextScoreBonusEffect;

// A few notes as they are seen in a song, over and over: they arrive on the beat, each one is hit, splashes and gets its word.
// The one thing that the player looks at is shown among those that are in use.
class NotePlay : public Component {
public:
    static bool Shows(const SceneObject& thing);                  // a theme of the notes, a splash or a word
    static Routine Begin(Ref<SceneObject> thing, std::string id); // beside it
    void SetColours(const std::vector<Colour>& byLane);           // the player's own

    void Update() override;

private:
    void Place(const std::array<Ref<SceneObject>, std::size(COSMETIC_KINDS)>& things);
    void Hit(std::size_t number);
    void EndHold(std::size_t number);
    float LengthOf(std::size_t number) const; // beats that it is held

    std::vector<LoadedObjectResult> others; // things beside the one that is looked at
    Ref<MenuClock> clock;
    Ref<SceneObject> tapArea; // that the row is made of
    Ref<TapAreaController> row;
    std::vector<Colour> colours;     // by lane; white: as drawn
    std::vector<Ref<BoxBase>> notes; // one for each step of the melody
    std::vector<float> before;       // beats until each was hit, in the last frame
    SceneObjectPool splashes, words;
    Ref<TextScoreBonusEffect> word; // that is seen
    bool areWordsSeen = false;      // the thing that counts: notes stay below them
    int combo = 0;
};
