/*
 * Runs a series of songs at the table. A tap on a covered plate opens it, fetches the stage of its
 * song and starts the song, and OnMapDataReady strips that stage down to the opponent. After the
 * song ServeRoutine puts a dish on the plate, deals it a new song and returns to PREPARING; a tap
 * on the dish then adds health. currentDisk is held from the opening until the dish is served, so
 * a second plate can't be opened meanwhile, and isTableReady blocks taps while the table is being
 * set or the guest eats.
 */
#include "modes/plates/FoodGameController.h"
#include "audio/AudioManager2.h"
#include "battle/MusicController.h"
#include "battle/display/HealthBar.h"
#include "battle/display/MusicTimeBar.h"
#include "battle/ground/StageCamera.h"
#include "battle/notes/TapAreaController.h"
#include "core/GameLog.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/text/TextTranslator.h"
#include "core/ui/FadeAway.h"
#include "core/ui/ToastManager.h"
#include "core/util/SoundEffects.h"
#include "engine/Random.h"
#include "engine/Scenes.h"
#include "engine/Tween.h"
#include "engine/draw/Animator.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/Image.h"
#include "flow/Interstitial.h"
#include "flow/loading/SceneLoading.h"
#include "match/ActiveBoostState.h"
#include "modes/plates/Disk.h"
#include "songs/LevelController.h"
#include "songs/SongSeries.h"
#include "songs/delivery/AssetDeliveryDownload.h"
#include "stage/AllModLoader.h"
#include "stage/InGameAnimationControl.h"
#include "stage/MapData.h"
#include "stage/cast/Character.h"

COMPONENT(FoodGameController, GameController);

static constexpr float LEAP = 0.55f; // seconds of a singer's leap from a plate, and back

void FoodGameController::Describe(Fields& fields) {
    fields(FIELD(disks))(FIELD(defaultPlayer))(FIELD(opponentPlace))(FIELD(bite))(FIELD(waiting))(FIELD(videoPlayerEat))(
        FIELD(videoPlayerEndGame))(FIELD(listFoodDefault))(FIELD(music))(FIELD(liftHint))(FIELD(eatHint));
}

// ---- a series of songs
void FoodGameController::initGame() {
    LevelController::ins->SetGameMode(GameMode::Food);
    SongSeries::ins->currentScore = CurrentPlay::ins->numRevival = 0;
    DataTransaction::Instance()->totalDisk = 0;
    DataTransaction::Instance()->isMostDisks = false;
    healthBar->ShowSingers(defaultPlayer, {});
    ResetHealth();
    // With a boost rate of 1 the series starts at half of MAX_HEALTH.
    health.SetPlayerHealth(ActiveBoostState::GetHealthBoostRate() * GameConfig::MAX_HEALTH / 2);
    for (auto& disk : disks) {
        DealDisk(*disk);
        disk->onClick.Add(this, &FoodGameController::OnDiskClick);
    }
    animations.onStarted.Add(this, [this] { ShowGuest(videoPlayerEndGame); });
    animations.onEnded.Add(this, [this] { ShowGuest(defaultPlayer->object); });
    rows.Show(false);
    Rest();
    EndLoading();
    StartRoutine(PlayStartAnimationsRoutine());
}

// Plates start out bare and can't be opened until Close has covered them. With four plates the
// table is ready after 0.4 + 4 * 0.15 = 1 second.
Routine FoodGameController::PlayStartAnimationsRoutine() {
    co_yield Seconds(0.4f);
    for (auto& disk : disks) {
        disk->Close();
        SoundEffects::Play("clickText");
        co_yield Seconds(0.15f);
    }
    isTableReady = true;
    SetShown(liftHint, true);
}

void FoodGameController::Rest() {
    SetShown(healthBar->opIcon, false);
    boxsContainer->SetActive(false);                                             // hides the edges of the lanes, too
    if (auto* bar = Scenes::Find<MusicTimeBar>()) bar->object->SetActive(false); // the bar returns with the next count-in
    ShowGuest(waiting);
    for (auto& disk : disks) SetShown(disk->touch, true);
    AudioManager2::Instance()->PlayBGMusicTemp(music, true);
}

