/*
 * Moves through the songs of a story, an event or free play and adds up their points. StartGame or
 * ContinueGame selects a song, AddScore books it when it ends, and NextSong, PreviousSong or
 * ReplaySong choose what follows. The selection itself, currentSongId and currentWeek, is kept in
 * LevelController, and the mode and state of the attempt in CurrentPlay. IsClearWeek, ClearWeek,
 * PassEventWeek and AddScore judge the song selected at that moment, so they must run before
 * NextSong moves on.
 */
#include "songs/SongSeries.h"
#include "core/LevelContext.h"
#include "core/PlayMode.h"
#include "core/config/GameConfig.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/storage/ProfileStorage.h"
#include "songs/LevelController.h"
#include "songs/Weeks.h"
#include <algorithm>

COMPONENT(SongSeries, Component);

void SongSeries::Wake() {
    ins = this;
    // Unless the conversion was done in an earlier run, this needs LevelController to exist with
    // its weeksInfo filled.
    ConvertHighScoreOldToNew();
}

// ---- songs
void SongSeries::StartGame(GameMode mode, const std::string& id, bool isTry, const SongRef& touched) {
    ContinueGame(mode, id, isTry, touched);
    currentScore = weekScore = 0;
    lastScoreWeek = -1;
}

void SongSeries::ContinueGame(GameMode mode, const std::string& id, bool isTry, const SongRef& touched) {
    LevelController& level = *LevelController::ins;
    CurrentPlay& play = *CurrentPlay::ins;
    isTryWeek = isTry;
    play.BeginAttempt();
    // If the mode of the current list also covers the wanted one, CurrentPlay alone changes;
    // otherwise the change goes through LevelController. Either way the mode is settled before
    // songs are looked up.
    if (PlayMode::Of(level.listMode()).PlaysAlso(mode))
        play.ChooseMode(mode);
    else
        level.SetGameMode(mode);
    play.TakeStageAndMusic();
    std::string wanted = id;
    if (id.empty() && (play.IsStoryMode() || mode == GameMode::EventMode))
        if (SongList week = level.GetWeekSong(level.currentWeek); !week.empty()) wanted = week[0]->id;
    // Falls back step by step: the song in the list, then the same id in LevelController's wider
    // lookup, then the tapped song.
    if (!level.Select(wanted, level.currentWeek)) {
        SongRef known = level.GetSong(wanted);
        level.SelectUnlisted(known ? known : touched);
        if (!known && !touched) LogError("Can not find level id ", wanted);
    }
    SongRef song = level.GetCurrentSong();
    // Free play can start at any song, so the current week follows the song.
    if (song && mode == GameMode::FreePlay) level.currentWeek = song->week;
    if (song && play.IsStoryMode() && !isTryWeek) PlayerDataKeys::SetSongPlayedInStory(song->id, true);
}

SongRef SongSeries::NextSong() {
    LevelController& level = *LevelController::ins;
    CurrentPlay& play = *CurrentPlay::ins;
    // Must be read before currentSongId moves below, or it would be the song after the next.
    SongRef next = level.GetNextSong();
    play.BeginAttempt();
    bool endsWithWeek =
        play.gameMode() == GameMode::EventMode || (play.IsStoryMode() && (isTryWeek || !level.IsCurrentSongListed()));
    // Returns before anything is advanced. In an event at week 2, a next song of week 3 ends the
    // series, and the last song of week 2 stays selected.
    if (endsWithWeek && (!next || next->week > level.currentWeek)) return {};
    if (next) level.currentSongId++;
    // The story has finished a week. This must come before currentWeek is changed below, because
    // the finished week decides what opens.
    if (play.IsStoryMode() && !isTryWeek && (!next || next->week != level.currentWeek)) CheckAndUnlockNextWeek();
    if (next && next->week > GameConfig::MAX_WEEK_SHOW_IN_GAME) return {};
    // Read again instead of using `next`, as CheckAndUnlockNextWeek may have selected another
    // song.
    SongRef selected = level.GetCurrentSong();
    if (selected) level.currentWeek = selected->week;
    return selected;
}

void SongSeries::CheckAndUnlockNextWeek() {
    LevelController& level = *LevelController::ins;
    const auto& all = level.listWeekRelationships;
    // Usually the result of the song has opened the next weeks already, but a stage can skip the result.
    Weeks::OpenNextWeeks(level.currentWeek, CurrentPlay::ins->gameMode());
    auto links = std::ranges::find(all, level.GetWeekIdByWeek(level.currentWeek), &WeekRelationship::weekId);
    // Weeks without an entry simply lead to the next one, so the step that NextSong has made
    // stands.
    if (links == all.end()) return;
    SongList next;
    // Of the linked weeks, the first that has songs is played.
    for (auto& id : links->nextWeeksIdCanUnlock)
        if (next.empty()) next = level.GetWeekSong(id);
    if (next.empty()) // after the last week, an earlier one may be left
        if (auto left = Weeks::FirstUncleared(CurrentPlay::ins->gameMode())) next = level.GetWeekSong(*left);
    if (!next.empty()) level.Select(next[0]->id, next[0]->week);
}

