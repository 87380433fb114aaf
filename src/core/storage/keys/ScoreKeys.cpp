/*
 * Reads and saves high scores and song ratings by mode. High scores are RenamedNumbers, which also
 * read an older key; ratings have one key for each mode, song and difficulty.
 */
#include "core/storage/keys/ScoreKeys.h"
#include "core/PlayMode.h"
#include "core/storage/keys/RenamedNumber.h"
#include "engine/TypeName.h"

// The prefix must stay as older versions wrote it, or their scores are lost.
std::string ScoreKeys::MakeLegacyScoreKey(GameMode mode, Id item) { return PlayMode::Of(mode).legacyScorePrefix + item; }

static RenamedNumber HighScore(GameMode mode, const std::string& item) {
    return {{Join("high_score_", NameOf(mode), "_", item), 0}, {"high_score_" + ScoreKeys::MakeLegacyScoreKey(mode, item), 0}};
}

int ScoreKeys::GetHighScore(GameMode mode, Id item) { return HighScore(mode, item)(); }

bool ScoreKeys::SaveHighScore(GameMode mode, Id item, int score) {
    // An equal score isn't a new record: with a best of 700, 700 gives false and 701 is saved.
    if (GetHighScore(mode, item) >= score) return false;
    HighScore(mode, item).Set(score);
    return true;
}

static StoredValue<int> Rating(const std::string& song, DifficultMode difficulty, GameMode mode) {
    return {Join("Rating_", NameOf(mode), "_", song, "_", NameOf(difficulty)), 0};
}

int ScoreKeys::GetSongRating(Id song, DifficultMode difficulty, GameMode mode) { return Rating(song, difficulty, mode)(); }

bool ScoreKeys::SaveSongRating(Id song, DifficultMode difficulty, int rating, GameMode mode) {
    int best = GetSongRating(song, difficulty, mode);
    // 0 means unrated, so any first rating is saved.
    if (best != 0 && best >= rating) return false;
    Rating(song, difficulty, mode).Set(rating);
    return true;
}
