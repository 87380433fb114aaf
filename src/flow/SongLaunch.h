#pragma once
#include "songs/LevelController.h"

// What is to be played, and how the way there looks: Run(LoadSongGameScene({.song = song, .isShowShortAds = true})).
struct SongLaunch {
    using Callback = std::function<void()>;

    SongRef song;
    PlayChoices choices{};
    bool isTryWeek = false;
    bool isContinueGame = false;             // with the scores of the run
    bool isChangeSceneAfterLoaded = true;    // else the caller does it
    Callback onLoadedSceneCb{};              // the song is selected and can be played. Never called when it can't be had
    std::function<void(float)> onProgress{}; // of its stage map, 0 to 1
    bool isShowShortAds = false;             // while the stage map is fetched
    bool isShowChangeScreenAds = false;      // before the battle appears, as on the way to a menu
    bool isShowPercentage = false;           // how far the battle's scene is; else the loading screen creeps on
};
