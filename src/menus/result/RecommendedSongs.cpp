#include "menus/result/RecommendedSongs.h"
#include "menus/boards/SongLeaderboardController.h"
#include "menus/songs/SongUI.h"
#include "songs/LevelController.h"

COMPONENT(RecommendedSongs, Component);

void RecommendedSongs::Start() {
    const LevelController& level = *LevelController::ins;
    SongRef played = level.GetCurrentSong();
    if (!played) return;
    for (const SongRef& song : level.GetListSongRecommend(played)) {
        SongUI* row = songTemplate->object->Clone(songTemplate->object->Parent())->Get<SongUI>();
        row->gameMode = level.listMode();
        row->SetInfo(SongCellInfo::Of(song, level.listMode()));
        if (SongLeaderboardController::IsOffered(level.listMode(), *song))
            row->AllowSongLeaderboard([this](const SongRef& of) { songLeaderboardController->Show(*of); });
    }
}
