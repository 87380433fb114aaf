/*
 * Starts the battle scene directly with one song, for trying out its stage. Start finds the song
 * by testSong, or takes the current one if that is empty, and Test prepares the downloads and the
 * stage before it launches.
 */
#include "menus/testers/TestMap.h"
#include "core/config/GameConfig.h"
#include "core/storage/InUseSlot.h"
#include "flow/SongLaunch.h"
#include "songs/LevelController.h"
#include "songs/SongData.h"

COMPONENT(TestMap, SceneController);

void TestMap::Describe(Fields& fields) {
    SceneController::Describe(fields);
    fields(FIELD(testSong))(FIELD(mapData));
}

void TestMap::Start() {
    SceneController::Start();
    SongRef song = testSong.empty() ? LevelController::ins->GetCurrentSong() : LevelController::ins->GetSong(testSong);
    if (song)
        Test(song);
    else
        LogError("there is no song \"", testSong, "\" to test");
}

void TestMap::Test(SongRef song) {
    // Has to be set before ClearExpiredSongAssets, which depends on it.
    GameConfig::NUM_HOUR_EXPIRE_DOWNLOAD_DATA = -1; // all that was downloaded counts as expired
    if (auto& catalogue = Catalogue::ins->songData) catalogue->ClearExpiredSongAssets();
    // An empty mapData leaves the stage in use as it is.
    if (!mapData.empty()) InUseSlot::MAP.Use(mapData);
    StartRoutine(LoadSongGameScene({.song = song, .isContinueGame = true, .isShowShortAds = true}));
}
