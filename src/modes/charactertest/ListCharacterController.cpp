#include "modes/charactertest/ListCharacterController.h"
#include "core/storage/IdList.h"
#include "core/storage/PlayerDataKeys.h"
#include "engine/ui/Image.h"
#include "flow/RewardedAd.h"
#include "modes/charactertest/CharacterDetailUI.h"
#include "songs/LevelController.h"
#include <algorithm>

COMPONENT(CharacterItemUI, CellView);
COMPONENT(ListCharacterController, CellList);

void CharacterItemUI::Describe(Fields& fields) { fields(FIELD(icon))(FIELD(iconLock))(FIELD(gSelect)); }
void CharacterItemUI::Show() {
    icon->sprite = item.characterIcon;
    SetShown(iconLock, !PlayerDataKeys::IsCharacterOwned(item.characterID));
    SetShown(gSelect, dataIndex == LevelController::ins->currentCharacterIndex);
}

void ListCharacterController::Describe(Fields& fields) {
    CellList::Describe(fields);
    fields(FIELD(detail));
}
static void Open(const CharacterData& singer) {
    PlayerDataKeys::SetCharacterOwned(singer.characterID, true);
    PlayerDataKeys::triedSinger = singer.characterID;
    if (!singer.songIds.empty()) PlayerDataKeys::SetSongUnlocked(GameMode::CharacterTest, singer.songIds[0], true);
}
void ListCharacterController::UnlockCharacterDefault() const {
    for (auto& id : IdList::Split(GameConfig::UNLOCK_CHARACTER_ID_DEFAULT))
        if (auto singer = std::ranges::find(CharacterConfig::All(), id, &CharacterData::characterID);
            singer != CharacterConfig::All().end())
            Open(*singer);
}
void ListCharacterController::LoadListCharacter() {
    UnlockCharacterDefault();
    SetItems(CharacterConfig::All());
    std::size_t chosen = std::size_t(LevelController::ins->currentCharacterIndex);
    if (!items.empty()) detail->Show(items[chosen < items.size() ? chosen : 0]);
}
void ListCharacterController::OnChosen(const CharacterData& singer) {
    if (!PlayerDataKeys::IsCharacterOwned(singer.characterID))
        return RewardedAd::Earn([singer, list = Ref<ListCharacterController>(this)] {
            Open(singer);
            if (list) list->OnChosen(singer);
        });
    auto place = std::ranges::find(items, singer.characterID, &CharacterData::characterID);
    LevelController::ins->currentCharacterIndex = int(place - items.begin());
    scroller->Refresh();
    detail->Show(singer);
}
