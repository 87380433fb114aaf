/*
 * Runs one long routine that fetches a song's stage, or another one that the player has picked,
 * places it, gives it singers, music, layers and difficulty, and then starts the game. Stage,
 * singers and song can each be replaced by a choice; a stage or song that can't be loaded falls
 * back to what the song brings. The steps after PlaceMap work on battle.mapData. isMapUsed
 * separates work done once for a stage from work done for each song. Clear() must run between
 * songs, and songs with several stages come back in through UseNextMap.
 */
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

// The steps build on one another. The stage comes first: it decides whether the player may choose singers, and chosen looks
// replace those that it brings. Singers stand on it before the music is loaded, since that gives some of them their voices. The
// rules of the difficulty say how much health there is. Pools are filled once the chart, and the looks and speed of its notes,
// are known.
Routine StageLoader::LoadSongMap() {
    // Saved before a stage can put its own templates in their place. Clear() writes them back, so
    // the next song starts from the scene's templates again.
    usualNote = battle.boxSquarePrefab;
    usualLongNote = battle.boxSquareLongPrefab;
    usualSplash = battle.touchEffectPrefab;
    bool isOpened = false;
    Ref<MapData> own;
    // A stage that battle already has is used as it is: nothing is downloaded, and placedMap stays
    // empty, which later tells Clear() to leave the stage standing.
    if (!battle.mapData) {
        auto delivery = AssetDeliveryDownload::Instance();
        co_await delivery->CheckAndDownloadMap(battle.song);
        LogLoadTime("Load time CheckAndDownloadMap in game : ");
        // Starts before PlaceMap, so the scene can run while a chosen stage is still being
        // downloaded. isOpened then keeps listStartAnimation from being played as well, which
        // would hand OnStageReady over a second time.
        isOpened = PlayAnimationBesideMap();
        Ref<SceneObject> map = delivery->GetMap(*battle.song);
        if (!map) co_return OnSongMapMissing(*battle.song);
        own = co_await PlaceMap(map);
    }
    UseMap();
    if (Ref<AllModLoader> others = battle.mapData->allModLoader) {
        co_yield Until([others] { return !others || others->isLoadMapDone; });
        others->SetCurrentMap();
        // `own` is captured by value, because the handler can run after this routine and its
        // locals are gone.
        others->onMapChanged.Add(&battle, [this, own](MapData& map) { UseNextMap(map, own); });
    }
    // These loads run side by side, so the wait is about as long as the slowest of them. One that
    // has ended by its turn is skipped.
    std::vector<RoutineHandle> coming{battle.StartRoutine(cosmetics.Load())};
    for (CharacterRole role : CHARACTER_ROLES) coming.push_back(battle.StartRoutine(LoadChosenSinger(role)));
    for (auto& one : coming)
        if (one.IsRunning()) co_yield one;
    SetSingers(own);
    LogLoadTime("Load time character : ");
    battle.EndLoading();
    if (!isOpened) battle.animations.PlayBeforeSong(battle.mapData->listStartAnimation, [this] { battle.OnStageReady(); });

    SongRef song = co_await LoadChosenSong();
    LoadMusic(song);

    // Only for the first song on a stage. A second run would divide the scale of
    // animCustomGameOver by the player's setting once more.
    if (!isMapUsed) SetUpMapLayers(*battle.mapData);
    BattleLook::TakeFromStage(battle);
    cosmetics.PutOn(battle);
    co_await StageVideos::PreloadStageVideos(battle.mapData);
    ApplyDifficultyConfig();
    battle.ResetHealth();
    ShowSkills();
    battle.hits->OnUpdateAccuracy();
    battle.speed.resetSpeed();
    battle.notes.PrewarmPools();
    battle.AdjustChartEventsForMode();
    LogLoadTime("Load time all level : ");
    battle.isLevelLoaded = isMapUsed = true;
    // startGame is reached from two sides: here, and from music.onLoaded, which LoadMusic has
    // connected. The music can be ready first, since videos are prepared in between; isLevelLoaded
    // marks that this side is done.
    battle.startGame();
}

