#pragma once
#include "engine/Component.h"
#include "songs/Song.h"

class Image;

// Lets the player choose a side: the song's own singer, or the opponent, who is unlocked once for each song. The choice is
// hidden if the opponent doesn't sing.
class SwapCharacterSelect : public Component {
public:
    Ref<Image> char1Image, char2Image;
    Ref<SceneObject> gSelect1, gSelect2;
    Ref<SceneObject> gLockChar2;
    SongRef currentSong;
    bool isSwapCharacter = false;

    void Init(const SongRef& song);
    void SelectChar1() { Select(false); }
    void SelectChar2(); // unlocks the opponent for an ad if necessary
    void SwapCharacter();

    void Describe(Fields& fields) override;

private:
    void Select(bool isSwapped);
};
