/*
 * Fills a list with songs that suit the one just played, by cloning the template row for each
 * recommendation. It runs once, in Start, and reads the level controller's present song, so that
 * must still be the played one.
 */
#include "menus/result/RecommendedSongs.h"
#include "menus/boards/SongLeaderboardController.h"
#include "menus/songs/SongUI.h"
#include "songs/LevelController.h"
#include "songs/SongLists.h"

COMPONENT(RecommendedSongs, Component);

void RecommendedSongs::Start() {
    const LevelController& level = *LevelController::ins;
    SongRef played = level.GetCurrentSong();
    // The song is dereferenced below, so without one the list stays empty.
    if (!played) return;
    const std::vector<std::string>& hot = Catalogue::ins->songData->listHotSongsID;
    for (const SongRef& song : SongLists::Recommend(level.listSong, *played, level.GetNextSong(), hot)) {
        SongUI* row = songTemplate->object->Clone(songTemplate->object->Parent())->Get<SongUI>();
        row->gameMode = level.listMode();
        row->SetInfo(SongCellInfo::Of(song, level.listMode()));
        if (SongLeaderboardController::IsOffered(level.listMode(), *song))
            row->AllowSongLeaderboard([this](const SongRef& of) { songLeaderboardController->Show(*of); });
    }
}