// What belongs to the song goes in any case, the stage only if PlaceMap has placed it. A stage of
// the scene stays, with isMapUsed still true, so that the next song doesn't repeat the steps that
// are done once.
void StageLoader::Clear() {
    battle.animations.Clear();
    battle.notes.Clear();
    battle.touchEffects.Clear();
    battle.musicController->Dispose();
    if (battle.skillContainer) battle.skillContainer->Clear();
    battle.boxSquarePrefab = usualNote;
    battle.boxSquareLongPrefab = usualLongNote;
    battle.touchEffectPrefab = usualSplash;
    if (!placedMap) return;
    if (EventHandler::ins) EventHandler::ins->Clear();
    // SetUpMapLayers has moved this object out of the stage, so destroying the stage would leave
    // it behind. It must go first, while placedMap can still be asked for it.
    if (placedMap->animCustomGameOver) placedMap->animCustomGameOver->object->Destroy();
    placedMap->object->Destroy();
    // With mapData empty, the next LoadSongMap fetches a stage again.
    battle.mapData = placedMap = nullptr;
    customMapId.clear();
    isMapUsed = false;
}

// LoadSongMap ends after this call, so the game isn't started and the player is left with the
// popup.
void StageLoader::OnSongMapMissing(const Song& song) {
    LogError("Map is not found from downloaded asset ", song.id);
    battle.EndLoading();
    SceneController::DownloadSongFailPopup(song);
}

// ---- the stage, and what the player has chosen instead for one play
RoutineOf<Ref<SceneObject>> StageLoader::LoadChosenMap(std::string id, InUseSlot slot) {
    // An unknown id, a failed download and a map without MapData all end in the same message and
    // an empty result, on which the callers keep what the song brings. The choice is then cleared
    // at once, while a successful one is cleared by UseUp.
    SongRef song = LevelController::ins->GetSong(id);
    Ref<SceneObject> map;
    if (song) {
        co_await AssetDeliveryDownload::Instance()->CheckAndDownloadMap(song);
        map = AssetDeliveryDownload::Instance()->GetMap(*song);
    }
    if (map && map->Get<MapData>()) {
        battle.StartRoutine(UseUp(slot));
        co_return map;
    }
    ToastManager::Instance()->showToast(Translated("Download failed"));
    slot.Clear();
    co_return nullptr;
}

// Uses the choice up once the song is heard. Players who leave before that keep it.
Routine StageLoader::UseUp(InUseSlot slot) {
    co_yield Until([this] { return battle.musicController->SecondsPlayed() > 1; });
    slot.Clear();
}

// Returning true means that this scene will call OnStageReady when it is over; after false,
// LoadSongMap arranges that call with the stage's own list.
bool StageLoader::PlayAnimationBesideMap() {
    const Song& song = *battle.song;
    if (song.isIncludeInBuild || song.StartAnimationPrefabId.empty() || !StageAnimations::AreShown()) return false;
    SceneObject* design = AssetDeliveryDownload::Instance()->GetMapAssetFromBunlde(song, song.StartAnimationPrefabId);
    if (!design) return false;
    LogLoadTime("Load time startAnimation - ", song.StartAnimationPrefabId, " : ");
    battle.animations.PlayBeforeSong({design->Clone(battle.background.Get())}, [this] { battle.OnStageReady(); });
    return true;
}

RoutineOf<Ref<MapData>> StageLoader::PlaceMap(Ref<SceneObject> map) {
    Ref<MapData> own = map->Get<MapData>();
    std::string chosen = CurrentPlay::ins->choices().otherStage;
    // The song's own stage decides whether it may be replaced. A choice that names the song itself
    // is loaded and used up like others, but customMapId stays empty and nothing is exchanged.
    if (!chosen.empty() && own && own->isAllowChangeCharacter) {
        Ref<SceneObject> other = co_await LoadChosenMap(chosen, InUseSlot::MAP);
        if (other && chosen != battle.song->id) {
            map = other;
            customMapId = chosen;
        }
    }
    battle.mapData = placedMap = MapData::Place(*map, *battle.background);
    if (customMapId.empty()) co_return nullptr;
    // The chosen stage gives the scenery, and the song's own stage gives the song. `own` can't be
    // empty here, since customMapId is set only after it was checked.
    battle.mapData->TakeSong(*own);
    co_return &own->FirstStage();
}

// On a stage that was used before, the scale still contains the player's setting, so the plain one
// is put back before SetStage sees it. For example, scale 2 at setting 0.8 has become 1.6; storing
// that as baseMapScale would shrink the stage further with each song.
void StageLoader::UseMap() {
    battle.animations.ClearStartEndAnimations();
    Vec& scale = battle.mapData->object->scale;
    if (isMapUsed)
        scale = baseMapScale;
    else
        baseMapScale = scale;
    battle.stageCamera->SetStage(*battle.mapData);
    UpdateMapSize();
    battle.OnMapDataReady(*battle.mapData);
    LogLoadTime("Load time mapdata : ");
}

