/*
 * Holds back the start: onReady is kept until StartPlaySong passes it to SongUI.
 */
#include "modes/landscape/GameLandscapeSongUI.h"
#include "modes/landscape/SelectTapAreaControlMode.h"

COMPONENT(GameLandscapeSongUI, SongUI);

void GameLandscapeSongUI::PlaySelectedSong(std::function<void()> onReady) {
    onSongReady = std::move(onReady);
    SelectTapAreaControlMode::ins->Show(this);
}
