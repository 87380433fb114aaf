/*
 * Runs the scene of a battle. StartSong resets what the last song left and loads the stage in a
 * routine; when chart, music and stage are ready, startGame hands over to the flow. From then on
 * Update advances the notes to the time of each touch before that touch is handled, so hits are
 * judged by their own time and not by the frame. The shared clock.songTime drives notes and stage;
 * PlayTo only moves it forwards, while lessons and jumps set it directly.
 */
#include "battle/GameController.h"
#include "ads/Banner.h"
#include "audio/AudioManager2.h"
#include "audio/MusicPlayer.h"
#include "battle/MusicController.h"
#include "battle/display/GameUI.h"
#include "battle/display/HealthBar.h"
#include "battle/ground/StageCamera.h"
#include "battle/notes/TapAreaController.h"
#include "battle/touch/BotTouches.h"
#include "battle/touch/FingerTouches.h"
#include "core/GameLog.h"
#include "core/SettingController.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/text/TextTranslator.h"
#include "core/ui/CommonPopup.h"
#include "core/ui/ToastManager.h"
#include "engine/Lifecycle.h"
#include "engine/Resources.h"
#include "engine/Scenes.h"
#include "engine/Time.h"
#include "engine/Tween.h"
#include "engine/draw/Camera.h"
#include "engine/ui/Slider.h"
#include "match/ActiveBoostState.h"
#include "online/PlayerInfoController.h"
#include "songs/CurrentPlay.h"
#include "songs/LevelController.h"
#include "songs/chart/NoteRules.h"
#include "songs/delivery/AssetDeliveryDownload.h"
#include "stage/MapData.h"
#include "stage/cast/Character.h"
#include "stage/cosmetics/CharacterResource.h"
#include "stage/cosmetics/IntroData.h"
#include "stage/events/DataEventHandler.h"
#include "stage/triggers/TimeMusicTrigger.h"

COMPONENT(GameController, SceneController, Battle, IStageBattle);

void GameController::Describe(Fields& fields) {
    fields(FIELD(musicController))(FIELD(healthBar))(FIELD(mainCamera))(FIELD(stageCamera))(FIELD(background))(FIELD(tTapArea))(
        FIELD(tTapArea2))(FIELD(boxsContainer))(FIELD(defaulBoxPos))(FIELD(boxSquarePrefab))(FIELD(boxSquareLongPrefab))(
        FIELD(touchEffectPrefab))(FIELD(defaultTextScoreBonusEffect))(FIELD(comboTextEffectEachTurn))(FIELD(lyricPlace))(
        FIELD(topTransform))(FIELD(bottom1Transform))(FIELD(mapData))(FIELD(rules))(FIELD(skillContainer));
    fields.Command("SkipAnimation", &GameController::SkipAnimation)
        .Command("SkipAnimationOld", &GameController::SkipAnimationOld)
        .Command("SetSlowMotionInTime", &GameController::SetSlowMotionInTime)
        .Command("OnBtnNextClick", &GameController::OnBtnNextClick)
        .Command("OnBtnClearWeekClick", &GameController::OnBtnClearWeekClick);
}

// ---- how a play starts
void GameController::Wake() {
    effectsContainer = object;
    // Made here and not in the constructor, where a mode's override of MakeHits wouldn't be called
    // yet. The listeners below need it.
    hits = MakeHits();
    SceneController::Wake();
    GameStatic::gameController = this;
    GameLog::Log("Time loaded scene game : ", Time::real - CurrentPlay::ins->timeStartLoadGame);
    health.onChanged.Add(this, [this] {
        healthBar->UpdateBar();
        hits->OnUpdateHealthBar();
    });
    health.onDie.Add(this, [this] {
        PreGameOver(); // the health bar changes after the cause of the defeat was shown
        hits->OnUpdateHealthBar();
    });
    AddDebugCommands();
}

