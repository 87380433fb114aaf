/*
 * Turns a finished play into its stored results. CreateMatchRecord starts a play by resetting the
 * two flags that let StoreScore and PrepareGameResult take effect once. PrepareGameResult fills
 * the record, judges the result and leaves the granting to the battle, for which GrantResult here
 * pays out rating, coins, week and points in turn. The steps pass figures to each other through
 * the one DataTransaction, so their order matters.
 */
#include "battle/ResultHandOver.h"
#include "audio/MusicPlayer.h"
#include "battle/GameController.h"
#include "battle/MusicController.h"
#include "core/GameClock.h"
#include "core/PlayMode.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/storage/ProfileStorage.h"
#include "engine/Random.h"
#include "match/GameActivityCenter.h"
#include "online/PlayerPPSystem.h"
#include "online/analytics/AnalyticsEventHub.h"
#include "online/board/BoardPosts.h"
#include "songs/LevelController.h"
#include "songs/SongSeries.h"
#include "songs/Weeks.h"
#include "songs/chart/NoteRules.h"
#include "stage/MapData.h"
#include "stage/cast/Character.h"
#include "stage/cosmetics/CharacterResource.h"

using SongEvents = AnalyticsEventHub::CustomGameEvents;

// Fills in only what identifies the song; mode, difficulty and figures are left to the caller.
static std::shared_ptr<MatchRecord> RecordOf(const Song& song) {
    auto record = std::make_shared<MatchRecord>();
    record->SongId = song.id;
    record->Week = song.week;
    record->WeekId = song.weekId;
    return record;
}

void ResultHandOver::CreateMatchRecord() {
    const CurrentPlay& play = *CurrentPlay::ins;
    auto record = RecordOf(*battle.song);
    record->Difficulty = play.gameDifficultMode();
    battle.matchRecord = record;
    isScoreAdded = isPrepared = false;
    // Only the SongFigures part is cleared, by assigning to that base; the transaction's other
    // fields keep their values.
    DataTransaction& last = *DataTransaction::Instance();
    static_cast<SongFigures&>(last) = {};
    // The battle and the transaction share one record, so what FillMatchRecord writes later is
    // seen through both.
    last.matchRecorder = record;
    last.hasCustomSong = play.choices().IsPartChosen();
}

void ResultHandOver::StoreScore() {
    // A second call changes nothing until CreateMatchRecord begins another play.
    if (std::exchange(isScoreAdded, true)) return;
    SongSeries& series = *SongSeries::ins;
    DataTransaction& last = *DataTransaction::Instance();
    // Read before AddScore, which may store a new high score and would make the comparison below
    // useless. With a best of 900, a series at 500 and a play of 450 points, 950 is a new best,
    // unless the song was a custom one.
    int best = series.GetHighScore(battle.BestScoreKey());
    series.AddScore(battle.Score().points, last.hasCustomSong, battle.BestScoreKey());
    last.isNewBest = series.currentScore > best && !last.hasCustomSong;
    BoardPosts::Post();
}

// StoreScore moves the play's points into currentScore, so they are added here only until then. A
// series at 500 and a play of 200 give 700 both before and after it.
int ResultHandOver::SeriesScore() const { return SongSeries::ins->currentScore + (isScoreAdded ? 0 : battle.Score().points); }

void ResultHandOver::PrepareGameResult(GameResult reached) {
    if (std::exchange(isPrepared, true)) return;
    // Comes first so that the record holds the final figures when it is reported during the
    // granting.
    FillMatchRecord();
    DataTransaction& last = *DataTransaction::Instance();
    // The judged result can differ from the one that was reached, and has to be stored before
    // IsWin is asked here and in the steps that follow.
    last.gameResult = battle.JudgeResult(reached);
    battle.matchRecord->IsWin = last.IsWin();
    // A new player's first song earns nothing but its week.
    PlayerDataKeys::isPlayingTutorial ? LogSongScoreEvent() : battle.GrantResult();
}

