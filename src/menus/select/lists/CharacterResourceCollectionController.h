#pragma once
#include "menus/select/CharacterSelect.h"
#include "stage/cast/Character.h"

// The singers to choose from for one place on the stage. Some are free, some cost coins, the others cost an ad.
class CharacterResourceCollectionController : public CharacterSelect {
public:
    CharacterRole role = CharacterRole::Boyfriend; // the place on the stage for which singers are chosen

    void Describe(Fields& fields) override;
    void OnChosen(const SelectItem& item) override; // also shows the singer's skills on a SkillContainerController below

    static int PriceAt(int index); // coins for the singer with this index in the list; 0: not for coins

protected:
    std::vector<SelectItem> LoadItems() override;
    bool IsPreviewed(const SelectItem& item) const override;
    Loader HowToLoad() const override { return &CharacterResource::LoadAs<Character>; }
    void OnPreviewObjectCreated(SceneObject& made, const SelectItem& item) override;
    void OnBought(const SelectItem& item) override;
};
