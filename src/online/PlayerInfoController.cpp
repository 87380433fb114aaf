#include "online/PlayerInfoController.h"
#include "core/config/GameConfig.h"
#include "core/storage/BinaryFileStore.h"
#include <algorithm>

static std::string NumTimePlaySongTableKey() { return GameConfig::PLAYER_INFO_TABLE_KEY + "_NumTimePlaySongData"; }

ListPlayerPPData PlayerInfoController::GetNumTimePlaySongData() {
    return BinaryFileStore::Load<ListPlayerPPData>(NumTimePlaySongTableKey()).value_or(ListPlayerPPData());
}
void PlayerInfoController::CountTimePlaySong(const std::string& song) {
    ListPlayerPPData list = GetNumTimePlaySongData();
    auto known = std::ranges::find(list.listPlayerPP, song, &PlayerPPData::songId);
    if (known == list.listPlayerPP.end()) known = list.listPlayerPP.insert(known, {song, 0});
    known->pp++;
    BinaryFileStore::Save(list, NumTimePlaySongTableKey());
}