void StageLoader::UseNextMap(MapData& map, const Ref<MapData>& own) {
    cosmetics.KeepFrom(map);
    SetUpMapLayers(map);
    // The present splash belonged to the last stage.
    if (!battle.touchEffectPrefab) battle.touchEffectPrefab = usualSplash;
    BattleLook::TakeEffects(battle, map);
    // Singers come before InitVoices, because a change of singers can change whose voices are
    // needed.
    SetSingers(own);
    battle.musicController->InitVoices();
    battle.healthBar->UpdateBar();
}

// Takes only the song from the chosen stage's template, which is never placed: the scenery stays.
// Without a choice, after a failure, or if the choice is the same song, battle.song is returned.
RoutineOf<SongRef> StageLoader::LoadChosenSong() {
    std::string chosen = CurrentPlay::ins->choices().otherMusic;
    if (chosen.empty()) co_return battle.song;
    Ref<SceneObject> source = co_await LoadChosenMap(chosen, InUseSlot::SONG);
    if (!source || chosen == battle.song->id) co_return battle.song;
    battle.mapData->TakeSong(*source->Get<MapData>());
    DataTransaction::Instance()->hasCustomSong = true;
    co_return LevelController::ins->GetSong(chosen);
}

// Suppose song A is played on the stage of B: this is false while A is heard, but true if the
// player has also chosen the music of B.
bool StageLoader::IsSongsOwn() const {
    return battle.musicController->currentSong.id == (customMapId.empty() ? battle.song->id : customMapId);
}

// ---- singers and music
static Ref<Character>& SingerOn(MapData& map, CharacterRole role) {
    // Returns the map's own field, not a copy. A role other than the first two gives
    // girlFriendPlayer.
    return role == CharacterRole::Boyfriend  ? map.myPlayer
           : role == CharacterRole::Opponent ? map.opPlayer
                                             : map.girlFriendPlayer;
}

RoutineOf<StageLoader::ChosenSinger> StageLoader::LoadInUse(CharacterRole role) {
    Asset<CharacterResource> resource = co_await SelectedCharacterResource::Instance()->InUseRoutine(role);
    if (!resource) co_return {};
    co_return {resource, co_await resource->LoadAs<Character>()};
}

Routine StageLoader::LoadChosenSinger(CharacterRole role) {
    // Emptied first, so that a singer chosen for an earlier song doesn't turn up on a stage that
    // allows no change.
    chosenSingers[role] = {};
    if (!battle.mapData->isAllowChangeCharacter) co_return;
    Background<ChosenSinger> coming(LoadInUse(role));
    co_await Background<ChosenSinger>::WaitFor({coming});
    chosenSingers[role] = coming.Result();
}

// If the same singer stands on both sides, the opponent wears their second clothes.
static void DressOpponent(MapData& map, const CharacterResource& chosen) {
    Ref<Character> player = map.SingersAsDrawn(CharacterRole::Boyfriend).main;
    Ref<Character> opponent = map.SingersAsDrawn(CharacterRole::Opponent).main;
    std::string clothes = Join("cast/second/", chosen.id);
    if (!player || !opponent || player->icon != opponent->icon || !Resources::Exists(clothes + ".json")) return;
    // Must be read before the clothes are changed. SetSingers leaves characterResource empty for
    // singers whom the player hasn't chosen.
    bool isStagesOwn = !opponent->characterResource; // the stage's opponent keeps the recorded voice
    map.ChangeCharacterInfo(opponent, Resources::Template(clothes)->Get<Character>(), CharacterRole::Opponent);
    if (isStagesOwn) opponent->SoundFontClip = nullptr;
}

// On another stage the song's own singers take the places for which the player has chosen nobody.
void StageLoader::SetSingers(const Ref<MapData>& own) {
    for (auto& [role, chosen] : chosenSingers) {
        Ref<Character> singer = battle.mapData->SingersAsDrawn(role).main, other;
        if (chosen.look)
            other = chosen.look.object->Get<Character>();
        else if (own)
            other = SingerOn(*own, role);
        // If either is missing, the place stays as the stage has it.
        if (!singer || !other) continue;
        battle.mapData->ChangeCharacterInfo(singer, other, role);
        // Set even when it is empty, since ShowSkills and DressOpponent tell a chosen singer from
        // the stage's own by it.
        singer->characterResource = chosen.look ? chosen.resource : nullptr;
    }
    // One call handles both sides, so the first chosen singer is enough. If the player has chosen
    // neither, equal singers keep their clothes.
    for (CharacterRole role : {CharacterRole::Opponent, CharacterRole::Boyfriend})
        if (chosenSingers[role].look) return DressOpponent(*battle.mapData, *chosenSingers[role].resource);
}

