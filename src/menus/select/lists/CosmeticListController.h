#pragma once
#include "menus/select/CharacterSelect.h"
#include "stage/cosmetics/SelectedCosmetics.h"

// The cosmetics of one kind. Every second one costs coins, the others cost an ad.
class CosmeticListController : public CharacterSelect {
public:
    CosmeticKind kind = CosmeticKind::HealthBar;
    int coins = 0; // price of every second cosmetic; 0: all cost an ad

    void Describe(Fields& fields) override;

protected:
    std::vector<SelectItem> LoadItems() override;
    Loader HowToLoad() const override;
};