void GameController::Start() {
    SceneController::Start();
    flow.WatchAudioOutput();
    // The sides must exist before initGame, as preparing a song resets and measures them.
    SetUpSides();
    if (GameConfig::USE_BANNER_ADS_NO_REFRESH_IN_GAME > 0) Banner::Show();
    touches.reserve(2 * TouchSource::FINGERS);
    initGame();
}

void GameController::initGame() {
    SongRef selected = LevelController::ins->GetCurrentSong();
    if (selected) return StartSong(selected);
    // The loading screen doesn't close by itself in this scene, so it would stay forever.
    EndLoading();
    LogError("there is no song to play");
}

void GameController::StartSong(SongRef next) {
    // A song that is still loading is given up first, so that two routines never fill the same
    // battle.
    loading.Stop();
    loading = StartRoutine(BeginSong(std::move(next)));
}

Routine GameController::BeginSong(SongRef next) {
    // Covers the awaited loading as well: an error passed on by LoadSongMap ends in OnStartFailed
    // just like one from PrepareSong.
    try {
        PrepareSong(std::move(next));
        co_await LoadSongMap();
    } catch (const std::exception& error) {
        OnStartFailed(error);
    }
}

// Something that the battle or the stage needs is missing or of the wrong kind.
void GameController::OnStartFailed(const std::exception& error) {
    // Stops Update, which would otherwise work on a battle that is only half set up.
    hasStartFailed = true;
    Lifecycle::LogBrokenCall(this, "the song can't begin", error);
    AssetDeliveryDownload::Instance()->Discard(*song);
    EndLoading();
    CommonPopup* popup = CommonPopup::ins();
    if (!popup) return LeaveLoading();
    // The battle may be gone by the time the player presses the button, so the reference is
    // checked then.
    auto leave = [popup, battle = Ref<GameController>(this)] {
        popup->Hide();
        if (battle) battle->LeaveLoading();
    };
    std::string message =
        Join(Translated("This song can't be played"), "\n\n<color=#f54900>", song->id, ": ", error.what(), "</color>");
    popup->Show("", message, {{Translated("OK"), leave}}, false);
}

// Brings the battle back to its state before a song. The stage of the previous song is cleared
// while that song is still the current one, and onBattleStart comes last, when listeners can find
// the new song and its touch source.
void GameController::PrepareSong(SongRef next) {
    if (song) stage.Clear();
    song = std::move(next);
    AssetDeliveryDownload::Instance()->UnloadAllCurrentAssets(song.get());
    // Without this, IsReadyToStart could be true from the previous song while the new one loads.
    isLevelLoaded = isStageReady = isAutoPlaying = false;
    hits->undyingEndTime = Hits::LONG_AGO;
    for (NoteSide& side : sides) {
        side.score = {};
        side.lastHit = nullptr;
    }
    flow.Begin();
    PlayerInfoController::CountTimePlaySong(song->id);
    MeasureSides();
    rows.SetTapAreaTransparent();
    touchReader = MakeTouchReader();
    ChooseTouchSource();
    AudioManager2::Instance()->StopBGM();
    onBattleStart.Raise();
}

Routine GameController::LoadSongMap() {
    co_await stage.LoadSongMap();
    // The chart and the played part are known now.
    co_yield Until([this] { return isLevelLoaded && musicController->CanStartGame(); });
    LeaveWithoutNotes();
}

// A song, or the chosen part of a song, may have no notes for the player's singer. The player is told so, and returns to the
// menu.
void GameController::LeaveWithoutNotes() {
    const Song& part = musicController->currentSong;
    auto isPlayed = [&](const BoxBaseData& note) {
        // The start belongs to the part, the end doesn't: in a part from 30 to 60 seconds a note
        // at 30 counts and one at 60 doesn't. An end of 0 or less means that the part has no end.
        return notes.IsToBeHit(note) && note.start_time >= part.startTime &&
               (part.endTime <= 0 || note.start_time < part.endTime);
    };
    auto& chart = musicController->levelData.boxes; // empty: the chart couldn't be read, and another message says so
    if (chart.empty() || std::ranges::any_of(chart, isPlayed)) return;
    ToastManager::Instance()->showToast(Translated("There's nothing to hit for this singer"));
    flow.GoToHome();
}

