#include "battle/ground/StageLoader.h"
#include "battle/GameController.h"
#include "battle/MusicController.h"
#include "battle/display/BattleLook.h"
#include "battle/display/HealthBar.h"
#include "battle/ground/StageCamera.h"
#include "battle/ground/StageVideos.h"
#include "battle/notes/TapAreaController.h"
#include "battle/skills/SkillContainerController.h"
#include "core/GameLog.h"
#include "core/PlayMode.h"
#include "core/SettingController.h"
#include "core/storage/InUseSlot.h"
#include "core/text/TextTranslator.h"
#include "core/ui/ToastManager.h"
#include "core/ui/WorldObjectPositionController.h"
#include "core/util/Background.h"
#include "engine/Resources.h"
#include "engine/Time.h"
#include "engine/draw/Animator.h"
#include "engine/draw/Layers.h"
#include "engine/video/VideoPlayer.h"
#include "match/DataTransaction.h"
#include "songs/LevelController.h"
#include "songs/delivery/AssetDeliveryDownload.h"
#include "stage/AllModLoader.h"
#include "stage/MapData.h"
#include "stage/cast/Character.h"
#include "stage/cosmetics/IntroData.h"
#include "stage/cosmetics/SelectedCharacterResource.h"
#include "stage/events/EventHandler.h"
#include "stage/skills/IActiveSkill.h"

template <class... Parts> static void LogLoadTime(const Parts&... what) {
    GameLog::Log(what..., Time::real - CurrentPlay::ins->timeStartLoadGame);
}

Routine StageLoader::LoadSongMap() {
    usualNotes = {game.boxSquarePrefab, game.boxSquareLongPrefab, game.touchEffectPrefab};
    bool isOpened = false;
    Ref<MapData> own;
    if (!game.mapData) {
        auto delivery = AssetDeliveryDownload::Instance();
        co_await delivery->CheckAndDownloadMap(game.song);
        LogLoadTime("Load time CheckAndDownloadMap in game : ");
        isOpened = PlayAnimationBesideMap();
        Ref<SceneObject> map = delivery->GetMap(*game.song);
        if (!map) co_return OnSongMapMissing(*game.song);
        own = co_await PlaceMap(map);
    }
    UseMap();
    if (Ref<AllModLoader> others = game.mapData->allModLoader) {
        co_yield Until([others] { return !others || others->isLoadMapDone; });
        others->SetCurrentMap();
        others->onMapChanged.Add(&game, [this, own](MapData& map) { UseNextMap(map, own); });
    }
    std::vector<RoutineHandle> coming{game.Run(cosmetics.Load())};
    for (CharacterRole role : CHARACTER_ROLES) coming.push_back(game.Run(LoadChosenSinger(role)));
    for (auto& one : coming)
        if (one.IsRunning()) co_yield one;
    SetSingers(own);
    LogLoadTime("Load time character : ");
    game.EndLoading();
    if (!isOpened) game.animations.PlayBeforeSong(game.mapData->listStartAnimation, [this] { game.OnStageReady(); });

    SongRef song = co_await TakeChosenSong();
    LoadMusic(song);

    if (!isMapUsed) SetUpMapLayers(*game.mapData);
    BattleLook::TakeFromStage(game);
    cosmetics.PutOn(game);
    co_await StageVideos::PreloadStageVideos(game.mapData);
    ApplyDifficultyConfig();
    game.ResetHealth();
    ShowSkills();
    game.hits->OnUpdateAccuracy();
    game.clock.baseBoxSpeed = game.GetBaseSpeed();
    game.resetSpeed();
    game.notes.PrewarmPools();
    game.AdjustChartEventsForMode();
    LogLoadTime("Load time all level : ");
    LevelController::ins->mapPreload = nullptr;
    game.isLevelLoaded = isMapUsed = true;
    game.startGame();
}