void StageLoader::LoadMusic(SongRef song) {
    MusicController& music = *battle.musicController;
    MapData& map = *battle.mapData;
    // Only for the first song, because a stage that stays keeps its singers swapped.
    if (CurrentPlay::ins->choices().isSwapCharacter && !isMapUsed) map.SwapCharacter();
    music.onLoaded.Remove(&battle); // from the song before
    music.onLoadError.Remove(&battle);
    // Connected before Init and LoadMusic, so that a result that comes at once isn't missed. If
    // Init refuses the song, the error is raised by hand and leads to the same popup.
    music.onLoaded.Add(&battle, &GameController::startGame);
    music.onLoadError.Add(&battle, [song] { SceneController::DownloadSongFailPopup(*song); });
    if (music.Init(*song, map))
        music.LoadMusic(map);
    else
        music.onLoadError.Raise();
    GameLog::Log(" time change focus num ", GameConfig::NUM_BPM_CHANGE_FOCUS_CHARACTER, " + bpm ", music.bpm, " ");
    map.AddTick(music);
    for (auto& row : battle.rows.All()) music.Add(row->object);
    // A stage of the scene outlives the song, so without this removal the handler would pile up
    // with each song.
    map.onSingersChanged.Remove(&battle);
    map.onSingersChanged.Add(&battle, [this] {
        battle.mapData->AddTick(*battle.musicController);
        battle.healthBar->UpdateBar();
    });
}

// Shows the skills that the player can set off. They belong to the singer whom the player has chosen, not to the stage's own.
void StageLoader::ShowSkills() {
    if (!battle.skillContainer) return;
    const Ref<Character>& singer = battle.mapData->myPlayer;
    std::vector<Asset<BaseSkill>> skills;
    // For the stage's own singer the list stays empty, and Show is still called with it.
    if (singer && singer->characterResource) skills = singer->characterResource->Skills();
    std::erase_if(skills, [](auto& skill) { return !dynamic_cast<const IActiveSkill*>(skill.get()); });
    battle.skillContainer->Show(skills, true);
}

// ---- layers and size
void StageLoader::SetLayerExceptSkipped(SceneObject& object, std::string_view layer, const std::vector<SceneObject*>& skipped) {
    // Skipping an object doesn't skip what is below it, since the children are visited in either
    // case. Callers who want to spare a whole branch must list each object in it, as AddAllBelow
    // does.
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
    // The copy is made before the lists are filled, so that the objects left out are those of the
    // copy and not of the template.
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
        end->SetParent(battle.background->Parent(), true);
        // The stage's scale already contains the setting, and dividing takes it out again: at 0.8
        // the scale is multiplied by 1.25.
        end->scale = end->scale * (1 / SettingController::GetMapZoomSetting(battle.song->id));
    }
}

void StageLoader::UpdateMapSize() {
    if (!battle.mapData || baseMapScale == Vec()) return; // a stage of the scene exists before it is in use
    // Always starts from baseMapScale, so repeated calls don't add up: with base 2 and setting 0.5
    // the result is 1 each time.
    battle.mapData->object->scale = baseMapScale * SettingController::GetMapZoomSetting(battle.song->id);
    for (auto* kept : battle.mapData->object->GetAllBelow<WorldObjectPositionController>(true)) kept->OnUpdatePosition();
}

// ---- difficulty
void StageLoader::ApplyDifficultyConfig() {
    // Overwrites the values in each filter, so nothing remains of the previous song's limits.
    // LoadSongMap calls this before ResetHealth and PrewarmPools.
    DifficultMode difficulty = CurrentPlay::ins->gameDifficultMode();
    const MapDataConfig& config = battle.mapData->mapDataConfig;
    for (NoteFilter& filter : battle.notes.filters) {
        filter.minTimeBetweenTwoNote = config.minTimeBetweenTwoNote[difficulty];
        filter.minTimeBetweenTwoSpecialNote = config.minTimeBetweenTwoSpecialNote[difficulty];
    }
    battle.damage = battle.UsualDamage();
}