void GameController::OnDestroyed() {
    // Both values are global and would outlast the scene, so the next one would play by itself or
    // run at the wrong speed.
    GameConfig::AUTO_PLAY = false;
    Time::scale = 1;
}

void GameController::ChooseTouchSource() {
    // Bot play takes precedence over makeTouchSource.
    if (CurrentPlay::ins->choices().isBotPlay)
        touchSource = std::make_unique<BotTouches>();
    else
        touchSource = makeTouchSource ? makeTouchSource() : std::make_unique<FingerTouches>();
}

bool GameController::IsTutorial() const {
    // Needs a song unless isPlayingTutorial is set; IsLesson checks for one first.
    return PlayerDataKeys::isPlayingTutorial || (song->id == Song::TutorialId && CurrentPlay::ins->IsStoryMode());
}

bool GameController::IsLesson() const { // players who choose rising notes can play already
    return song && song->id == Song::TutorialId && IsTutorial() && CurrentPlay::ins->gameMode() != GameMode::StoryModeNoteUp;
}

// One side, with notes that come down from above, as direction -1 means.
void GameController::SetUpSides() { sides = {{-1, tTapArea, boxsContainer, defaulBoxPos}}; }

void GameController::OnStageReady() {
    AudioManager2::Instance()->StopBGM();
    animations.DestroyStartAnimations();
    isStageReady = true;
    startGame();
}

void GameController::ApplySetting() {
    if (mapData) stage.UpdateMapSize();
    if (auto* ui = Scenes::Find<GameUI>()) ui->ApplySetting();
}

bool GameController::IsReadyToStart() const { return isLevelLoaded && isStageReady && musicController->CanStartGame(); }

// Does nothing until everything is loaded, so an early call neither counts as a play nor starts
// the count-in.
void GameController::startGame() {
    if (!IsReadyToStart()) return;
    PlayerDataKeys::IncrementSongPlayCount();
    flow.StartFrom(musicController->currentSong.startTime);
    stageCamera->PlayIntroZoom();
}

// ---- how a play runs
const BPMTick& GameController::SongClock() const { return *musicController; }
Ref<SceneObject> GameController::Receptor(int lane) const { return tTapArea->Receptor(lane); }
// Without a slider there is no shown health, which -1 tells.
float GameController::ShownHealth() const { return healthBar && healthBar->iconSlider ? healthBar->iconSlider->value : -1; }

// The lanes fill the width of the screen, so a taller screen shows more above and below them. On a wide screen there is room
// beside the lanes.
void GameController::FitCamerasToScreen() {
    float size = std::min(stageCamera->MainCameraSize(), 10.f);
    // Runs in each frame, so the stage is adapted only when the size has really changed. A camera
    // size of 12 is taken as 10.
    float before = std::exchange(baseMainCameraSize, size);
    if (size != before) OnCameraSizeChanged(before, size);
}

void GameController::OnCameraSizeChanged(float from, float to) {
    GameLog::Log("onSizeChange ", from, " -> ", to);
    if (auto* ui = Scenes::Find<GameUI>(); ui && ui->gStartGameCountDown)
        ui->gStartGameCountDown->object->at.y *= to / from; // the count-in stands above the receptors
    stage.UpdateMapSize();
}

void GameController::MeasureSides() {
    FitCamerasToScreen();
    rows.Step();
    float top = topTransform->WorldAt().y, bottom = bottom1Transform->WorldAt().y;
    for (NoteSide& side : sides) side.Measure(top * CameraScaleRatio(), bottom * CameraScaleRatio());
    // The first side sets the distance for the whole clock, so SetUpSides must fill in at least
    // one.
    clock.distanceMoving = sides[0].DistanceMoving();
}