void StageLoader::Clear() {
    game.animations.Clear();
    game.notes.Clear();
    game.touchEffects.Clear();
    game.musicController->Dispose();
    if (game.skillContainer) game.skillContainer->Clear();
    std::tie(game.boxSquarePrefab, game.boxSquareLongPrefab, game.touchEffectPrefab) = usualNotes;
    if (!placedMap) return;
    if (EventHandler::ins) EventHandler::ins->Clear();
    if (placedMap->animCustomGameOver) placedMap->animCustomGameOver->object->Destroy();
    placedMap->object->Destroy();
    game.mapData = placedMap = nullptr;
    customMapId.clear();
    isMapUsed = false;
}

void StageLoader::OnSongMapMissing(const Song& song) {
    LogError("Map is not found from downloaded asset ", song.id);
    game.EndLoading();
    SceneController::DownloadSongFailPopup(song);
}

// ---- the stage, and what the player has chosen instead for one play
RoutineOf<Ref<SceneObject>> StageLoader::TakeChosenMap(std::string id, InUseSlot slot) {
    SongRef song = LevelController::ins->GetSong(id);
    Ref<SceneObject> map;
    if (song) {
        co_await AssetDeliveryDownload::Instance()->CheckAndDownloadMap(song);
        map = AssetDeliveryDownload::Instance()->GetMap(*song);
    }
    if (map && map->Get<MapData>()) {
        game.Run(UseUp(slot));
        co_return map;
    }
    ToastManager::Instance()->showToast(Translated("Download failed"));
    slot.Clear();
    co_return nullptr;
}

// Uses the choice up once the song is heard. Players who leave before that keep it.
Routine StageLoader::UseUp(InUseSlot slot) {
    co_yield Until([this] { return game.musicController->Played() > 1; });
    slot.Clear();
}

bool StageLoader::PlayAnimationBesideMap() {
    const Song& song = *game.song;
    if (song.isIncludeInBuild || song.StartAnimationPrefabId.empty() || !StageAnimations::AreShown()) return false;
    SceneObject* design = AssetDeliveryDownload::Instance()->GetMapAssetFromBunlde(song, song.StartAnimationPrefabId);
    if (!design) return false;
    LogLoadTime("Load time startAnimation - ", song.StartAnimationPrefabId, " : ");
    game.animations.PlayBeforeSong({design->Clone(game.background.Get())}, [this] { game.OnStageReady(); });
    return true;
}

RoutineOf<Ref<MapData>> StageLoader::PlaceMap(Ref<SceneObject> map) {
    Ref<MapData> own = map->Get<MapData>();
    std::string chosen = CurrentPlay::ins->choices().otherStage;
    if (!chosen.empty() && own && own->isAllowChangeCharacter) {
        Ref<SceneObject> other = co_await TakeChosenMap(chosen, InUseSlot::MAP);
        if (other && chosen != game.song->id) {
            map = other;
            customMapId = chosen;
        }
    }
    game.mapData = placedMap = MapData::Place(*map, *game.background);
    if (customMapId.empty()) co_return nullptr;
    game.mapData->TakeSong(*own);
    co_return &own->WithSingers();
}

void StageLoader::UseMap() {
    game.animations.ClearStartEndAnimations();
    Vec& scale = game.mapData->object->scale;
    isMapUsed ? scale = baseMapScale : baseMapScale = scale;
    game.stageCamera->SetStage(*game.mapData);
    UpdateMapSize();
    game.OnMapDataReady(*game.mapData);
    LogLoadTime("Load time mapdata : ");
}

// Called during the song.
void StageLoader::UseNextMap(MapData& map, const Ref<MapData>& own) {
    cosmetics.KeepFrom(map);
    SetUpMapLayers(map);
    // The present splash belonged to the last stage.
    if (!game.touchEffectPrefab) game.touchEffectPrefab = std::get<2>(usualNotes);
    BattleLook::TakeEffects(game, map);
    SetSingers(own);
    game.musicController->InitVoices();
    game.healthBar->UpdateBar();
}

