#pragma once
#include "engine/ui/ListOf.h"
#include "modes/charactertest/CharacterConfig.h"

class CharacterDetailUI;
class Image;

// A singer in the list of those who can be played alone.
class CharacterItemUI : public CellOf<CharacterData> {
public:
    Ref<Image> icon;
    Ref<SceneObject> iconLock, gSelect;

    void Describe(Fields& fields) override;
    void Show() override;
};

// The list of singers who can be played alone. Some are open from the start, the others cost an ad.
class ListCharacterController : public ListOf<CharacterData> {
public:
    Ref<CharacterDetailUI> detail; // shows the chosen singer's songs

    void Describe(Fields& fields) override;
    void LoadListCharacter();
    void OnChosen(const CharacterData& singer) override;

private:
    void UnlockCharacterDefault() const;
    void Try(const CharacterData& singer);
};