// Shows one pose and hides its siblings, so the poses of the guest must share one parent.
void FoodGameController::ShowGuest(const Ref<SceneObject>& pose) {
    for (auto& other : pose->Parent()->Children()) other->SetActive(other.get() == pose);
}

// Gives the plate a new song. Each deal raises the difficulty of the next song; after the hardest it starts again with the
// easiest.
void FoodGameController::DealDisk(Disk& disk) {
    disk.song = PickSongForDisk();
    // The count is read before it is raised, so the first four deals choose 0, 1, 2 and 0. The
    // difficulty is kept in CurrentPlay and not on the plate: the latest deal decides for
    // whichever plate is opened next.
    CurrentPlay::ins->ChooseDifficulty(DifficultMode(dealtSongCount++ % 3), true);
}

SongRef FoodGameController::PickSongForDisk() {
    const LevelController& level = *LevelController::ins;
    // Songs are drawn without being put back, so none repeats until the pool has run out and is
    // filled again.
    if (songPool.empty()) {
        songPool = Catalogue::ins->songData->listSongOffline();
        // Songs that are reserved for an open event aren't in listSong.
        std::erase_if(songPool, [&](auto& song) { return !std::ranges::count(level.listSong, song); });
    }
    // Still empty if no offline song is in listSong. The current song then stands in, and
    // Random::Below isn't asked for a number below 0.
    if (songPool.empty()) return level.GetCurrentSong();
    auto picked = songPool.begin() + Random::Below(int(songPool.size()));
    SongRef song = *picked;
    songPool.erase(picked);
    return song;
}

// ---- touches on plates
void FoodGameController::OnDiskClick(Disk& disk) {
    if (!isTableReady || gameState != PREPARING) return;
    // A bare plate also ends up in OpenDisk, where canOpen turns it away.
    disk.hasFood() ? EatFood(disk) : OpenDisk(disk);
}

void FoodGameController::OpenDisk(Disk& disk) {
    if (currentDisk || !disk.canOpen()) return;
    // Taken before the download begins, so that a tap during the wait can't open a second plate.
    // Dishes on other plates can still be eaten in that time.
    currentDisk = &disk;
    SetShown(liftHint, false);
    disk.OpenAnim();
    StartRoutine(EnsureSongMapRoutine(disk.song));
}

void FoodGameController::DebugNextGame(int place) {
    auto disk = std::ranges::find_if(disks, [](auto& one) { return one->canOpen(); });
    if (currentDisk || !isTableReady || disk == disks.end()) return;
    (*disk)->song = LevelController::ins->GetSongByIndex(place);
    OpenDisk(**disk);
}

Routine FoodGameController::EnsureSongMapRoutine(SongRef next) {
    auto delivery = AssetDeliveryDownload::Instance();
    co_yield Seconds(0.2f); // while the cover rises
    if (!next->isIncludeInBuild) SceneLoading::Instance()->StartLoading();
    co_await delivery->CheckAndDownloadMap(next);
    EndLoading();
    // This failure and the one below go through CloseEmptyDisk, because currentDisk must be
    // released before another plate can be opened.
    if (!delivery->IsLoaded(*next)) co_return CloseEmptyDisk(Translated("Download failed"));
    SceneObject* map = delivery->GetMap(*next);
    MapData* data = map ? map->Get<MapData>() : nullptr;
    // For now this is the character in the stage itself; BringOpponent replaces it with a copy.
    opponent = data ? data->FirstStage().opPlayer : nullptr;
    if (!opponent) {
        LogError("the stage of ", next->id, " has no opponent, so nobody is under a plate");
        co_return CloseEmptyDisk(Translated("Nobody is under this one. Try another!"));
    }
    co_await Interstitial::Show(true);
    // The game may have been paused or left during the ad. The song waits for the end of a pause
    // and doesn't start at all once the player has left.
    co_yield Until([this] { return gameState != PAUSE; });
    if (flow.IsLeft()) co_return;
    LevelController::ins->Select(next->id);
    StartSong(next);
}

