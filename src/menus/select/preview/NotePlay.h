#pragma once
#include "core/util/SceneObjectPool.h"
#include "engine/Colour.h"
#include "stage/cosmetics/SelectedCosmetics.h"

class BoxBase;
class MenuClock;
class TapAreaController;
class TextScoreBonusEffect;

// Previews a theme of notes, a splash or a word: notes arrive on the beat, are hit, splash and get a word, again and again. What
// isn't previewed looks as the player has chosen it for battles.
class NotePlay : public Component {
public:
    static bool Shows(const SceneObject& thing);                  // true for a note theme, a splash or a word
    static Routine Begin(Ref<SceneObject> thing, std::string id); // hides `thing`, with this id, and makes the preview beside it
    void SetColours(const std::vector<Colour>& byLane);           // colours chosen by the player; white: as drawn

    void Update() override;

private:
    using Looks = std::array<Ref<SceneObject>, std::size(COSMETIC_KINDS)>; // a template for each CosmeticKind; null: not needed
    void MakeParts(const Looks& looks);
    void Hit(std::size_t number);
    void EndHold(std::size_t number);
    float LengthOf(std::size_t number) const; // beats for which the note with this number is held; 0: a short note

    std::vector<LoadedObjectResult> looksInUse; // held, so that the templates stay loaded
    Ref<MenuClock> clock;
    Ref<SceneObject> tapArea; // template of `row`
    Ref<TapAreaController> row;
    std::vector<Colour> colours;     // one for each lane; white: as drawn
    std::vector<Ref<BoxBase>> notes; // the notes of a round, which arrives again and again
    std::vector<float> beatsLeft;    // for each note, beats from the last frame to the hit; below 0: the note was held
    SceneObjectPool splashes, words;
    Ref<TextScoreBonusEffect> word; // the word on the screen
    bool areWordsSeen = false;      // the preview is about words: notes are hidden until they are below the word
    int combo = 0;
};