RoutineOf<SongRef> StageLoader::TakeChosenSong() {
    std::string chosen = CurrentPlay::ins->choices().otherMusic;
    if (chosen.empty()) co_return game.song;
    Ref<SceneObject> source = co_await TakeChosenMap(chosen, InUseSlot::SONG);
    if (!source || chosen == game.song->id) co_return game.song;
    game.mapData->TakeSong(*source->Get<MapData>());
    DataTransaction::Instance()->hasCustomSong = true;
    co_return LevelController::ins->GetSong(chosen);
}

bool StageLoader::IsSongsOwn() const {
    return game.musicController->currentSong.id == (customMapId.empty() ? game.song->id : customMapId);
}

// ---- singers and music
static Ref<Character>& SingerOn(MapData& map, CharacterRole role) {
    return role == CharacterRole::Boyfriend  ? map.myPlayer
           : role == CharacterRole::Opponent ? map.opPlayer
                                             : map.girlFriendPlayer;
}

using Singer = std::pair<Asset<CharacterResource>, LoadedObjectResult>; // with the singer's looks

static RoutineOf<Singer> LoadInUse(CharacterRole role) {
    Asset<CharacterResource> resource = co_await SelectedCharacterResource::Instance()->InUseRoutine(role);
    if (!resource) co_return {};
    co_return {resource, co_await resource->LoadAs<Character>()};
}

Routine StageLoader::LoadChosenSinger(CharacterRole role) {
    chosenSingers[role] = {};
    if (!game.mapData->isAllowChangeCharacter) co_return;
    Background<Singer> coming(LoadInUse(role));
    co_await Background<Singer>::WaitFor({coming});
    std::tie(chosenSingers[role].resource, chosenSingers[role].look) = coming.Result();
}

// If the same singer stands on both sides, the opponent wears their second clothes.
static void DressOpponent(MapData& map, const CharacterResource& chosen) {
    Ref<Character> player = map.AsDrawn(CharacterRole::Boyfriend).main, opponent = map.AsDrawn(CharacterRole::Opponent).main;
    std::string clothes = Join("cast/second/", chosen.id);
    if (!player || !opponent || player->icon != opponent->icon || !Resources::Exists(clothes + ".json")) return;
    bool isStagesOwn = !opponent->characterResource; // the stage's opponent keeps the recorded voice
    map.ChangeCharacterInfo(opponent, Resources::Template(clothes)->Get<Character>(), CharacterRole::Opponent);
    if (isStagesOwn) opponent->SoundFontClip = nullptr;
}

// On another stage the song's own singers take the places for which the player has chosen nobody.
void StageLoader::SetSingers(const Ref<MapData>& own) {
    for (auto& [role, chosen] : chosenSingers) {
        Ref<Character> singer = game.mapData->AsDrawn(role).main, other;
        if (chosen.look)
            other = chosen.look.object->Get<Character>();
        else if (own)
            other = SingerOn(*own, role);
        if (!singer || !other) continue;
        game.mapData->ChangeCharacterInfo(singer, other, role);
        singer->characterResource = chosen.look ? chosen.resource : nullptr;
    }
    for (CharacterRole role : {CharacterRole::Opponent, CharacterRole::Boyfriend})
        if (chosenSingers[role].look) return DressOpponent(*game.mapData, *chosenSingers[role].resource);
}