void FoodGameController::CloseEmptyDisk(const std::string& reason) {
    ToastManager::Instance()->showToast(reason);
    // A new song keeps the next tap on this plate from running into the same failure. The
    // difficulty stays as it was, since DealDisk isn't used.
    currentDisk->song = PickSongForDisk();
    currentDisk->Close();
    currentDisk = nullptr;
}

// ---- a song
static void Leap(Character& who, Vec to, Vec scale) {
    SceneObject* singer = who.object;
    // The peak lies one unit above the higher end: a leap from y = 0 to y = 2 rises to 3 and then
    // falls to 2. Sideways the singer moves evenly all the while, which makes an arc.
    float top = std::max(singer->at.y, to.y) + 1;
    MoveX(singer, to.x, LEAP).With(Ease::LINEAR);
    Sequence(singer).Then(MoveY(singer, top, LEAP / 2)).Then(MoveY(singer, to.y, LEAP / 2).With(Ease::IN_QUAD));
    ScaleTo(singer, scale, LEAP);
}

// The opponent leaps from the opened plate to the other side of the table.
void FoodGameController::BringOpponent() {
    // From here on opponent is a copy at the table, and that copy is what ServeRoutine destroys.
    opponent = opponent->object->Clone(opponentPlace.Get())->Get<Character>();
    StageLoader::SetLayerExceptSkipped(*opponent->object, "Map");
    // Read before the copy is shrunk, because the leap grows it from a fifth back to this size.
    Vec scale = opponent->object->scale;
    opponent->object->SetWorldAt(currentDisk->object->WorldAt());
    opponent->object->scale = scale * 0.2f;
    opponent->object->SetActive(true);
    Leap(*opponent, {}, scale);
}

// Of the song's stage, only the opponent is shown.
void FoodGameController::OnMapDataReady(MapData& map) {
    for (auto& thing : map.object->Children()) thing->SetActive(false);
    if (map.allModLoader) map.object->Remove(map.allModLoader.Get());
    // The copy is placed under opponentPlace, so it doesn't move off the screen with the map
    // below.
    BringOpponent();
    map.object->at.x = 1000; // off the screen, with all that the song turns on there
    ShowGuest(defaultPlayer->object);
    SetShown(eatHint, false);
    // The map now names the singers at the table instead of its own, and the groups and the
    // girlfriend are emptied, so that the song is performed by these two alone.
    map.myPlayer = defaultPlayer;
    map.opPlayer = opponent;
    map.girlFriendPlayer = nullptr;
    map.myPlayers = map.opPlayers = map.girlFriendPlayers = {};
    map.isAllowChangeCharacter = false;
    map.listStartAnimation = map.listEndAnimation = {};
    map.listLoseAnimation = {videoPlayerEndGame};
    if (!map.food) map.food = GetFood(listFoodDefault, *opponent);
    for (auto& disk : disks) SetShown(disk->touch, false);
    rows.Rise();
}

// Straight-line distance in red, green and blue, without alpha: pure red and pure green are about
// 1.41 apart.
static float ColorDistance(Colour a, Colour b) { return std::hypot(a.r - b.r, a.g - b.g, a.b - b.b); }

Asset<Food> FoodGameController::GetFood(const std::vector<Asset<Food>>& foods, const Character& opponent) {
    // Without this, Random::Below would get 0, or min_element's end would be dereferenced.
    if (foods.empty()) return nullptr;
    if (!opponent.isCustomHealthBarColor) return foods[Random::Below(int(foods.size()))];
    return *std::ranges::min_element(foods, {},
                                     [&opponent](auto& food) { return ColorDistance(food->color, opponent.healthBarColor); });
}

