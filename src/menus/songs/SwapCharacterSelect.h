#pragma once
#include "engine/Component.h"
#include "songs/Song.h"

class Image;

// The picker of the side: the player sings for the song's own character, or swaps and sings for the opponent, which is unlocked
// once for each song. It is there where the opponent has something to sing.
class SwapCharacterSelect : public Component {
public:
    Ref<Image> char1Image, char2Image;
    Ref<SceneObject> gSelect1, gSelect2; // mark the chosen one
    Ref<SceneObject> gLockChar2;
    SongRef currentSong;
    bool isSwapCharacter = false;

    void Init(const SongRef& song);
    void SelectChar1() { Select(false); }
    void SelectChar2(); // asks for an ad if need be
    void SwapCharacter();

    void Describe(Fields& fields) override;

private:
    void Select(bool isSwapped);
};
