#pragma once
#include "engine/Component.h"

class WeaponSelect;

// A weapon in the list of WeaponSelect. The weapon's ID is the name of its model.
class WeaponSelectCell : public Component {
public:
    Ref<WeaponSelect> BGSelect; // the list to which the cell belongs
    Ref<SceneObject> gLock, gSelect, gInUse, weaponModel;
    int coin = 0; // price in coins; 0: costs an ad
    bool isLock = false, isSelect = false, isInUse = false;

    void Describe(Fields& fields) override;
    const std::string& GetId() const { return weaponModel->name; }
    void UpdateStatus(bool isLocked, bool isSelected, bool isUsed);
    void OnClick();
};

// A list of weapons to unlock and use. The shooting mode has no part in it: its toys are chosen in SelectGunController.
class WeaponSelect : public Component {
public:
    std::vector<std::string> listDefault; // IDs of weapons that are unlocked from the start
    Ref<SceneObject> tParentIcon;         // parent of the cells
    Ref<SceneObject> gButtonUse, gButtonUnlockAds, gButtonUnlockCoin;
    Ref<WeaponSelectCell> selectedCell;

    void Describe(Fields& fields) override;
    void Open();
    void Close();
    void UpdateState();
    void OnCellClick(WeaponSelectCell& cell);
    void OnWeaponUse(WeaponSelectCell& cell);
    void OnPreviewUse();
    void OnPreviewUnlockWithAds();
    Ref<SceneObject> GetWeapon() const; // the weapon in use; may be none

private:
    std::vector<WeaponSelectCell*> Cells() const;
    std::string InUse() const;

    bool isInitialized = false;
};