void ResultHandOver::GrantResult() {
    DataTransaction& last = *DataTransaction::Instance();
    // Copies the score into the transaction first: SaveRating and SubmitPlayPP read clear
    // percentage, combo and accuracy from there, not from the battle.
    static_cast<PlayScore&>(last) = battle.Score();
    SaveRating();
    GrantCoinBonus();
    // Runs before the finished game is reported, so the week's bonus and the opened weeks are
    // settled by then.
    if (last.IsWin()) ClearWeek();
    last.playerPP = SubmitPlayPP();
    if (last.IsWin()) {
        RecordFinishedGame();
        LogSongScoreEvent();
    }
    // Asks for LOSE itself instead of the lack of a win, so a result that is neither is reported
    // by neither branch.
    if (last.gameResult == GameResult::LOSE) RecordLostGame();
    BoardPosts::Post();
}

// Overwrites the figures with the present ones, so it can run many times in a song, as
// RecordProgress does. Difficulty and IsWin are set elsewhere.
void ResultHandOver::FillMatchRecord() {
    const SongSeries& series = *SongSeries::ins;
    const PlayScore& score = battle.Score();
    MatchRecord& record = *battle.matchRecord;
    record.AssignGameMode(CurrentPlay::ins->gameMode());
    record.IsClearWeek = series.IsClearWeek();
    record.IsTryWeek = series.isTryWeek;
    record.IsTimingJudged = battle.rules.isTimingJudged;
    record.Score = score.points;
    record.PerfectCount = score.perfectCount;
    record.GoodCount = score.goodCount;
    record.CoolCount = score.coolCount;
    record.MissCount = score.missCount;
    record.LongestCombo = score.longestCombo;
    // Cuts the fraction off: a health of 0.6 is recorded as 0.
    record.Health = int(battle.health.currentHealth);
    record.Accuracy = score.GetAccuracy();
    record.TopPercent = score.TopPercent();
    record.Date = GameClock::GetNow();
}

// The rating level is worked out for the result even in modes that store no ratings, and is None
// where the play doesn't count. The free play fields are filled only when the rating was stored
// and the song wasn't a custom one.
void ResultHandOver::SaveRating() {
    const CurrentPlay& play = *CurrentPlay::ins;
    DataTransaction& last = *DataTransaction::Instance();
    const std::string& song = battle.song->id;
    last.ratingLevel =
        play.IsPlayCounted() ? GetRatingLevel(last.ClearPercent(), last.GetRatingFC(), last.IsWin()) : RatingLevel::None;
    if (!battle.rules.isRated || !play.IsPlayCounted()) return;
    // Has to be read before SaveSongRating puts the new rating in its place; the transaction keeps
    // both, the old and the new.
    int before = PlayerDataKeys::GetSongRating(song, play.gameDifficultMode(), play.GetRecordMode());
    if (!PlayerDataKeys::SaveSongRating(song, play.gameDifficultMode(), int(last.ratingLevel), play.GetRecordMode())) return;
    if (last.hasCustomSong) return;
    last.ratingLevelFreePlay = last.ratingLevel;
    last.ratingLevelFreeplayBefore = RatingLevel(before);
    last.difficultModeFreePlay = play.gameDifficultMode();
    last.songIdNewRatingFreePlay = song;
}

// ---- rewards
void ResultHandOver::GrantCoinBonus() {
    const CurrentPlay& play = *CurrentPlay::ins;
    if (GameConfig::IS_COIN_SYSTEM_ENABLED < 1 || !play.IsPlayCounted()) return;
    DataTransaction& last = *DataTransaction::Instance();
    const PlayMode& mode = PlayMode::Of(play.gameMode());
    // Set before the bonus is worked out, which is multiplied by it.
    if (mode.hasCoinSkills) last.xCoinTimes = GetCoinMultiplier();
    if (last.IsWin() && battle.HasEarnedCoins()) {
        // A challenge pays by the coin table of the mode it is fought in, not by the table of its
        // own mode. The song gets that table along with the difficulty; if it answers 20 and the
        // factor is 2, the bonus is 40.
        const CoinTable& usual =
            play.gameMode() == GameMode::Challenge ? PlayMode::Of(play.battleMode()).challengeCoins : mode.coins;
        last.coinBonus = battle.song->GetCoinBonus(play.gameDifficultMode(), usual) * last.xCoinTimes;
    }
    if (last.coinBonus != 0) PlayerDataKeys::AddPlayerCoin(last.coinBonus);
    GrantGachaItems();
}

