/*
 * Loads the selected song's stage, places it on the background and lets it dance at the song's
 * tempo. If there is no song or no map, mapData stays null.
 */
#include "stage/StagePreview.h"
#include "songs/LevelController.h"
#include "songs/delivery/AssetDeliveryDownload.h"
#include "stage/BPMTick.h"
#include "stage/MapData.h"

COMPONENT(StagePreview, Component);

void StagePreview::Describe(Fields& fields) { fields(FIELD(clock))(FIELD(background)); }

Routine StagePreview::ShowRoutine() {
    SongRef song = LevelController::ins->GetCurrentSong();
    if (!song) co_return LogError("there is no song whose stage could be shown");
    auto delivery = AssetDeliveryDownload::Instance();
    // GetMap() is asked only after this has finished, so that the map can be there.
    co_await delivery->CheckAndDownloadMap(song);
    SceneObject* map = delivery->GetMap(*song);
    if (!map) co_return;
    mapData = MapData::Place(*map, *background);
    clock->bpm = song->bpm;
    mapData->AddTick(*clock);
}
