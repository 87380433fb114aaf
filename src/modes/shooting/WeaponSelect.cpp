/*
 * Lets a player pick a weapon from a list of cells, unlock it and put it in use. Clicks change the
 * selected cell or the stored values, and UpdateState then derives the looks of the active cells
 * and the buttons from both. Unlocks and the weapon in use are stored by weapon ID; the flags in
 * the cells are copies that UpdateState refreshes.
 */
#include "modes/shooting/WeaponSelect.h"
#include "core/storage/StoredValue.h"
#include "engine/platform/Analytics.h"
#include "flow/Interstitial.h"
#include "flow/RewardedAd.h"

COMPONENT(WeaponSelectCell, Component);
COMPONENT(WeaponSelect, Component);

static const StoredValue<std::string> IN_USE{"InUseWeapon", ""};

// The ID is part of the key: a model named Bow is stored under UnlockWeaponBow, so renaming a
// model loses its unlock.
static StoredValue<bool> IsUnlocked(const std::string& weapon) { return {"UnlockWeapon" + weapon, false}; }

void WeaponSelectCell::Describe(Fields& fields) {
    fields(FIELD(BGSelect))(FIELD(gLock))(FIELD(gSelect))(FIELD(gInUse))(FIELD(weaponModel))(FIELD(coin));
    fields.Command("OnClick", &WeaponSelectCell::OnClick);
}

void WeaponSelectCell::UpdateStatus(bool isLocked, bool isSelected, bool isUsed) {
    isLock = isLocked;
    isSelect = isSelected;
    isInUse = isUsed;
    SetShown(gLock, isLock);
    SetShown(gSelect, isSelect);
    SetShown(gInUse, isInUse);
}

void WeaponSelectCell::OnClick() { BGSelect->OnCellClick(*this); }

void WeaponSelect::Describe(Fields& fields) {
    fields(FIELD(listDefault))(FIELD(tParentIcon))(FIELD(gButtonUse))(FIELD(gButtonUnlockAds))(FIELD(gButtonUnlockCoin));
    fields.Command("Open", &WeaponSelect::Open).Command("Close", &WeaponSelect::Close);
    fields.Command("OnPreviewUse", &WeaponSelect::OnPreviewUse);
    fields.Command("OnPreviewUnlockWithAds", &WeaponSelect::OnPreviewUnlockWithAds);
}

void WeaponSelect::Open() {
    object->SetActive(true);
    // Only the first call sets up the list. Default weapons are unlocked before UpdateState, which
    // would otherwise show them as locked. OnWeaponUse then stores the weapon that was found, even
    // if it was just the fallback from InUse.
    if (std::exchange(isInitialized, true)) return;
    for (auto& weapon : listDefault) IsUnlocked(weapon).Set(true);
    UpdateState();
    if (selectedCell) OnWeaponUse(*selectedCell);
}

void WeaponSelect::Close() {
    object->SetActive(false);
    Interstitial::ShowUnawaited(false);
}

std::vector<WeaponSelectCell*> WeaponSelect::Cells() const {
    std::vector<WeaponSelectCell*> cells;
    for (auto& child : tParentIcon->Children())
        if (auto* cell = child->Get<WeaponSelectCell>(); cell && cell->IsActive()) cells.push_back(cell);
    return cells;
}

std::string WeaponSelect::InUse() const {
    std::string stored = IN_USE();
    auto cells = Cells();
    return stored.empty() && !cells.empty() ? cells[0]->GetId() : stored;
}

void WeaponSelect::UpdateState() {
    for (WeaponSelectCell* cell : Cells()) {
        bool isUsed = cell->GetId() == InUse();
        // Fills in a selection only while there is none, so a refresh keeps the cell that the
        // player has clicked.
        if (isUsed && !selectedCell) selectedCell = cell;
        cell->UpdateStatus(!IsUnlocked(cell->GetId())(), selectedCell == cell, isUsed);
    }
    if (!selectedCell) return;
    // At most one button shows. A locked cell gets the ad button with coin 0 and the coin button
    // with coin 50; an unlocked one gets the use button unless it is in use.
    SetShown(gButtonUnlockAds, selectedCell->isLock && selectedCell->coin < 1);
    SetShown(gButtonUnlockCoin, selectedCell->isLock && selectedCell->coin > 0);
    SetShown(gButtonUse, !selectedCell->isLock && !selectedCell->isInUse);
}

void WeaponSelect::OnCellClick(WeaponSelectCell& cell) {
    selectedCell = &cell;
    UpdateState();
}

void WeaponSelect::OnWeaponUse(WeaponSelectCell& cell) {
    selectedCell = &cell;
    IN_USE.Set(cell.GetId());
    UpdateState();
}

void WeaponSelect::OnPreviewUse() {
    if (!selectedCell) return;
    OnWeaponUse(*selectedCell);
    Analytics::LogDesignEvent("Game:WeaponSelect:" + selectedCell->GetId(), 1);
}

void WeaponSelect::OnPreviewUnlockWithAds() {
    if (!selectedCell) return;
    // The ID is copied, so the unlock is stored and logged even if the list or the cell is gone
    // when the reward comes.
    RewardedAd::Earn([list = Ref<WeaponSelect>(this), cell = selectedCell, weapon = selectedCell->GetId()] {
        IsUnlocked(weapon).Set(true);
        if (list && cell) list->OnWeaponUse(*cell);
        Analytics::LogDesignEvent("Game:WeaponUnlock:" + weapon, 1);
    });
}

Ref<SceneObject> WeaponSelect::GetWeapon() const {
    if (selectedCell) return selectedCell->weaponModel;
    for (WeaponSelectCell* cell : Cells())
        if (cell->GetId() == InUse()) return cell->weaponModel;
    return nullptr;
}
