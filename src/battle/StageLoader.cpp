/*
 * Builds the stage for a battle and connects it with the music, the rows and the rules.
 * LoadSongMap first lets PlaceMap download and place the map, with another stage or song if the
 * player chose one, then starts the opening scenes and loads the music while they play. The
 * difficulty's rules come after that, as they are read from the placed map. If the song's own map
 * is missing, loading ends with a message instead.
 */
#include "battle/StageLoader.h"
#include "audio/AudioManager2.h"
#include "audio/SettingController.h"
#include "battle/GameController.h"
#include "battle/HealthBar.h"
#include "battle/MusicController.h"
#include "battle/StageCamera.h"
#include "battle/TapAreaController.h"
#include "core/GameLog.h"
#include "core/storage/InUseSlot.h"
#include "core/text/TextTranslator.h"
#include "core/ui/ToastManager.h"
#include "engine/Time.h"
#include "match/DataTransaction.h"
#include "songs/LevelController.h"
#include "songs/delivery/AssetDeliveryDownload.h"
#include "stage/MapData.h"

static void LogLoadTime(const char* what) {
    GameLog::Log("Load time ", what, " : ", Time::real - LevelController::ins->timeStartLoadGame);
}

// ---- the stage, and what the player has chosen in its place for one play
static constexpr InUseSlot OTHER_SONG{"SONG-", "default-song"};

static bool IsChosen(const InUseSlot& slot, int kind) {
    // The configuration can offer maps, songs or both; a choice counts only while its kind is
    // offered.
    int offered = GameConfig::CUSTOM_MAP_OR_SONG_ENABLE;
    return (offered == GameConfig::ENABLE_ALL || offered == kind) && slot.IsCustom();
}
RoutineOf<Ref<SceneObject>> StageLoader::TakeChosenMap(InUseSlot slot) {
    SongRef song = LevelController::ins->GetSong(slot.InUse());
    // The choice holds for one play, so it is deleted even if the download then fails. The song
    // has to be looked up before this.
    Settings::Delete(slot.Key());
    Ref<SceneObject> map;
    if (song) {
        co_await AssetDeliveryDownload::Instance()->CheckAndDownloadMap(song);
        map = AssetDeliveryDownload::Instance()->GetMap(*song);
    }
    // A map without MapData is treated like a failed download, and the caller goes on with what it
    // has.
    if (!map || !map->Get<MapData>()) {
        ToastManager::Instance()->showToast(Translated("Download failed"));
        map = nullptr;
    }
    co_return map;
}
RoutineOf<SongRef> StageLoader::PlaceMap() {
    SongRef song = game.song;
    auto delivery = AssetDeliveryDownload::Instance();
    co_await delivery->CheckAndDownloadMap(song);
    LogLoadTime("CheckAndDownloadMap in game");
    // `map` stays the song's own, while `shown` is the one that gets placed.
    Ref<SceneObject> map = delivery->GetMap(*song), shown = map;
    if (!map) co_return SongRef();
    Ref<MapData> own = map->Get<MapData>();
    if (own && own->isAllowChangeCharacter && IsChosen(InUseSlot::MAP, GameConfig::CUSTOM_MAP_ENABLE))
        if (Ref<SceneObject> other = co_await TakeChosenMap(InUseSlot::MAP)) shown = other;
    Ref<MapData> placed = MapData::Place(*shown, *game.background);
    // Another stage brings its own song data, which is replaced by the data of the song to be
    // played. `own` can't be null here, as another map is only taken when it exists.
    if (shown != map) placed->TakeSong(*own);
    if (LevelController::ins->CanCustomMusicSong() && IsChosen(OTHER_SONG, GameConfig::CUSTOM_SONG_ENABLE)) {
        // Looked up before TakeChosenMap, which deletes the setting it is read from.
        SongRef other = LevelController::ins->GetSong(OTHER_SONG.InUse());
        if (Ref<SceneObject> source = co_await TakeChosenMap(OTHER_SONG)) {
            placed->TakeSong(*source->Get<MapData>());
            // Only the returned song changes, for the music; game.song remains the one that was
            // picked.
            song = other;
            DataTransaction::Instance()->hasCustomSong = true;
        }
    }
    game.mapData = placed;
    // Kept because UpdateMapSize multiplies from it each time: a base of 2 with zoom 1.5 gives 3,
    // and zoom 1 later gives 2 again, not 3.
    baseMapScale = placed->object->scale;
    game.stageCamera->SetStage(*game.mapData);
    UpdateMapSize();
    co_return song;
}

