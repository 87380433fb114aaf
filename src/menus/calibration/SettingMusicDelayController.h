#pragma once
#include "menus/calibration/DelayTest.h"

class MusicPlayer;

// Tests the delay with the notes of a song.
class SettingMusicDelayController : public DelayTest {
public:
    Ref<MusicPlayer> musicPlayer;

    double SongTime() const override;
    void Describe(Fields& fields) override;
    void Wake() override;
    void OnEnabled() override;

private:
    Routine LoadTestSong();
    void OnTestSongLoaded();
    void OnLoadTestSongError();
};
