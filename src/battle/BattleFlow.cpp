/*
 * Leads a play through its states: count-in, music, interruptions, defeat or victory, and the
 * result screen. Begin prepares a song, and StartFrom and CountIn start the countdown routine,
 * which enters PLAYING and starts the music. Pauses stop that routine and the stage's clips; going
 * on leads through a new count-in, often after Rewind. At the end, EndSong, PreGameOver and
 * BreakOff leave the running state, and scores and results go through handOver. Most functions
 * check gameState first, so calls that come late or twice do nothing.
 */
#include "battle/BattleFlow.h"
#include "ads/Banner.h"
#include "audio/AudioManager2.h"
#include "battle/GameController.h"
#include "battle/MusicController.h"
#include "battle/PreGameOverController.h"
#include "battle/display/HealthBar.h"
#include "battle/display/PlayerHealth2.h"
#include "battle/display/SongFinale.h"
#include "battle/ground/StageCamera.h"
#include "battle/ground/StageVideos.h"
#include "battle/lucky/LuckyItemManager.h"
#include "core/GameLog.h"
#include "core/PlayMode.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/text/TextTranslator.h"
#include "core/ui/CommonPopup.h"
#include "core/ui/FadeAway.h"
#include "core/util/DelayedAction.h"
#include "engine/Resources.h"
#include "engine/Scenes.h"
#include "engine/Time.h"
#include "engine/draw/Animator.h"
#include "engine/platform/BluetoothAudioDetector.h"
#include "engine/platform/Haptics.h"
#include "engine/sound/Sound.h"
#include "match/ActiveBoostState.h"
#include "songs/CurrentPlay.h"
#include "songs/Weeks.h"
#include "stage/MapData.h"
#include "stage/cosmetics/IntroData.h"

void BattleFlow::Enter(GameState::Value next) {
    battle.gameState.value = next;
    if (!battle.gameState.IsOn()) battle.musicController->PauseMusic();
}

bool BattleFlow::IsHeldByAbsence() const {
    return battle.gameState == PAUSE && pausedBy == APPLICATION && battle.IsReadyToStart();
}

// ---- the music starts
void BattleFlow::WatchAudioOutput() {
    Sound::onDeviceChanged.Add(&battle, [this] { OnAudioOutputChanged(); });
}

// Clears what the previous song left behind: its countdown, the clips' remembered speeds, and
// isResultShown, which would otherwise keep this song from getting a result.
void BattleFlow::Begin() {
    countdown.Stop();
    stoppedAnimators.clear();
    Enter(PREPARING);
    canTouchedNote = true;
    isResultShown = false;
    pausedBy = PLAYER;
    handOver.CreateMatchRecord();
    handOver.LogSongStartEvent();
}

void BattleFlow::ShowNotes(bool areShown) {
    for (NoteSide& side : battle.sides) (areShown ? FadeAway::Show : FadeAway::Hide)(*side.container);
}

void BattleFlow::StartFrom(double time) {
    ShowNotes(true);
    battle.LoadNoteTimeDelayConfig();
    battle.musicController->PauseMusic();
    battle.SeekToTime(time, false);
    // Sets the clock back by the notes' travel time, so that they start at full distance. With 10
    // units at 5 units a second, a start at 30 sets songTime to 28; with no delay, a note at 30 is
    // then 10 units ahead.
    battle.clock.songTime = time - battle.clock.TimeMoving();
    // A paused play stays paused here; ResumeGame counts in later.
    if (battle.gameState != PAUSE) CountIn();
}

void BattleFlow::Rewind(double seconds) {
    // During a count-in the song time is still before the music's start.
    double from = std::max(battle.clock.songTime, battle.clock.musicStart);
    // With songTime 28 and musicStart 30 during a count-in, going back 3 seconds leads to 27, not
    // 25. The song's own start is the earliest target.
    double to = std::max(double(battle.musicController->currentSong.startTime), from - seconds);
    StageVideos::Move(*battle.mapData, to - from);
    battle.hits->undyingEndTime = to + GameConfig::TIME_UNDYING_AFTER_REVIVAL;
    // Leaves PAUSE or GAME_OVER first, because StartFrom doesn't count in while the state is
    // PAUSE.
    Enter(PREPARING);
    StartFrom(to);
}

void BattleFlow::CountIn() {
    Enter(PREPARING);
    canTouchedNote = true;
    Banner::Hide();
    // An older countdown must not go on beside the new one, or both would start the music.
    countdown.Stop();
    countdown = battle.StartRoutine(StartCountdownRoutine());
}

// While PLAYING, the music's own position counts. Before that, the sum is the rest of the count-in
// plus the notes' run-up: 0.4 seconds left, musicStart 30 and songTime 28 give 2.4.
double BattleFlow::UntilMusic() const {
    const BattleClock& clock = battle.clock;
    if (battle.gameState == PLAYING) return clock.musicStart - battle.musicController->GetCurrentTimePlay();
    return countInEnd - Time::game + clock.musicStart - clock.songTime;
}