void StageLoader::LoadMusic(SongRef song) {
    MusicController& music = *game.musicController;
    MapData& map = *game.mapData;
    if (CurrentPlay::ins->choices().isSwapCharacter && !isMapUsed) map.SwapCharacter();
    music.onLoaded.Remove(&game); // from the song before
    music.onLoadError.Remove(&game);
    music.onLoaded.Add(&game, &GameController::startGame);
    music.onLoadError.Add(&game, [song] { SceneController::DownloadSongFailPopup(*song); });
    if (music.Init(*song, map))
        music.LoadMusic(map);
    else
        music.onLoadError.Raise();
    GameLog::Log(" time change focus num ", GameConfig::NUM_BPM_CHANGE_FOCUS_CHARACTER, " + bpm ", music.bpm, " ");
    map.AddTick(music);
    for (auto& row : game.rows.All()) music.Add(row->object);
    map.onSingersChanged.Remove(&game);
    map.onSingersChanged.Add(&game, [this] {
        game.mapData->AddTick(*game.musicController);
        game.healthBar->UpdateBar();
    });
}

// Shows the skills that the player can set off. They belong to the singer whom the player has chosen, not to the stage's own.
void StageLoader::ShowSkills() {
    if (!game.skillContainer) return;
    const Ref<Character>& singer = game.mapData->myPlayer;
    std::vector<Asset<BaseSkill>> skills;
    if (singer && singer->characterResource) skills = singer->characterResource->Skills();
    std::erase_if(skills, [](auto& skill) { return !dynamic_cast<const IActiveSkill*>(skill.get()); });
    game.skillContainer->Show(skills, true);
}

// ---- layers and size
void StageLoader::SetLayerExceptSkipped(SceneObject& object, std::string_view layer, const std::vector<SceneObject*>& skipped) {
    std::uint8_t id = Layers::Id(layer);
    bool isSkipped = object.tag == "LayerSkip" || object.IsTemplate() || std::ranges::find(skipped, &object) != skipped.end();
    if (!isSkipped)
        object.layer = id;
    else if (object.layer == id) // the layer was only inherited from the parent
        object.layer = Layers::Id("Default");
    for (auto& child : object.Children()) SetLayerExceptSkipped(*child, layer, skipped);
}

static void AddAllBelow(SceneObject& object, std::vector<SceneObject*>& all) {
    all.push_back(&object);
    for (auto& child : object.Children()) AddAllBelow(*child, all);
}

void StageLoader::SetUpMapLayers(MapData& map) {
    if (map.introAsset && map.introAsset->object->IsTemplate())
        map.introAsset = map.introAsset->object->Clone(map.object)->Get<IntroData>();
    std::vector<SceneObject*> skipped;
    if (map.introAsset) AddAllBelow(*map.introAsset->object, skipped);
    if (map.animCustomGameOver) AddAllBelow(*map.animCustomGameOver->object, skipped);
    for (auto* video : map.object->GetAllBelow<VideoPlayer>(true))
        if (video->fillsScreen) AddAllBelow(*video->object, skipped);
    SetLayerExceptSkipped(*map.object, "Map", skipped);
    if (map.animCustomGameOver) { // this object must not shrink or grow with the stage
        SceneObject* end = map.animCustomGameOver->object;
        end->SetParent(game.background->Parent(), true);
        end->scale = end->scale * (1 / SettingController::GetMapZoomSetting(game.song->id));
    }
}

void StageLoader::UpdateMapSize() {
    if (!game.mapData || baseMapScale == Vec()) return; // a stage of the scene exists before it is in use
    game.mapData->object->scale = baseMapScale * SettingController::GetMapZoomSetting(game.song->id);
    for (auto* kept : game.mapData->object->GetAllBelow<WorldObjectPositionController>(true)) kept->OnUpdatePosition();
}

// ---- difficulty
void StageLoader::ApplyDifficultyConfig() {
    DifficultMode difficulty = CurrentPlay::ins->gameDifficultMode();
    const MapDataConfig& config = game.mapData->mapDataConfig;
    for (NoteFilter& filter : game.notes.filters) {
        filter.minTimeBetweenTwoNote = config.minTimeBetweenTwoNote[difficulty];
        filter.minTimeBetweenTwoSpecialNote = config.minTimeBetweenTwoSpecialNote[difficulty];
    }
    game.damage = game.UsualDamage();
}
