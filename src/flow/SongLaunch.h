#pragma once
#include "songs/PlayChoices.h"
#include "songs/Song.h"

// The song to open, and what the player sees on the way: StartRoutine(LoadSongGameScene({.song = song, .isShowShortAds = true})).
struct SongLaunch {
    using Callback = std::function<void()>;

    SongRef song;
    PlayChoices choices{};
    bool isTryWeek = false;
    bool isContinueGame = false;             // keeps the points of the series so far
    bool isChangeSceneAfterLoaded = true;    // false: the caller opens the battle
    Callback onLoadedSceneCb{};              // called when the song can be played; never if it can't be loaded
    std::function<void(float)> onProgress{}; // progress of loading the stage, 0 to 1
    bool isShowShortAds = false;             // an ad may come while the stage is loaded
    bool isShowChangeScreenAds = false;      // an ad may come before the battle appears
    bool isShowPercentage = false;           // true: the real progress of the battle's scene; false: an estimate
};
