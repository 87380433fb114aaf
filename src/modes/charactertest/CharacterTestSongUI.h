#pragma once
#include "menus/songs/SongUI.h"

// A song for a singer alone. It is opened for each of them.
class CharacterTestSongUI : public SongUI {
public:
    std::string character; // his id; empty: the song has its own

    static std::string BestScoreKey(const std::string& character, const std::string& song) { return character + "_" + song; }

    void Describe(Fields& fields) override;
    void SetInfo(const SongCellInfo& shown) override;
    void UnlockByRewardedAd();
};
