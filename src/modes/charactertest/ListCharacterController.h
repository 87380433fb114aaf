#pragma once
#include "engine/ui/ListOf.h"
#include "modes/charactertest/CharacterConfig.h"

class CharacterDetailUI;
class Image;

// A singer among those who can be tried.
class CharacterItemUI : public CellOf<CharacterData> {
public:
    Ref<Image> icon;
    Ref<SceneObject> iconLock, gSelect;

    void Describe(Fields& fields) override;
    void Show() override;
};

// Who can be tried alone. Some are open from the start, the others after an ad.
class ListCharacterController : public ListOf<CharacterData> {
public:
    Ref<CharacterDetailUI> detail; // what the chosen one sings

    void Describe(Fields& fields) override;
    void LoadListCharacter();
    void OnChosen(const CharacterData& singer) override;

private:
    void UnlockCharacterDefault() const;
    void Try(const CharacterData& singer);
};