Routine BattleFlow::StartCountdownRoutine() {
    constexpr double SHORTEST = 2, LONGEST = 3; // seconds; longer if the first notes need more time to arrive
    double countIn = std::clamp<double>(IntroData::STEPS * battle.musicController->timePerBeat(), SHORTEST, LONGEST);
    BattleClock& clock = battle.clock;
    // After a pause at 50 in a song whose music set in at 30, this gives 50, so the music goes on
    // from where the notes stand. During a run-up, songTime is still smaller and musicStart stays.
    clock.musicStart = std::max(clock.musicStart, clock.songTime);
    // The notes' run-up is part of the count-in. If the count-in takes 2.4 seconds and the run-up
    // 2, notes rest for 0.4; a run-up of 3.5 seconds starts at once and makes the whole wait
    // longer.
    countInEnd = Time::game + std::max(0., countIn - (clock.musicStart - clock.songTime));
    // Raised after musicStart and countInEnd are set, since listeners may ask UntilMusic.
    onCountIn.Raise();
    co_yield Until([this] { return Time::game >= countInEnd; });
    // Must be read before Enter(PLAYING), after which UntilMusic calculates from the music's
    // position. If this frame comes 0.01 seconds late, the wait is shorter by as much.
    double wait = UntilMusic();
    Enter(PLAYING);
    battle.musicController->PlayMusic(wait);
    if (wait > 0) co_yield Seconds(wait); // the stage starts to move together with the music
    ResumeStageMedia();
    bool& hasStar = ActiveBoostState::isInUse[ActiveBoostState::LuckyStar];
    if (!hasStar || !LuckyItemManager::ins) co_return;
    // This routine runs again after each pause, so the boost is used up here and gives one star.
    // Without a LuckyItemManager it stays unused.
    hasStar = false;
    LuckyItemManager::ins->GenerateLuckyItem(LuckyItemType::LuckyStarItemBoost);
}

// ---- interruptions
void BattleFlow::PauseTutorial() {
    if (battle.gameState == PLAYING) Enter(PAUSE_TUTORIAL);
}

void BattleFlow::ResumeTutorial() {
    if (battle.gameState != PAUSE_TUTORIAL) return;
    Enter(canTouchedNote ? PLAYING : PAUSE); // the player may have paused during the lesson
    if (battle.gameState == PLAYING) battle.musicController->PlayMusic();
}

// During a lesson the state stays PAUSE_TUTORIAL and canTouchedNote alone remembers the pause;
// ResumeTutorial then enters PAUSE instead of PLAYING.
void BattleFlow::PauseGame() {
    pausedBy = PLAYER;
    canTouchedNote = false;
    PauseStageMedia();
    if (!battle.gameState.IsOn()) return; // the music has stopped already, and the end of a song can't be paused
    Enter(PAUSE);
    countdown.Stop();
}

void BattleFlow::ResumeGame() {
    canTouchedNote = true;
    if (battle.gameState.IsOn()) return;
    if (battle.gameState == PAUSE) {
        Enter(PREPARING);
        if (battle.IsReadyToStart()) return GoOnAfterPause(); // otherwise startGame counts in, once all is ready
    }
    // Reached when there is no pause to end, as during a lesson or the closing scenes, or when the
    // play isn't ready yet. The stage moves again, but the music isn't started here.
    ResumeStageMedia();
}

// The sound output may have changed during the pause. If its delay is shorter now, some notes have already passed their line, so
// the song goes back a little.
void BattleFlow::GoOnAfterPause() {
    double before = battle.clock.delay;
    battle.LoadNoteTimeDelayConfig();
    // If the delay falls from 0.2 to 0.05 seconds, a note that was 0.1 seconds before its line is
    // suddenly 0.05 past it. With an equal or longer delay no note jumps ahead, so a count-in is
    // enough.
    battle.clock.delay < before ? Rewind(GameConfig::TIME_MUSIC_ROLLBACK_AFTER_REVIVAL) : CountIn();
}

void BattleFlow::ResumeGameAndGetReward() {
    // Outside a pause, or before all is ready, this is a plain ResumeGame with neither star nor
    // rewind.
    if (battle.gameState != PAUSE || !battle.IsReadyToStart()) return ResumeGame();
    if (auto items = LuckyItemManager::ins) items->GenerateLuckyItem(LuckyItemType::LuckyStarItemBoost);
    Rewind(GameConfig::TIME_MUSIC_ROLLBACK_AFTER_REVIVAL);
}

