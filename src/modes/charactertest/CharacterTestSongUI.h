#pragma once
#include "menus/songs/SongUI.h"

// A song for a singer alone. It is opened for each of them.
class CharacterTestSongUI : public SongUI {
public:
    std::string character; // his id; empty: the song has its own

    void Describe(Fields& fields) override;
    void SetInfo(const SongCellInfo& shown) override;
    void UnlockByRewardedAd();
};
