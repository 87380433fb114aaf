/*
 * Leads the player through a series of songs from the open list: starts it, moves on, goes back or
 * repeats, adds up scores and pays coins for a cleared week. StartGame does what ContinueGame does
 * and then resets the scores. currentScore runs through the series, while weekScore starts again
 * when the song's week differs from lastScoreWeek. Totals are stored under the played mode, single
 * songs under the record mode.
 */
#include "core/LevelContext.h"
#include "core/PlayMode.h"
#include "core/config/GameConfig.h"
#include "core/storage/InUseSlot.h"
#include "core/storage/PlayerDataKeys.h"
#include "songs/LevelController.h"
#include "songs/Weeks.h"
#include <algorithm>

// ---- songs of the run
void LevelController::StartGame(GameMode mode, const std::string& id, bool isTry, const SongRef& touched) {
    ContinueGame(mode, id, isTry, touched);
    currentScore = weekScore = 0;
    // No week to compare with, so the first AddScore starts weekScore afresh.
    lastScoreWeek = -1;
}

// The stage or music that the player has chosen for one play; empty: none.
static std::string Other(const InUseSlot& slot, int kind) {
    int offered = GameConfig::CUSTOM_MAP_OR_SONG_ENABLE;
    return (offered == GameConfig::ENABLE_ALL || offered == kind) && slot.IsCustom() ? slot.InUse() : "";
}

void LevelController::ContinueGame(GameMode mode, const std::string& id, bool isTry, const SongRef& touched) {
    CurrentPlay& play = *CurrentPlay::ins;
    isTryWeek = isTry;
    play.Begin();
    // The list stays if its mode can also play this one; otherwise SetGameMode opens another. This
    // has to precede the search for the song, as it can replace listSong.
    PlayMode::Of(play.listMode()).PlaysAlso(mode) ? play.PlayAs(mode) : SetGameMode(mode);
    const PlayMode& allowed = PlayMode::Of(mode);
    play.chosen.otherStage = allowed.hasChosenStage ? Other(InUseSlot::MAP, GameConfig::CUSTOM_MAP_ENABLE) : "";
    play.chosen.otherMusic = allowed.hasChosenMusic ? Other(InUseSlot::SONG, GameConfig::CUSTOM_SONG_ENABLE) : "";
    std::string wanted = id;
    // In a story or an event an empty id stands for the first song of the current week.
    if (id.empty() && (play.IsStoryMode() || mode == GameMode::EventMode))
        if (SongList week = GetWeekSong(currentWeek); !week.empty()) wanted = week[0]->id;
    if (!Select(wanted, currentWeek)) {
        currentSongId = 0;
        // A song that isn't listed is looked for in the whole catalogue, and the touched song is
        // the last resort. If both are null, GetCurrentSong() falls back to the first song of the
        // list.
        unlisted = GetSong(wanted);
        if (!unlisted) unlisted = touched;
        if (!unlisted) LogError("Can not find level id ", wanted);
    }
    SongRef song = GetCurrentSong();
    if (song && mode == GameMode::FreePlay) currentWeek = song->week;
    if (song && play.IsStoryMode() && !isTryWeek) PlayerDataKeys::SetSongPlayedInStory(song->id, true);
}

SongRef LevelController::GetNextSong() const {
    return !unlisted && currentSongId + 1 < int(listSong.size()) ? listSong[currentSongId + 1] : SongRef();
}

bool LevelController::IsClearWeek() const {
    const CurrentPlay& play = *CurrentPlay::ins;
    SongRef next = GetNextSong();
    // The week is cleared if the list ends here or goes on with another week. The current song is
    // read only if there is a next one.
    return play.IsPlayCounted() && play.IsStoryMode() && !unlisted && (!next || next->week != GetCurrentSong()->week);
}

SongRef LevelController::NextSong() {
    CurrentPlay& play = *CurrentPlay::ins;
    // Read before the index moves, because the checks below concern the step from the old song to
    // this one.
    SongRef next = GetNextSong();
    play.Begin();
    bool endsWithWeek = play.gameMode() == GameMode::EventMode || (play.IsStoryMode() && (isTryWeek || unlisted));
    // Such a series ends with currentWeek: it returns before the selection moves or a further week
    // is opened.
    if (endsWithWeek && (!next || next->week > currentWeek)) return {};
    if (next) currentSongId++;
    // currentWeek is still the finished week here. The index has already moved to the next song of
    // the list, but a linked week overrides that: after week 2 the list may go on with week 3, yet
    // a link to week 5 selects the first song of week 5.
    if (play.IsStoryMode() && !isTryWeek && (!next || next->week != currentWeek)) CheckAndUnlockNextWeek();
    if (next && next->week > GameConfig::MAX_WEEK_SHOW_IN_GAME) return {};
    SongRef selected = GetCurrentSong();
    if (selected) currentWeek = selected->week;
    return selected;
}

