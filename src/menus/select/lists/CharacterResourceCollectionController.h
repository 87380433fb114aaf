#pragma once
#include "menus/select/CharacterSelect.h"
#include "stage/cast/Character.h"

// The singers to choose from for one place on the stage. Some are free, every few have a price, the others cost an ad.
class CharacterResourceCollectionController : public CharacterSelect {
public:
    CharacterRole role = CharacterRole::Boyfriend; // the place; selectId is its own

    void Describe(Fields& fields) override;
    void OnChosen(const SelectItem& item) override; // also shows what he can do, on a SkillContainerController below

    static int PriceAt(int index); // in the list; 0: it has none

protected:
    std::vector<SelectItem> LoadItems() override;
    bool IsPreviewed(const SelectItem& item) const override;
    Loading HowToLoad() const override { return &CharacterResource::LoadAs<Character>; }
    void OnPreviewObjectCreated(SceneObject& made, const SelectItem& item) override;
    void OnBought(const SelectItem& item) override;
};
