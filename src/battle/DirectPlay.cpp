/*
 * Drives a battle without menus or real time. Open picks mode, song and difficulty and loads the
 * scene, Play steps the engine in fixed frames until the battle is over, and Report then reads the
 * result from the battle that is still there. All of them find the battle through
 * GameController::THIS, which may be empty while a scene loads.
 */
#include "battle/DirectPlay.h"
#include "battle/GameController.h"
#include "battle/MusicController.h"
#include "core/PlayMode.h"
#include "engine/Engine.h"
#include "engine/Log.h"
#include "engine/Scenes.h"
#include "engine/data/Json.h"
#include "songs/LevelController.h"
#include "songs/SongSeries.h"

Result DirectPlay::Open(const std::string& song, const std::string& difficulty, const std::string& scene) {
    constexpr std::string_view NAMES[] = {"easy", "normal", "hard", "hell"};
    auto name = std::ranges::find(NAMES, difficulty);
    if (name == std::end(NAMES))
        return Result::Failed(Join("there is no difficulty \"", difficulty, "\": it is easy, normal, hard or hell"));
    LevelController& level = *LevelController::ins;
    CurrentPlay& play = *CurrentPlay::ins;
    const PlayMode* asked = PlayMode::OfScene(scene);
    // The mode counts only if it names exactly this scene; otherwise the song is played as in free
    // play.
    GameMode mode = asked && asked->scene == scene ? asked->mode.value_or(GameMode::FreePlay) : GameMode::FreePlay;
    level.SetGameMode(mode);
    if (!level.GetSong(song)) return Result::Failed(Join("there is no song \"", song, "\""));
    // The place in NAMES becomes the difficulty, so NAMES must keep the order of DifficultMode.
    play.ChooseDifficulty(DifficultMode(name - NAMES));
    SongSeries::ins->StartGame(mode, song);
    Scenes::Load(scene.empty() ? play.GetSceneGameName() : scene);
    return {};
}

bool DirectPlay::IsOver() {
    auto battle = GameController::THIS;
    // Without a battle this is false, so Play goes on stepping while the scene loads.
    return battle && battle->gameState.IsOver();
}

// Quitting the engine ends the run without an error, too; only a song that stands still is a
// failure.
Result DirectPlay::Play() {
    constexpr double FRAME = 1. / 60, PATIENCE = 60; // seconds of game time
    std::optional<double> before;
    Ref<GameController> begun; // the battle that has already run for a frame
    // Counts game time since the song time last changed. At 60 frames a second, the patience lasts
    // for about 3600 steps, loading included.
    for (double still = 0; !IsOver() && !Engine::IsQuitting(); still += FRAME) {
        Ref<GameController> battle = GameController::THIS;
        if (battle && battle == begun && !battle->song) // in this mode players choose the song during the battle
            battle->DebugNextGame(LevelController::ins->currentSongId);
        begun = battle;
        Engine::Step(FRAME, false);
        if (still > PATIENCE)
            return Result::Failed(Join("the song has stood still for ", PATIENCE,
                                       " seconds: an error before this says why, or it waits for a touch"));
        // Any change counts as progress: the first time after loading, and also a jump backwards.
        if (std::optional<double> now = Time(); now != before) {
            before = now;
            still = 0;
        }
    }
    return {};
}

std::optional<double> DirectPlay::Time() {
    auto battle = GameController::THIS;
    return battle && battle->isLevelLoaded ? std::optional(battle->clock.songTime) : std::nullopt;
}

namespace {
struct PlayReport {
    std::string song, difficulty, rating;
    PlayScore score;
    int topPercent = 0;
    float accuracy = 0, health = 0, played = 0;
    bool won = false;

    void Describe(Fields& fields) {
        // The counts of the score are written beside the other fields, not as a nested object.
        fields(FIELD(song))(FIELD(difficulty))(FIELD(won))("score", score.points)("perfect", score.perfectCount);
        fields("good", score.goodCount)("cool", score.coolCount)("bad", score.badCount)("miss", score.missCount);
        fields("longestCombo",
               score.longestCombo)(FIELD(accuracy))(FIELD(topPercent))(FIELD(rating))(FIELD(health))(FIELD(played));
    }
};
} // namespace

std::string DirectPlay::Report() {
    auto battle = GameController::THIS;
    // Before a song is chosen there is nothing to report, but the output stays valid JSON.
    if (!battle || !battle->song) return "{}";
    const PlayScore& score = battle->Score();
    PlayReport report{.song = battle->song->id,
                      .difficulty = std::string(NameOf(battle->matchRecord->Difficulty)),
                      .rating = score.GetRatingFC(),
                      .score = score,
                      .topPercent = score.TopPercent(),
                      .accuracy = score.GetAccuracy(),
                      .health = battle->health.currentHealth,
                      .played = float(battle->musicController->GetCurrentTimePlay()),
                      .won = DataTransaction::Instance()->IsWin()};
    return ToJson(report);
}
