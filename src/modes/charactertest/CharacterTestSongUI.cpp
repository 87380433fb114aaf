/*
 * Shows the best score under the tried singer's key in CharacterTest, and leaves other modes to
 * SongUI.
 */
#include "modes/charactertest/CharacterTestSongUI.h"
#include "core/ui/HighScore.h"

COMPONENT(CharacterTestSongUI, SongUI);

void CharacterTestSongUI::SetInfo(const SongCellInfo& shown) {
    SongUI::SetInfo(shown);
    if (highScore && gameMode == GameMode::CharacterTest) highScore->RefreshInfo(gameMode, BestScoreKey(info.song->id));
}