void GameController::Update() {
    if (!song || hasStartFailed) return;
    MeasureSides();
    // Outside play the notes are placed but not stepped: they follow a change of the screen, yet
    // none can be missed.
    if ((gameState != PLAYING && gameState != PAUSE_TUTORIAL) || !flow.canTouchedNote) {
        touchSource->Wait();
        return notes.Place();
    }
    double now = musicController->GetCurrentTimePlay();
    if (gameState == PAUSE_TUTORIAL) { // the lesson may move the song a little: notes glide to their new places
        // If the song is at 10 and the lesson moves it to 9.5, a frame of 0.02 seconds goes back
        // only to 9.98. The clock is lowered here because PlayTo never does that.
        now = std::clamp(now, clock.songTime - Time::dt, clock.songTime + Time::dt);
        clock.songTime = std::min(clock.songTime, now);
    }
    touches.clear();
    touchSource->Read(*this, now, touches);
    for (const BattleTouch& touch : touches) {
        // With touches at 10.003 and 10.011 in a frame that ends at 10.016, the notes are stepped
        // to each of these times in turn. A touch can't carry them beyond the music.
        PlayTo(std::min(touch.time, now));
        touchReader->Handle(touch);
    }
    PlayTo(now);
    // Holds are measured after the last step, with the notes at the present time; drawing once
    // afterwards is enough.
    touchReader->Hold();
    notes.Place();
    // Checked last, so touches in the final frame still count.
    if (musicController->CheckEndSong()) flow.EndSong();
}

void GameController::PlayTo(double time) {
    // A touch older than the last step is handled at the time already reached, since notes can't
    // be stepped back.
    clock.songTime = std::max(clock.songTime, time);
    notes.Generate();
    notes.Step();
}

// ---- jumps in the song
void GameController::SeekToTime(double time, bool isReplay) {
    if (!isLevelLoaded) return;
    // Must run before the clock is set, because it starts from the old song time.
    ReplayStage(time);
    if (isReplay)
        for (auto* trigger : Scenes::Root()->GetAllBelow<TimeMusicTrigger>()) trigger->DebugCheckAndTrigger(time);
    musicController->SetTimePlayMusic(time);
    // Set directly, since a jump may also lead backwards.
    clock.songTime = clock.musicStart = time;
    touchReader->Clear();
    notes.SeekTo(time, isReplay);
}

// Runs the stage's timed triggers and events over which the song jumps, in their order.
void GameController::ReplayStage(double until) {
    // A jump backwards runs nothing here.
    if (until <= clock.songTime) return;
    // Collected once as references, each checked before use, because a trigger may destroy others
    // while the steps run.
    std::vector<Ref<TimeMusicTrigger>> triggers;
    for (auto* trigger : Scenes::Root()->GetAllBelow<TimeMusicTrigger>()) triggers.push_back(trigger);
    // Small steps keep triggers and events in order with each other: a jump from 10 to 12 seconds
    // takes about 120 steps. Time before the song's start is left out.
    for (double time = std::max(0., clock.songTime); time < until; time += 1. / 60) {
        for (auto& trigger : triggers)
            if (trigger) trigger->CheckAndTrigger(time);
        if (auto events = DataEventHandler::ins) events->TriggerEvent(time);
    }
    stageCamera->Settle();
}

// ---- rules of this play
void GameController::LoadNoteTimeDelayConfig() {
    std::string output = SettingController::AudioOutputInUse();
    GameLog::Log("isConnectedBluetooth : ", output.empty() ? "False" : "True");
    // The delay of the output and the offset of the map are in milliseconds, the constants in
    // seconds: 120 and 30 add 0.15. This needs mapData, so the stage must be loaded.
    clock.delay = GameConfig::DELAY_TIME_PLAY_MUSIC + GameConfig::DELAY_TIME_CUSTOM_DEFAULT +
                  (SettingController::GetTimeNoteDelay(output) + mapData->noteMappingData.dataOffsetTime) / 1000;
}

DamageRules GameController::UsualDamage() const { return {*mapData, CurrentPlay::ins->gameDifficultMode()}; }
