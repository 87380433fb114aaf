#pragma once
#include "engine/Component.h"

class WeaponSelect;

// A weapon of the older list, named like its model.
class WeaponSelectCell : public Component {
public:
    Ref<WeaponSelect> BGSelect; // the list that it stands in
    Ref<SceneObject> gLock, gSelect, gInUse, weaponModel;
    int coin = 0; // its price; 0: it costs an ad
    bool isLock = false, isSelect = false, isInUse = false;

    void Describe(Fields& fields) override;
    const std::string& GetId() const { return weaponModel->name; }
    void UpdateStatus(bool isLocked, bool isSelected, bool isUsed);
    void OnClick();
};

// The older list of weapons. What the player has unlocked in it, and uses, stays his; the shooting gallery has toys of its own,
// see SelectGunController.
class WeaponSelect : public Component {
public:
    std::vector<std::string> listDefault; // unlocked from the start
    Ref<SceneObject> tParentIcon;         // of the cells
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
    Ref<SceneObject> GetWeapon() const; // in use; may be none

private:
    std::vector<WeaponSelectCell*> Cells() const;
    std::string InUse() const;

    bool isInitialized = false;
};