// Whatever the stage says, each mistake costs one point.
DamageRules FoodGameController::UsualDamage() const {
    DamageRules rules;
    rules.damageReceivedWhenMissNote = rules.damageReceivedWhenPressWrongNote = 1;
    return rules;
}

// Sets the maximum only. In this class the current health is set at the start of the series and by
// eating.
void FoodGameController::ResetHealth() { health.SetMaxHealth(float(GameConfig::MAX_HEALTH_FOOD_SONG)); }

void FoodGameController::PreGameOver() {
    // So that the animation is shown after each defeat.
    if (auto* control = videoPlayerEndGame->Get<InGameAnimationControl>()) control->isPlayed = false;
    GameController::PreGameOver();
}

void FoodGameController::OnSongWon() { StartRoutine(ServeRoutine()); }

Routine FoodGameController::ServeRoutine() {
    Disk& disk = *currentDisk;
    stageCamera->ZoomBack(LEAP);
    for (auto& row : rows.All()) FadeAway::Hide(*row->object);
    isLevelLoaded = isStageReady = false;
    SceneObject* singer = opponent->object;
    // Leap expects a place relative to the singer's parent, so the distance in the world is added
    // to the present place. A singer at local x = 0 and world x = 3 reaches a plate at world x =
    // -1 by going to local x = -4.
    Leap(*opponent, singer->at + disk.object->WorldAt() - singer->WorldAt(), singer->scale * 0.2f);
    co_yield Seconds(LEAP);
    opponent->object->Destroy();
    // The dish has to be taken from the stage before stage.Clear, and its health worked out before
    // DealDisk, which changes the difficulty that GetFoodHealth reads.
    disk.food = mapData->food;
    disk.health = GetFoodHealth();
    disk.ShowFood();
    stage.Clear();
    DealDisk(disk);
    currentDisk = nullptr;
    if (flow.IsLeft()) co_return;
    flow.Enter(PREPARING);
    Rest();
    // totalDisk grows when a dish is eaten, not when it is served, so the hint returns until the
    // first bite.
    SetShown(eatHint, DataTransaction::Instance()->totalDisk == 0);
}

int FoodGameController::GetFoodHealth() const {
    // The cast drops the fraction of the speed: difficulty 2 at a speed of 1.5 gives 2 + 1 plus
    // the default.
    return int(CurrentPlay::ins->gameDifficultMode()) + int(speed.GetSpeedRate()) + GameConfig::DEFAULT_HEALTH_INCREASE_FOOD;
}

// ---- eating
void FoodGameController::EatFood(Disk& disk) {
    GameLog::Log("OnEatFood");
    DataTransaction& last = *DataTransaction::Instance();
    last.isMostDisks = PlayerDataKeys::SaveHighScore(GameMode::Food, "disk", ++last.totalDisk);
    isTableReady = false;
    SetShown(eatHint, false);
    StartRoutine(PlayEatRoutine(&disk));
}

Routine FoodGameController::PlayEatRoutine(Ref<Disk> disk) {
    bite->sprite = disk->sprFood->sprite;
    bite->object->SetWorldAt(disk->object->WorldAt());
    bite->object->SetActive(true);
    // ServeRoutine has already dealt this plate its next song, so it can be covered at once.
    disk->Close();
    MoveWorldTo(bite->object, videoPlayerEat->WorldAt() + Vec{0, 1.2f}, 0.5f).With(Ease::IN_OUT_QUAD);
    co_yield Seconds(0.5f);
    bite->object->SetActive(false);
    health.SetPlayerHealth(health.currentHealth + disk->health);
    if (!mapData) { // otherwise the next song has begun
        ShowGuest(videoPlayerEat);
        Ref<Animator> clip = videoPlayerEat->Get<Animator>();
        // A song that begins meanwhile hides the clip through ShowGuest. Waiting only for the
        // clip's end could then leave isTableReady false for good.
        co_yield Until([clip] { return !clip->IsActive() || clip->StateTime() >= 1; });
        if (clip->IsActive()) ShowGuest(waiting); // otherwise the next song has begun
    }
    isTableReady = true;
}
