#pragma once
#include "songs/PlayChoices.h"
#include "songs/Song.h"

// The song to open, and what the player sees on the way: StartRoutine(LoadSongGameScene({.song = song, .isShowShortAds = true})).
struct SongLaunch {
    using Callback = std::function<void()>;

    SongRef song;
    PlayChoices choices{};
    bool isTryWeek = false;                  // a locked week is played on trial
    bool isContinueGame = false;             // the song goes on with the points of the series
    bool isChangeSceneAfterLoaded = true;    // false: the battle isn't opened; the caller does that
    Callback onLoadedSceneCb{};              // called when the song can be played; never if it can't be loaded
    std::function<void(float)> onProgress{}; // called with the progress of loading the stage, 0 to 1
    bool isShowShortAds = false;             // an ad may come while the stage is loaded
    bool isShowChangeScreenAds = false;      // an ad may come before the battle appears
    bool isShowPercentage = false;           // the loading screen shows the real progress of the battle's scene, not an estimate
};