void BattleFlow::Interrupt(Cause cause) {
    // A play that is paused already keeps its cause, so returning to the application doesn't end a
    // pause that the player chose.
    if (!battle.gameState.IsOn()) return;
    battle.PauseGame();
    // Stored after the pause, because PauseGame sets pausedBy to PLAYER.
    pausedBy = cause;
}

void BattleFlow::OnPaused(bool isAway) {
    if (isAway) return Interrupt(APPLICATION);
    if (battle.gameState == PAUSE && pausedBy == APPLICATION) ResumeGame();
}

void BattleFlow::OnAudioOutputChanged() {
    // A second change while the dialog is open finds the play paused and stops here, so no second
    // dialog appears.
    if (!battle.IsReadyToStart() || !battle.gameState.IsOn()) return;
    Interrupt(SOUND_OUTPUT);
    auto goOn = [this, isThere = Ref<GameController>(&battle)] {
        CommonPopup::ins()->Hide();
        // The battle may be gone by the time the player answers. isThere must be tested first,
        // since the other conditions read members through `this`.
        if (!isThere || battle.gameState != PAUSE || pausedBy != SOUND_OUTPUT) return;
        Rewind(GameConfig::TIME_MUSIC_ROLLBACK_AFTER_REVIVAL);
    };
    CommonPopup::ins()->Show("", Translated("You have just changed audio device output, please wait a moment to continue"),
                             {{Translated("OK"), goOn}}, false);
}

void BattleFlow::StartSlowMotion() {
    // Stops the timer of an earlier call, which would otherwise end this slow motion too soon.
    // SetSlowMotionInTime therefore starts its own timer after this call.
    slowMotion.Stop();
    Time::scale = 0.5f;
}

void BattleFlow::FinishSlowMotion() { Time::scale = 1; }

void BattleFlow::SetSlowMotionInTime(int seconds) {
    StartSlowMotion();
    slowMotion = battle.StartRoutine(DelayedAction::WaitThenInvoke(float(seconds), [this] { FinishSlowMotion(); }));
}

void BattleFlow::PauseStageMedia() {
    // A second pause must not record speeds again: the clips stand at 0 by now, and their usual
    // speeds would be lost.
    if (!battle.mapData || !stoppedAnimators.empty()) return;
    StageVideos::Pause(*battle.mapData);
    for (Animator* animator : battle.mapData->object->GetAllBelow<Animator>())
        stoppedAnimators.emplace_back(animator, std::exchange(animator->speed, 0.f));
}

void BattleFlow::ResumeStageMedia() {
    // Empties the list before the loop, so the next pause records afresh. Clips that have vanished
    // since the pause are skipped.
    for (auto& [animator, speed] : std::exchange(stoppedAnimators, {}))
        if (animator) animator->speed = speed;
    if (battle.mapData) StageVideos::Resume(*battle.mapData);
}

// ---- the end
// A new player's first song counts as a passed week, however it ends.
bool BattleFlow::PassFirstSong() {
    // Reads and clears the flag in one step, so a second call returns false.
    if (!std::exchange(PlayerDataKeys::isPlayingTutorial, false)) return false;
    Weeks::PassWeek(battle.song->week, GameMode::StoryMode);
    handOver.RecordFirstSong();
    return true;
}

// Two dialogs can follow a won song and its closing scenes: one after a new player's first song, and one, only once, for players
// who listen over Bluetooth.
SceneObject* BattleFlow::MakeClosingDialog(bool isFirstSong) const {
    const char* scene = nullptr;
    if (isFirstSong)
        scene = "maps/TutorialWinDialogCanvas";
    else if (GameConfig::ADJUST_LATENCY_ENABLE > 0 && !PlayerDataKeys::IsAdjustLatencyDialogShown() &&
             battle.song->id != Song::TutorialId && PlayMode::Of(CurrentPlay::ins->gameMode()).hasLatencyHint &&
             BluetoothAudioDetector::IsBluetoothOutput()) {
        // A first song takes the other branch, so it doesn't use up this hint.
        PlayerDataKeys::SetAdjustLatencyDialogShown(true);
        scene = "maps/TutorialAdjustLatencyAudioCanvas";
    }
    return scene ? Resources::Spawn(scene) : nullptr;
}

void BattleFlow::ShowScenes(bool isWon, Callback whenOver) {
    ShowNotes(false);
    Banner::Show();
    battle.animations.PlayAfterSong(isWon, [this, whenOver = std::move(whenOver)] {
        // The player may leave during the closing scenes; what was to follow, such as the result
        // or the revival offer, must not appear then.
        if (isLeft) return;
        AudioManager2::Instance()->StopBGM();
        whenOver();
    });
}