void LevelController::CheckAndUnlockNextWeek() {
    Weeks::OpenNextWeeks(currentWeek, CurrentPlay::ins->gameMode()); // a stage can skip the result, which otherwise does this
    auto links = std::ranges::find(listWeekRelationships, GetWeekIdByWeek(currentWeek), &WeekRelationship::weekId);
    if (links == listWeekRelationships.end()) return;
    // The first linked week with listed songs wins, and the rest are skipped. If none has songs,
    // the selection stays as it was.
    for (auto& id : links->nextWeeksIdCanUnlock)
        if (SongList songs = GetWeekSong(id); !songs.empty()) return void(Select(songs[0]->id, songs[0]->week));
}

SongRef LevelController::PreviousSong() {
    CurrentPlay::ins->Begin();
    // An unlisted song is at place 0 too, so it has no previous song either.
    if (currentSongId <= 0) return {};
    currentSongId--;
    return GetCurrentSong();
}

SongRef LevelController::ReplaySong(int lostScore) {
    CurrentPlay::ins->Begin(true);
    if (CurrentPlay::ins->IsStoryMode()) {
        // Only the lost attempt is taken back, so earlier songs keep their share: a total of 500
        // with 120 lost becomes 380.
        currentScore -= lostScore;
        weekScore -= lostScore;
    } else {
        currentScore = weekScore = 0;
        lastScoreWeek = -1;
    }
    return GetCurrentSong();
}

// ---- a cleared week
static int UsualBonus(DifficultMode difficulty) {
    switch (difficulty) {
    case DifficultMode::easy: return GameConfig::NUM_COIN_BONUS_EACH_SONG_WEEK_CLEAR_EASY;
    case DifficultMode::hard: return GameConfig::NUM_COIN_BONUS_EACH_SONG_WEEK_CLEAR_HARD;
    case DifficultMode::hell: return GameConfig::NUM_COIN_BONUS_EACH_SONG_WEEK_CLEAR_HELL;
    default: return GameConfig::NUM_COIN_BONUS_EACH_SONG_WEEK_CLEAR;
    }
}

int LevelController::ClearWeek() {
    // Done before the coin check, so weekScore also starts again when the coin system is off.
    lastScoreWeek = -1; // the next song begins a new weekScore
    if (GameConfig::IS_COIN_SYSTEM_ENABLED < 1) return 0;
    DifficultMode difficulty = CurrentPlay::ins->gameDifficultMode();
    int coins = 0;
    for (auto& song : GetWeekSong(currentWeek)) {
        int bonus = song->GetCoinBonus(difficulty);
        // -1 means that the song sets no bonus of its own, while 0 is a real bonus of nothing.
        // With a usual bonus of 20, songs with -1, 50 and 0 give 70 coins.
        coins += bonus == -1 ? UsualBonus(difficulty) : bonus;
    }
    PlayerDataKeys::AddPlayerCoin(coins);
    return coins;
}

// ---- scores
void LevelController::AddScore(int score, bool isUnsaved, const std::string& item) {
    const CurrentPlay& play = *CurrentPlay::ins;
    if (!play.IsPlayScored()) return;
    SongRef song = GetCurrentSong();
    // For scores of 100, 50 and 70 in weeks 1, 1 and 2, weekScore goes 100, 150, 70 and
    // currentScore 100, 150, 220.
    if (song->week != lastScoreWeek) weekScore = 0;
    lastScoreWeek = song->week;
    currentScore += score;
    weekScore += score;
    // The sums above have grown all the same; only the stored best plays are left alone.
    if (isUnsaved) return;

    const std::string& event = LevelContext::eventId;
    PlayerDataKeys::SaveHighScore(play.gameMode(), event + "mode-story", currentScore);
    PlayerDataKeys::SaveHighScore(play.gameMode(), event + "week-" + song->weekId, weekScore);
    // Stores the score of this song alone, under item if one is given, and under the record mode,
    // so that modes with shared best plays find it.
    PlayerDataKeys::SaveHighScore(play.GetRecordMode(), event + (item.empty() ? song->id : item), score);
}

int LevelController::GetHighScore(int score, const std::string& item) const {
    const CurrentPlay& play = *CurrentPlay::ins;
    const std::string& event = LevelContext::eventId;
    // In a story item is ignored and the stored best total is compared, so score has to be a
    // running total there.
    return std::max(score, play.IsStoryMode() ? PlayerDataKeys::GetHighScore(play.gameMode(), event + "mode-story")
                                              : PlayerDataKeys::GetHighScore(play.GetRecordMode(), event + item));
}

void LevelController::ConvertHighScoreOldToNew() {
    // Copies best plays from keys with the week's number to keys with its id. weeksInfo has to be
    // filled before, since the conversion is marked as done even if there was no week to convert.
    if (PlayerDataKeys::IsHighScoreConvertedToNew()) return;
    for (auto& week : weeksInfo)
        for (GameMode story : {GameMode::StoryMode, GameMode::StoryModeNoteUp})
            PlayerDataKeys::SaveHighScore(story, "week-" + week.weekId,
                                          PlayerDataKeys::GetHighScore(story, Join("week-", week.week)));
    PlayerDataKeys::SetHighScoreConvertedToNew(true);
}
