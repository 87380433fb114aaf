#pragma once
#include "core/util/SceneObjectPool.h"
#include "engine/Colour.h"
#include "stage/cosmetics/SelectedCosmetics.h"

class BoxBase;
class MenuClock;
class TapAreaController;
class TextScoreBonusEffect;

// Previews notes, splashes or words: notes arrive on the beat, are hit, splash and get a word, again and again. The selected
// thing is shown with those in use.
class NotePlay : public Component {
public:
    static bool Shows(const SceneObject& thing);                  // true for a note theme, a splash or a word
    static Routine Begin(Ref<SceneObject> thing, std::string id); // hides `thing` and creates the preview beside it
    void SetColours(const std::vector<Colour>& byLane);           // colours chosen by the player; white: as drawn

    void Update() override;

private:
    void Place(const std::array<Ref<SceneObject>, std::size(COSMETIC_KINDS)>& things);
    void Hit(std::size_t number);
    void EndHold(std::size_t number);
    float LengthOf(std::size_t number) const; // beats for which the note is held; 0: short

    std::vector<LoadedObjectResult> others; // keeps the things in use loaded
    Ref<MenuClock> clock;
    Ref<SceneObject> tapArea; // template of the row
    Ref<TapAreaController> row;
    std::vector<Colour> colours;     // one for each lane; white: as drawn
    std::vector<Ref<BoxBase>> notes; // one for each of STEPS
    std::vector<float> before;       // beats until each note was hit, in the last frame
    SceneObjectPool splashes, words;
    Ref<TextScoreBonusEffect> word; // the word on the screen
    bool areWordsSeen = false;      // the preview is about words: notes are hidden until they are below the word
    int combo = 0;
};