void BattleFlow::EndSong() {
    if (battle.gameState != PLAYING) return;
    GameLog::Log("Song end. Start bonus time");
    Enter(PRE_GAME_OVER);
    battle.stageCamera->FocusCharacter({});
    // All that was won is granted now, since the player may close the game during the closing scenes.
    handOver.StoreScore();
    handOver.PrepareGameResult(GameResult::WIN);
    bool isFirstSong = PassFirstSong();
    // Appended before ShowScenes, so that the dialog comes after the stage's own closing scenes.
    if (SceneObject* dialog = MakeClosingDialog(isFirstSong)) battle.mapData->listEndAnimation.push_back(dialog);
    ShowScenes(true, [this, isFirstSong] { isFirstSong ? GoToHome() : battle.OnSongWon(); });
}

void BattleFlow::PreGameOver() {
    if (battle.IsTutorial()) return battle.healthBar->UpdateBar(); // a tutorial goes on without health
    if (!battle.gameState.IsOn()) return;
    GameLog::Log("PreGameOver");
    Enter(GAME_OVER);
    // A defeat can fall into the wait between Enter(PLAYING) and the music; the countdown would
    // then set the stage in motion again.
    countdown.Stop();
    StageVideos::Pause(*battle.mapData);
    battle.stageCamera->FocusCharacter({});
    handOver.LogSongFailEvent();
    Haptics::Failure();
    battle.StartRoutine(PlayLoseSequence());
}

Routine BattleFlow::PlayLoseSequence() {
    co_yield NextFrame(); // the cause of the defeat may still be reported in this frame
    if (auto cause = PreGameOverController::Instance) co_await cause->PreGameOver(battle);
    if (battle.gameState != GAME_OVER) co_return; // the player has left meanwhile
    battle.healthBar->UpdateBar();
    ShowScenes(false, [this] { FinishLoseSequence(); });
}

void BattleFlow::FinishLoseSequence() {
    GameLog::Log("GameOver");
    onGameOver.HasListeners() ? onGameOver.Raise() : CheckAndShowRevivalPopup();
}

// With a limit of 1, the first defeat finds numRevival at 0 and allows a revival; Revival raises
// it to 1, so the next defeat doesn't. Practice mode ignores the limit.
bool BattleFlow::MayRevive() const {
    const CurrentPlay& play = *CurrentPlay::ins;
    bool isOneLeft = play.IsPracticeMode() || play.numRevival < GameConfig::NUMBER_REVIVAL_TIME;
    return battle.rules.hasRevival && isOneLeft && onRevivalOffer.HasListeners();
}

void BattleFlow::CheckAndShowRevivalPopup() { MayRevive() ? onRevivalOffer.Raise() : gameOver(); }

// Rewind leaves GAME_OVER, so a second call does nothing. With revivalHealth 60, a free revival
// gives 30; a revivalHealth of 0 means full health.
void BattleFlow::Revival(bool isFreeRevival) {
    if (battle.gameState != GAME_OVER || isResultShown) return;
    CurrentPlay::ins->numRevival++;
    float all = battle.rules.revivalHealth > 0 ? battle.rules.revivalHealth : battle.health.MAX_HEALTH;
    battle.health.SetPlayerHealth(isFreeRevival ? all / 2 : all);
    if (PlayerHealth2::ins) PlayerHealth2::ins->RecoverFull();
    Rewind(GameConfig::TIME_MUSIC_ROLLBACK_AFTER_REVIVAL);
}

void BattleFlow::gameOver() {
    if (battle.gameState != GAME_OVER || isResultShown) return;
    // Set before StoreScore and before the result is prepared.
    DataTransaction::Instance()->songScore = battle.Score().points;
    handOver.StoreScore();
    GoToResultScreen(GameResult::LOSE);
}

void BattleFlow::BreakOff() {
    if (battle.gameState != PLAYING) return;
    Enter(PRE_GAME_OVER);
    battle.stageCamera->FocusCharacter({});
    handOver.StoreScore();
    GoToResultScreen(GameResult::CHALLENGE_BROKEN);
}

void BattleFlow::GoToResultScreen(GameResult result) {
    ActiveBoostState::ResetBoosts();
    // The first call wins: later ones neither prepare another result nor load the screen twice.
    if (std::exchange(isResultShown, true)) return;
    handOver.PrepareGameResult(result);
    onSongEnded.Raise();
    battle.StartRoutine(ShowResult());
}

Routine BattleFlow::ShowResult() {
    const std::string& own = battle.rules.resultScene;
    auto result = Scenes::LoadInBackground(own.empty() ? battle.SCENE_GAME_RESULT() : own);
    Ref<SongFinale> finale = Scenes::Find<SongFinale>();
    // Loads while the finale still plays, and waits until both are done or the load is dropped.
    co_yield Until([=] { return result->isDropped || (result->progress >= SceneLoad::READY && (!finale || !finale->IsOn())); });
    if (result->isDropped || isLeft) co_return;
    // The stage is taken along before the result scene may become active.
    if (finale) finale->TakeStageAlong();
    result->mayActivate = true;
}
