#pragma once
#include "core/LevelContext.h"
#include "menus/songs/SongUI.h"

// A song that is played note by note. Best scores are kept for each singer.
class CharacterTestSongUI : public SongUI {
public:
    static std::string BestScoreKey(const std::string& song) { return LevelContext::triedSinger + "_" + song; }

    void SetInfo(const SongCellInfo& shown) override;
};
