/*
 * Fills the list of singers, marks which are locked and which is chosen, and opens further ones in
 * return for an ad. LoadListCharacter opens the default singers before it looks for one to show.
 * Its pick and the player's own choices all end in Try, which records the singer in LevelContext
 * and has the cells and the song list follow.
 */
#include "modes/charactertest/ListCharacterController.h"
#include "core/LevelContext.h"
#include "core/storage/IdList.h"
#include "core/storage/PlayerDataKeys.h"
#include "engine/ui/Image.h"
#include "flow/RewardedAd.h"
#include "modes/charactertest/CharacterDetailUI.h"
#include <algorithm>

COMPONENT(CharacterItemUI, CellView);
COMPONENT(ListCharacterController, CellList);

void CharacterItemUI::Describe(Fields& fields) { fields(FIELD(icon))(FIELD(iconLock))(FIELD(gSelect)); }

void CharacterItemUI::Show() {
    icon->sprite = item.characterIcon;
    SetShown(iconLock, !PlayerDataKeys::IsCharacterOwned(item.characterID));
    SetShown(gSelect, item.characterID == LevelContext::triedSinger);
}

void ListCharacterController::Describe(Fields& fields) {
    CellList::Describe(fields);
    fields(FIELD(detail));
}

void ListCharacterController::UnlockCharacterDefault() const {
    for (auto& id : IdList::Split(GameConfig::UNLOCK_CHARACTER_ID_DEFAULT))
        if (std::ranges::count(CharacterConfig::All(), id, &CharacterData::characterID))
            PlayerDataKeys::SetCharacterOwned(id, true);
}

void ListCharacterController::LoadListCharacter() {
    UnlockCharacterDefault();
    SetItems(CharacterConfig::All());
    auto isOpen = [](const CharacterData& singer) { return PlayerDataKeys::IsCharacterOwned(singer.characterID); };
    auto shown = std::ranges::find(items, LevelContext::triedSinger, &CharacterData::characterID);
    // The singer tried last stays if open; otherwise the first open one steps in. If none is open,
    // nothing is chosen.
    if (shown == items.end() || !isOpen(*shown)) shown = std::ranges::find_if(items, isOpen);
    if (shown != items.end()) Try(*shown);
}

void ListCharacterController::OnChosen(const CharacterData& singer) {
    if (PlayerDataKeys::IsCharacterOwned(singer.characterID)) return Try(singer);
    // The list may be gone when the callback runs, so it holds its own copy of the singer and
    // checks the Ref. The singer becomes owned either way.
    RewardedAd::Earn([singer, list = Ref<ListCharacterController>(this)] {
        PlayerDataKeys::SetCharacterOwned(singer.characterID, true);
        if (list) list->Try(singer);
    });
}

// Shows this singer's songs. The first of them is always open.
void ListCharacterController::Try(const CharacterData& singer) {
    // Set before Refresh, because the cells compare their id with it to show gSelect.
    LevelContext::triedSinger = singer.characterID;
    if (!singer.songIds.empty()) PlayerDataKeys::SetSongUnlocked(GameMode::CharacterTest, singer.songIds[0], true);
    scroller->Refresh();
    detail->Show(singer);
}
