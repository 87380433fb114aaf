#pragma once
#include "menus/songs/SongUI.h"

// A song that is played on a phone held sideways: before it begins, the player says where his thumbs are.
class GameLandscapeSongUI : public SongUI {
public:
    void PlaySelectedSong(std::function<void()> onReady = {}) override;
    void StartPlaySong() { SongUI::PlaySelectedSong(onSongReady); }

private:
    std::function<void()> onSongReady;
};