Routine StageLoader::LoadSongMap() {
    LevelController& level = *LevelController::ins;
    SongRef song = co_await PlaceMap();
    if (!song) co_return OnSongMapMissing(*game.song);
    LogLoadTime("mapdata");
    game.EndLoading();
    game.animations.PlayBeforeSong([this] { game.OnStageReady(); });

    // Done before the handler for changed singers is added below, so this swap doesn't call it.
    if (level.isSwapCharacter) game.mapData->SwapCharacter();
    game.musicController->Init(*song, *game.mapData);
    // Both handlers are added before LoadMusic, so that a quick end of loading isn't missed.
    game.musicController->onLoaded.Add(&game, &GameController::startGame);
    game.musicController->onLoadError.Add(&game, [song] { SceneController::DownloadSongFailPopup(*song); });
    game.musicController->LoadMusic(*game.mapData);
    game.mapData->AddTick(*game.musicController);
    for (NoteSide& side : game.sides) game.musicController->Add(side.row->object);
    game.mapData->onSingersChanged.Add(&game, [this] {
        // New singers aren't ticked by the music until they are added again.
        game.mapData->AddTick(*game.musicController);
        game.healthBar->UpdateBar();
    });

    // Must precede the reset of the health bar, which needs the maximum from the new damage rules.
    ApplyDifficultyConfig();
    game.healthBar->Reset(game.damage.maxHealth);
    game.OnUpdateAccuracy();
    game.clock.baseBoxSpeed = GameConfig::DEFAULT_BOX_SPEED;
    LoadNoteTimeDelayConfig();
    game.clock.boxSpeed = game.GetStartSpeed();
    game.notes.PrewarmPools();
    game.touchEffects.GetTouchEffectPool(game.touchEffectPrefab.Get());
    LogLoadTime("all level");
    level.mapPreload = nullptr;
    // Set before startGame, which is called here as well as by onLoaded, since the music may be
    // ready before or after this point.
    game.isLevelLoaded = true;
    game.startGame();
}

void StageLoader::OnSongMapMissing(const Song& song) {
    LogError("Map is not found from downloaded asset ", song.id);
    game.EndLoading();
    SceneController::DownloadSongFailPopup(song);
}

// ---- what the stage and the player decide
void StageLoader::ApplyDifficultyConfig() {
    DifficultMode difficulty = LevelController::ins->gameDifficultMode;
    const MapDataConfig& config = game.mapData->mapDataConfig;
    game.notes.filter.minTimeBetweenTwoNote = config.minTimeBetweenTwoNote[difficulty];
    game.notes.filter.minTimeBetweenTwoSpecialNote = config.minTimeBetweenTwoSpecialNote[difficulty];
    game.damage = DamageRules(*game.mapData, difficulty);
}
void StageLoader::UpdateMapSize() {
    if (game.mapData) game.mapData->object->scale = baseMapScale * SettingController::GetMapZoomSetting(game.song->id);
}
void StageLoader::LoadNoteTimeDelayConfig() {
    // The player's delay and the chart's offset are in thousandths of the constants' unit: 500 and
    // 1500 add 2.
    game.clock.delay = GameConfig::DELAY_TIME_PLAY_MUSIC + GameConfig::DELAY_TIME_CUSTOM_DEFAULT +
                       (SettingController::GetTimeNoteDelay("") + game.mapData->noteMappingData.dataOffsetTime) / 1000;
}