int ResultHandOver::GetCoinMultiplier() const {
    // Without a singer or a resource for it the factor is 1, which leaves the coins as they are.
    const Ref<Character>& singer = battle.mapData->myPlayer;
    return singer && singer->characterResource ? singer->characterResource->GetCoinMultiplier() : 1;
}

void ResultHandOver::GrantGachaItems() {
    DataTransaction& last = *DataTransaction::Instance();
    // The configured number is an exclusive limit. With 4, most is 3 and a count is 1 plus a
    // random number below 3, so 1 to 3. With 1 or less there is nothing to draw from, and the
    // check below ends the method.
    int most = GameConfig::MAX_NUM_ITEM_BONUS_EACH_SONG - 1;
    const SongList& all = Catalogue::ins->listAllSong;
    // The first song of the catalogue earns no items, even when it is won.
    bool isFirstOfAll = !all.empty() && battle.song->id == all[0]->id;
    if (!last.IsWin() || isFirstOfAll || GameConfig::GACHA_SYSTEM_ENABLE < 1 || most < 1 || !GetActiveGachaItems) return;
    for (auto& item : GetActiveGachaItems()) {
        int count = 1 + Random::Below(most);
        last.listGachaItemRewards.push_back({item, count});
        PlayerDataKeys::AddGachaItemCount(item->id, count);
    }
}

// The last song of a week clears it: that pays a bonus and opens the next weeks.
void ResultHandOver::ClearWeek() {
    SongSeries& series = *SongSeries::ins;
    const CurrentPlay& play = *CurrentPlay::ins;
    DataTransaction& last = *DataTransaction::Instance();
    if (series.IsClearWeek()) {
        // Asked before PassWeek, which may complete the story, so that a first completion can be
        // told from a repeated one.
        bool wasStoryCleared = Weeks::IsStoryCleared(play.gameMode());
        last.weekBonus = series.ClearWeek();
        // A week that is only tried pays its bonus but opens no others.
        if (!series.isTryWeek) last.openedWeeks = Weeks::PassWeek(battle.song->week, play.gameMode());
        // The story ends when its weeks are cleared for the first time, and again whenever the player repeats its last week.
        bool isLast = !wasStoryCleared || battle.song->week >= LevelController::ins->GetMaxWeekLocal();
        last.isStoryOver = isLast && Weeks::IsStoryCleared(play.gameMode());
    }
    // Runs after each won song that gets here, whether or not it cleared a week.
    series.PassEventWeek();
}

// Returns 0 where the play can't earn points. Without a player name it also returns 0, but leaves
// the points in offeredPP, so they can be offered instead of shown as granted.
int ResultHandOver::SubmitPlayPP() {
    const CurrentPlay& play = *CurrentPlay::ins;
    DataTransaction& last = *DataTransaction::Instance();
    const std::string& song = battle.song->id;
    if (!last.IsWin() || !play.IsPlayCounted() || last.hasCustomSong || song == Song::TutorialId ||
        !PlayerPPSystem::IsPPRankingEnabled() || !PlayerPPSystem::IsPPGameMode(play.gameMode()) ||
        last.TopPercent() > GameConfig::TOP_PERCENT_PLAYER_CAN_SUBMIT_PP)
        return 0;
    DifficultMode difficulty = play.gameDifficultMode();
    // The song's maximum is scaled to the difficulty and cut to a whole number: a ratio of 0.5 and
    // a maximum of 301 give 150.
    int highest = int(PlayerPPSystem::GetDifficultyPPRatio(difficulty) * float(GetMaxPP()));
    // A combo can't be longer than the notes played, so it serves as a lower bound: 98 passed
    // notes and a combo of 100 count as 100.
    int noteCount = std::max(last.passedNotes, last.longestCombo); // the last notes may not have left the screen yet
    int pp = PlayerPPSystem::ComputePlayPP(last.longestCombo, noteCount, last.GetAccuracy(), highest);
    // The points are sent to the ranking once the player has a name.
    PlayerPPSystem::Keep({song, pp, highest, difficulty, battle.speed.GetSpeedRate()});
    if (ProfileStorage::HasPlayerName()) return pp;
    last.offeredPP = pp;
    return 0;
}

