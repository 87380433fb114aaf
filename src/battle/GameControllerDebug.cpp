/*
 * Registers the console commands with which a tester skips time, jumps to the next event, replays
 * the song in another mode, changes singers or ends the play. AddDebugCommands binds the names,
 * and nearly all the work goes through GameController::THIS. Commands that change mode or singers
 * store the choice first and then call ReplayLevel, while jumps in time meet in SkipTime.
 */
#include "battle/GameController.h"
#include "battle/MusicController.h"
#include "battle/ground/StageVideos.h"
#include "core/GameLog.h"
#include "core/config/TestGameConfig.h"
#include "core/storage/InUseSlot.h"
#include "core/storage/ProfileStorage.h"
#include "engine/PerRun.h"
#include "engine/Resources.h"
#include "engine/Scenes.h"
#include "engine/debug/Console.h"
#include "songs/LevelController.h"
#include "songs/SongSeries.h"
#include "stage/MapData.h"
#include "stage/cosmetics/SelectedCharacterResource.h"
#include "stage/events/DataEventHandler.h"
#include "stage/triggers/TimeMusicTrigger.h"
#include <stdexcept>

// Console commands for testers of a running battle.

static double TimeOf(const NoteEventData& event, const MusicController& music) {
    // A negative field means it wasn't given: the start time counts first, then the step, then the
    // beat. With curStep -1 and curBeat 8 the event lies at step 32.
    if (event.startTime >= 0) return event.startTime;
    int step = event.curStep >= 0 ? event.curStep : event.curBeat * 4;
    // Walks forward from the present in hundredths of a second until the step is reached, so a
    // step already passed yields the present time, and one beyond the song stops at about EndTime.
    double time = music.GetCurrentTimePlay();
    while (time < music.EndTime() && music.GetStepAtTime(time) < step) time += 0.01;
    return time;
}

// Jumps to shortly before the song's next event or timed trigger.
static void SkipToNextEvent() {
    auto config = Resources::Load<TestGameConfig>("TestGameConfig");
    auto* handler = GameController::THIS->mapData->Get<DataEventHandler>();
    const NoteEventData* event = handler ? handler->GetNextEvent(config->skipEventList) : nullptr;
    // Timed triggers are looked at only when there is also a next event.
    if (!event) return;
    const MusicController& music = *GameController::THIS->musicController;
    double now = music.GetCurrentTimePlay(), next = std::min(TimeOf(*event, music), music.EndTime());
    for (TimeMusicTrigger* trigger : Scenes::FindAll<TimeMusicTrigger>())
        if (trigger->timeTrigger > now) next = std::min(next, double(trigger->timeTrigger));
    // With now at 30, the target at 42.5 and an offset of 2, the song moves on by 10.5 seconds.
    GameController::THIS->SkipTime(float(next - now) - config->timeOffsetEventSkip);
}

// ---- another play
static void PlayIn(GameMode mode) {
    SongRef song = GameController::THIS->song;
    if (!song) throw std::runtime_error("no song is being played");
    SongSeries::ins->StartGame(mode, song->id);
    GameController::THIS->flow.ReplayLevel();
}

void GameController::DebugSwapCharacter() {
    // The choice is flipped even when no stage is loaded.
    CurrentPlay::ins->ChooseSide(!CurrentPlay::ins->choices().isSwapCharacter);
    if (THIS && THIS->mapData) THIS->mapData->SwapCharacter();
}

// Every other call gives both sides singers by chance, new ones each time; the calls between return to the stages' own.
static void ChangeCharacter() {
    static bool isByChance = PerRun(isByChance, false);
    static int index = PerRun(index, 0);
    isByChance = !isByChance;
    if (isByChance) {
        // The log shows the index before it is raised: the first call logs 0 and selects with 1.
        LogInfo("Random character index ", index);
        SelectedCharacterResource::Instance()->SelectCharacters(++index);
    } else
        InUseSlot::ClearInUseCharacters();
    GameController::THIS->flow.ReplayLevel();
}

void GameController::AddDebugCommands() {
    // THIS is read when a command runs, not when it is added, so the commands act on whichever
    // battle is current then.
    Console::Add("dst", "Debug Skip Time", [](float seconds) { THIS->SkipTime(seconds); });
    Console::Add("DebugSkipToNextEvent", "Skip to the next event of the stage", SkipToNextEvent);
    Console::Add("DebugEndGame", "End the song", [] { THIS->flow.EndSong(); });
    Console::Add("DebugNextGame", "Play the song at this place of the list", [](int place) { THIS->DebugNextGame(place); });
    Console::Add("DebugGameOver", "Lose all health", [] {
        // Taking away exactly the present health leaves 0, which makes Health raise onDie.
        if (Console::isAllowed && THIS->isLevelLoaded) THIS->health.Decrease(THIS->health.currentHealth);
    });
    Console::Add("DebugSwapCharacter", "Sing for the other side", DebugSwapCharacter);
    Console::Add("DebugChangeCharacter", "Play on with other singers", ChangeCharacter);
    Console::Add("DebugFreePlayGame", "Play the song in free play", [] { PlayIn(GameMode::FreePlay); });
    Console::Add("DebugNoteUpGame", "Play it with rising notes", [] { PlayIn(GameMode::FreePlayNoteUp); });
    Console::Add("DebugShootingGame", "Play it by shooting", [] { PlayIn(GameMode::FreePlayShottingGame); });
    Console::Add("DebugTwoBopsterGame", "Play it with two players", [] { PlayIn(GameMode::TwoBopster); });
    Console::Add("DebugLandscapeGame", "Play it in landscape", [] { PlayIn(GameMode::FreePlayLandscape); });
    Console::Add("AutoPlay", "Let the song play itself", [] { GameConfig::AUTO_PLAY = true; });
    Console::Add("StopAutoPlay", "Play it yourself again", [] { GameConfig::AUTO_PLAY = false; });
}

// Moves relative to the present time, back if `seconds` is negative. The videos get the same
// shift, or they would drift from the song.
void GameController::SkipTime(float seconds) {
    SeekToTime(musicController->GetCurrentTimePlay() + seconds);
    if (mapData) StageVideos::Move(*mapData, seconds);
}
