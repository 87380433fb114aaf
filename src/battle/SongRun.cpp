/*
 * Runs a song without menus by driving the engine itself. Open checks the names, sets up mode and
 * difficulty and loads the scene; Play then steps the engine in fixed frames until the battle is
 * over, using Time to see whether the song moves on. Report reads the figures from the battle that
 * is still there, so it belongs after Play and before another scene is loaded.
 */
#include "battle/SongRun.h"
#include "battle/GameController.h"
#include "battle/MusicController.h"
#include "core/PlayMode.h"
#include "engine/Engine.h"
#include "engine/Log.h"
#include "engine/Scenes.h"
#include "engine/data/Json.h"
#include "songs/LevelController.h"

Result SongRun::Open(const std::string& song, const std::string& difficulty, const std::string& scene) {
    // The index becomes the DifficultMode below, so the order must be the same: "hard" is 2.
    constexpr std::string_view NAMES[] = {"easy", "normal", "hard", "hell"};
    auto name = std::ranges::find(NAMES, difficulty);
    if (name == std::end(NAMES))
        return Result::Failed(Join("there is no difficulty \"", difficulty, "\": it is easy, normal, hard or hell"));
    LevelController& level = *LevelController::ins;
    CurrentPlay& play = *CurrentPlay::ins;
    const PlayMode* asked = PlayMode::OfScene(scene);
    // A mode is taken over only from an exact match of the scene's name; otherwise, or if the mode
    // has none, it is free play.
    GameMode mode = asked && asked->scene == scene ? asked->mode.value_or(GameMode::FreePlay) : GameMode::FreePlay;
    level.SetGameMode(mode);
    if (!level.GetSong(song)) return Result::Failed(Join("there is no song \"", song, "\""));
    play.ChooseDifficulty(DifficultMode(name - NAMES));
    level.StartGame(mode, song);
    Scenes::Load(scene.empty() ? play.GetSceneGameName() : scene);
    return {};
}

bool SongRun::IsOver() {
    auto battle = GameController::THIS;
    return battle && (battle->gameState == GameController::PRE_GAME_OVER || battle->gameState == GameController::GAME_OVER);
}

Result SongRun::Play() {
    // Frames are counted, not real time: the limit is about 3600 steps without progress, however
    // fast they run.
    constexpr double FRAME = 1. / 60, PATIENCE = 60; // seconds of game time
    std::optional<double> before;
    Ref<GameController> begun; // the battle that has already run for a frame
    for (double still = 0; !IsOver() && !Engine::IsQuitting(); still += FRAME) {
        Ref<GameController> battle = GameController::THIS;
        // Waits until the battle has been through one step, so that it has had a chance to set
        // itself up before a song is chosen.
        if (battle && battle == begun && !battle->song) // in this mode players choose the song during the battle
            battle->DebugNextGame(LevelController::ins->currentSongId);
        begun = battle;
        Engine::Step(FRAME, false);
        if (still > PATIENCE)
            return Result::Failed(Join("the song has stood still for ", PATIENCE,
                                       " seconds: an error before this says why, or it waits for a touch"));
        // Having no time yet also counts as a value: the first time after loading differs from
        // none and resets the count, while loading itself counts as standing still.
        if (std::optional<double> now = Time(); now != before) {
            before = now;
            still = 0;
        }
    }
    return {};
}

std::optional<double> SongRun::Time() {
    auto battle = GameController::THIS;
    // Until the level is loaded there is no time to tell, even if a battle exists.
    return battle && battle->isLevelLoaded ? std::optional(battle->clock.songTime) : std::nullopt;
}

namespace {
struct PlayReport {
    std::string song, difficulty, rating;
    int score = 0, perfect = 0, good = 0, cool = 0, bad = 0, miss = 0, longestCombo = 0, topPercent = 0;
    float accuracy = 0, health = 0, played = 0;
    bool won = false;

    // ToJson takes the fields from here, so a new figure must be listed too.
    void Describe(Fields& fields) {
        fields(FIELD(song))(FIELD(difficulty))(FIELD(won))(FIELD(score))(FIELD(perfect))(FIELD(good))(FIELD(cool))(FIELD(bad))(
            FIELD(miss))(FIELD(longestCombo))(FIELD(accuracy))(FIELD(topPercent))(FIELD(rating))(FIELD(health))(FIELD(played));
    }
};
} // namespace

std::string SongRun::Report() {
    auto battle = GameController::THIS;
    // Still valid JSON when there is no battle, or no song chosen in it.
    if (!battle || !battle->song) return "{}";
    PlayReport r;
    r.song = battle->song->id;
    r.difficulty = NAMES_OF<DifficultMode>[int(battle->matchRecord->Difficulty)];
    r.won = battle->gameState == GameController::PRE_GAME_OVER;
    const PlayScore& score = battle->Score();
    r.score = score.points;
    r.perfect = score.perfectCount;
    r.good = score.goodCount;
    r.cool = score.coolCount;
    r.bad = score.badCount;
    r.miss = score.missCount;
    r.longestCombo = score.longestCombo;
    r.accuracy = score.GetAccuracy();
    r.topPercent = score.TopPercent();
    r.rating = score.GetRatingFC();
    r.health = battle->health.currentHealth;
    r.played = float(battle->musicController->GetCurrentTimePlay());
    return ToJson(r);
}