int ResultHandOver::GetMaxPP() const {
    // A maximum set for the song wins; 0 means that it is estimated from length, speed and the
    // average gap between notes.
    if (battle.song->maxPP != 0) return battle.song->maxPP;
    const MusicController& music = *battle.musicController;
    return PlayerPPSystem::EstimateMaxPP(float(music.musicPlayer->GetLength()), GetHellSpeedRate(),
                                         CalculateAvarageTimeBetweenTwoNote(music.levelData.boxesOriginal),
                                         battle.song->specialMaxPPBonus);
}

// Uses the hell difficulty whatever was played, because SubmitPlayPP scales the maximum to the
// played difficulty afterwards. The rate is raised to its minimum first and then cut to one
// decimal: 1.87 becomes 18.7, then 18, then 1.8.
float ResultHandOver::GetHellSpeedRate() const {
    float usual = GameConfig::DEFAULT_BOX_SPEED;
    float speed = (usual + battle.musicController->levelData.offsetSpeed) * battle.song->GetSpeedMultiple(DifficultMode::hell) *
                  GameConfig::BOOST_SPEED_UP_RATE;
    return std::trunc(std::max(speed / usual, float(GameConfig::HELL_MODE_MIN_SPEED)) * 10) / 10;
}

// ---- reports
void ResultHandOver::RecordFinishedGame() {
    LogInfo("PushFinishedGameActivity: ", battle.matchRecord->ToString());
    // The activity gets the battle's own record, not a copy.
    GameActivityCenter::Instance()->PushActivity(std::make_shared<FinishedSongActivity>(battle.matchRecord));
}

void ResultHandOver::RecordLostGame() {
    GameActivityCenter::Instance()->PushActivity(std::make_shared<LostSongActivity>(battle.matchRecord));
}

void ResultHandOver::RecordFirstSong() {
    // A separate record, so that the forced story mode and cleared week don't get into the
    // battle's record.
    auto record = RecordOf(*battle.song);
    record->AssignGameMode(GameMode::StoryMode);
    record->IsClearWeek = true;
    GameActivityCenter::Instance()->PushActivity(std::make_shared<FirstSongActivity>(record));
}

void ResultHandOver::RecordProgress() {
    // Refreshes the figures first, as most of them aren't kept up to date while notes are played.
    FillMatchRecord();
    GameActivityCenter::Instance()->PushActivity(std::make_shared<MatchProgressActivity>(battle.matchRecord));
}

// Start, completion and failure share this name, so that the events of one song can be matched.
static std::string NameInEvents() {
    const LevelController& level = *LevelController::ins;
    return Join(NameOf(CurrentPlay::ins->gameMode()), "_song_index_", level.currentSongId);
}

void ResultHandOver::LogSongStartEvent() const { SongEvents::LogSongStart(NameInEvents()); }
void ResultHandOver::LogSongScoreEvent() const { SongEvents::LogSongComplete(NameInEvents(), battle.Score().points); }
void ResultHandOver::LogSongFailEvent() const { SongEvents::LogSongFail(NameInEvents(), battle.Score().points); }
