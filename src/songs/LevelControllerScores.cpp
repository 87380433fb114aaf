/*
 * Keeps the score totals of a run, stores the records, moves through the list of songs, and pays
 * coins for a cleared week. AddScore raises the totals that ReplaySong takes back or clears, while
 * NextSong and PreviousSong move currentSongId, the place in listSong. currentWeek is the week
 * number that unlocking and the coin bonus go by. Ask IsClearWeek before NextSong, since it
 * compares the current song with the one after it.
 */
#include "core/config/GameConfig.h"
#include "core/storage/PlayerDataKeys.h"
#include "songs/LevelController.h"
#include "songs/SongLists.h"

// ---- scores
void LevelController::AddScore(int score, bool isUnsaved, const std::string& item) {
    if (!IsPlayScored()) return;
    SongRef song = GetCurrentSong();
    // weekScore runs on only while the songs stay in one week: 300 and then 200 in week 2 make
    // 500, and a first 100 in week 3 starts again at 100.
    if (song->week != lastScoreWeek) weekScore = 0;
    lastScoreWeek = song->week;
    currentScore += score;
    weekScore += score;
    // An unsaved score still counts in both totals, so a later saved one includes it in the story
    // and week records.
    if (isUnsaved) return;

    PlayerDataKeys::SaveHighScore(gameMode(), eventId + "mode-story", currentScore);
    PlayerDataKeys::SaveHighScore(gameMode(), eventId + "week-" + song->weekId, weekScore);
    PlayerDataKeys::SaveHighScore(GetRecordMode(), eventId + (item.empty() ? song->id : item), score);
}

int LevelController::GetHighScore(int score, const std::string& item) const {
    return std::max(score, IsStoryMode() ? PlayerDataKeys::GetHighScore(gameMode(), eventId + "mode-story")
                                         : PlayerDataKeys::GetHighScore(GetRecordMode(), eventId + item));
}

void LevelController::ConvertHighScoreOldToNew() {
    if (PlayerDataKeys::IsHighScoreConvertedToNew()) return;
    // Old records lie under the number of the week, new ones under its id. The flag is set after
    // the loop, so a conversion that is cut short starts over.
    for (auto& week : weeksInfo)
        for (GameMode story : {GameMode::StoryMode, GameMode::StoryModeNoteUp})
            PlayerDataKeys::SaveHighScore(story, "week-" + week.weekId,
                                          PlayerDataKeys::GetHighScore(story, Join("week-", week.week)));
    PlayerDataKeys::SetHighScoreConvertedToNew(true);
}

// ---- the run
SongRef LevelController::GetNextSong() const {
    return !unlisted && currentSongId + 1 < int(listSong.size()) ? listSong[std::size_t(currentSongId + 1)] : SongRef();
}
bool LevelController::IsClearWeek() const {
    SongRef next = GetNextSong();
    return IsPlayCounted() && IsStoryMode() && !unlisted && (!next || next->week != GetCurrentSong()->week);
}

SongRef LevelController::NextSong() {
    SongRef next = GetNextSong();
    numRevival = 0;
    isReplay = false;
    bool endsWithWeek = gameMode() == GameMode::EventMode || (IsStoryMode() && (isTryWeek || unlisted));
    if (endsWithWeek && (!next || next->week > currentWeek)) return {};
    if (next) currentSongId++;
    // currentWeek still holds the week just left, since it is updated only below. The call can
    // select another song, so GetCurrentSong has to be read after it.
    if (IsStoryMode() && !isTryWeek && (!next || next->week != currentWeek)) CheckAndUnlockNextWeek(currentWeek);
    if (next && next->week > GameConfig::MAX_WEEK_SHOW_IN_GAME) return {};
    SongRef selected = GetCurrentSong();
    if (selected) currentWeek = selected->week;
    return selected;
}
SongRef LevelController::PreviousSong() {
    numRevival = 0;
    isReplay = false;
    if (currentSongId <= 0) return {};
    currentSongId--;
    return GetCurrentSong();
}
SongRef LevelController::ReplaySong(int lostScore) {
    numRevival = 0;
    isReplay = true;
    if (IsStoryMode()) {
        // Takes back just the lost play: a weekScore of 500 with 200 lost goes on from 300.
        currentScore -= lostScore;
        weekScore -= lostScore;
    } else {
        currentScore = weekScore = 0;
        lastScoreWeek = -1;
    }
    return GetCurrentSong();
}
SongList LevelController::GetListSongRecommend(const SongRef& song) const {
    return SongLists::Recommend(listSong, *song, GetNextSong(), songData->listHotSongsID);
}

// ---- a cleared week
int LevelController::ClearWeek() {
    lastScoreWeek = -1; // its next song begins a new score
    int coins = GetCoinBonusWhenClearWeek();
    PlayerDataKeys::AddPlayerCoin(coins);
    return coins;
}
static int UsualBonus(DifficultMode difficulty) {
    switch (difficulty) {
    case DifficultMode::easy: return GameConfig::NUM_COIN_BONUS_EACH_SONG_WEEK_CLEAR_EASY;
    case DifficultMode::hard: return GameConfig::NUM_COIN_BONUS_EACH_SONG_WEEK_CLEAR_HARD;
    case DifficultMode::hell: return GameConfig::NUM_COIN_BONUS_EACH_SONG_WEEK_CLEAR_HELL;
    default: return GameConfig::NUM_COIN_BONUS_EACH_SONG_WEEK_CLEAR;
    }
}
int LevelController::GetCoinBonusWhenClearWeek() const {
    if (GameConfig::IS_COIN_SYSTEM_ENABLED < 1) return 0;
    int coins = 0;
    for (auto& song : GetWeekSong(currentWeek)) {
        int bonus = song->GetCoinBonus(gameDifficultMode());
        // -1 means that the song has no bonus of its own: with a usual 10, songs of -1, 20 and -1
        // give 10 + 20 + 10 = 40.
        coins += bonus == -1 ? UsualBonus(gameDifficultMode()) : bonus;
    }
    return coins;
}
