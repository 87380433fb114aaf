#pragma once
#include "menus/select/CharacterSelect.h"
#include "stage/cosmetics/SelectedCosmetics.h"

// What there is of one kind of cosmetics. Every second thing has a price, the others cost an ad.
class CosmeticListController : public CharacterSelect {
public:
    CosmeticKind kind = CosmeticKind::HealthBar;
    int coins = 0; // the price; 0: all cost an ad

    void Describe(Fields& fields) override;

protected:
    std::vector<SelectItem> LoadItems() override;
    Loading HowToLoad() const override;
};