SongRef SongSeries::PreviousSong() {
    LevelController& level = *LevelController::ins;
    CurrentPlay::ins->BeginAttempt();
    if (level.currentSongId <= 0) return {};
    level.currentSongId--;
    return level.GetCurrentSong();
}

SongRef SongSeries::ReplaySong(int lostScore) {
    CurrentPlay::ins->BeginAttempt(true);
    if (CurrentPlay::ins->IsStoryMode()) {
        // If 900 points include 300 of the lost play, 600 remain, and AddScore later adds the new
        // result to them.
        currentScore -= lostScore;
        weekScore -= lostScore;
    } else {
        currentScore = weekScore = 0;
        lastScoreWeek = -1;
    }
    return LevelController::ins->GetCurrentSong();
}

// ---- weeks
bool SongSeries::IsClearWeek() const {
    const LevelController& level = *LevelController::ins;
    const CurrentPlay& play = *CurrentPlay::ins;
    if (!play.IsPlayCounted() || !play.IsStoryMode() || !level.IsCurrentSongListed()) return false;
    SongRef next = level.GetNextSong();
    // The song is the last of its week if nothing follows or the following song belongs to another
    // week.
    return !next || next->week != level.GetCurrentSong()->week;
}

int SongSeries::ClearWeek() {
    // Pointers, so the amounts are read from GameConfig at the time of payment.
    static constexpr CoinTable USUAL = {
        &GameConfig::NUM_COIN_BONUS_EACH_SONG_WEEK_CLEAR_EASY, &GameConfig::NUM_COIN_BONUS_EACH_SONG_WEEK_CLEAR,
        &GameConfig::NUM_COIN_BONUS_EACH_SONG_WEEK_CLEAR_HARD, &GameConfig::NUM_COIN_BONUS_EACH_SONG_WEEK_CLEAR_HELL};
    // Done before the coin check, so that the same week played again starts from 0 even with coins
    // off.
    lastScoreWeek = -1; // the next song begins a new weekScore
    if (GameConfig::IS_COIN_SYSTEM_ENABLED < 1) return 0;
    int coins = 0;
    // Pays for all songs of the week at the difficulty chosen now.
    for (auto& song : LevelController::ins->GetWeekSong(LevelController::ins->currentWeek))
        coins += song->GetCoinBonus(CurrentPlay::ins->gameDifficultMode(), USUAL);
    PlayerDataKeys::AddPlayerCoin(coins);
    return coins;
}

void SongSeries::PassEventWeek() {
    const CurrentPlay& play = *CurrentPlay::ins;
    int week = LevelController::ins->currentWeek;
    SongRef next = LevelController::ins->GetNextSong();
    if (play.gameMode() != GameMode::EventMode || !play.IsPlayCounted() || (next && next->week <= week)) return;
    // The max keeps a replay of an early week from taking progress away: with 4 stored, passing
    // week 1 gives max(4, 2) = 4.
    ProfileStorage::SetCurrentWeekUnlock(std::max(ProfileStorage::GetCurrentWeekUnlock(), week + 1));
}

// ---- points
void SongSeries::AddScore(int score, bool isUnsaved, const std::string& item) {
    const CurrentPlay& play = *CurrentPlay::ins;
    if (!play.IsPlayScored()) return;
    SongRef song = LevelController::ins->GetCurrentSong();
    if (song->week != lastScoreWeek) weekScore = 0;
    lastScoreWeek = song->week;
    currentScore += score;
    weekScore += score;
    // Unsaved points still count in the running sums, and so can enter a high score that a later
    // song of the series saves.
    if (isUnsaved) return;

    const std::string& event = LevelContext::eventId;
    // The event's id in front keeps scores of different events apart. The first two records hold
    // running sums, the third this song's points alone.
    PlayerDataKeys::SaveHighScore(play.gameMode(), event + "mode-story", currentScore);
    PlayerDataKeys::SaveHighScore(play.gameMode(), event + "week-" + song->weekId, weekScore);
    PlayerDataKeys::SaveHighScore(play.GetRecordMode(), event + (item.empty() ? song->id : item), score);
}

int SongSeries::GetHighScore(const std::string& item) const {
    const CurrentPlay& play = *CurrentPlay::ins;
    const std::string& event = LevelContext::eventId;
    // Unlike AddScore, this doesn't replace an empty item by the song's id, so callers must pass
    // the id outside a story.
    return play.IsStoryMode() ? PlayerDataKeys::GetHighScore(play.gameMode(), event + "mode-story")
                              : PlayerDataKeys::GetHighScore(play.GetRecordMode(), event + item);
}

void SongSeries::ConvertHighScoreOldToNew() {
    if (PlayerDataKeys::IsHighScoreConvertedToNew()) return;
    for (auto& week : LevelController::ins->weeksInfo)
        for (GameMode story : {GameMode::StoryMode, GameMode::StoryModeNoteUp})
            PlayerDataKeys::SaveHighScore(story, "week-" + week.weekId,
                                          PlayerDataKeys::GetHighScore(story, Join("week-", week.week)));
    // Set after all copies, so a conversion that was cut short is done again.
    PlayerDataKeys::SetHighScoreConvertedToNew(true);
}
