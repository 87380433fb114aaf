/*
 * Keeps unlock flags, counts of watched ads, high scores, posted scores and ratings in the
 * settings, under keys put together from the mode and the song. Unlocks, ads and high scores go
 * through a SongKey: reading takes the higher number of two keys, while writing touches only the
 * present one, so progress under an older key still counts without a conversion step. Posted
 * scores and ratings have a single key. Key texts must stay as they are, or stored progress is no
 * longer found.
 */
#include "core/GameStatic.h"
#include "core/storage/PlayerDataKeys.h"
#include <algorithm>

using Text = PlayerDataKeys::Text;

namespace {
// Where a song's value lies, and where older versions of the game have put it. Only the first is written.
struct SongKey {
    std::string current, legacy;
    // With 2 under the older key and 3 under the present one this gives 3. A lower number under
    // the present key doesn't hide a higher one under the older key.
    int Value() const { return std::max(Settings::GetInt(current), Settings::GetInt(legacy)); }
};
} // namespace

// ---- unlocking
static SongKey KeyOf(const char* kind, GameMode mode, Text song) {
    return {Join(kind, NameOf(mode), "_", song), kind + PlayerDataKeys::MakeLegacySongKey(mode, song)};
}
static SongKey CharacterTestKey(const char* kind, Text song, Text character) {
    // The present key names the character before the song, while the older key is made from the
    // song first. Swapping either order would miss stored values.
    return {Join(kind, NameOf(GameMode::CharacterTest), "_", character, "_", song),
            kind + GameStatic::MakeKeyForCharacterTestMode(song, character)};
}

std::string PlayerDataKeys::MakeLegacySongKey(GameMode mode, Text song) {
    switch (mode) {
    case GameMode::PebblehopFreePlay: return GameStatic::MakeKeyForPebblehopMode(song);
    case GameMode::FreePlayShottingGame: return GameStatic::MakeKeyForShottingGameMode(song);
    case GameMode::CharacterTest: return GameStatic::MakeKeyForCharacterTestMode(song, "");
    case GameMode::TwoBopster: return GameStatic::MakeKeyForTwoBopsterMode(song);
    // Modes without a case of their own use the bare song, so they share one older value for each
    // song.
    default: return song;
    }
}

static bool IsEverythingOpen() { return GameConfig::NUMBER_ADS_TO_UNLOCK_SONG <= 0; }

bool PlayerDataKeys::IsSongUnlocked(GameMode mode, Text song, UnlockType unlockType) {
    // Only ALL and BY_ADS profit from a limit of 0 ads or fewer. With another unlock type the song
    // still needs a stored number above 0.
    bool isFree = IsEverythingOpen() && (unlockType == UnlockType::ALL || unlockType == UnlockType::BY_ADS);
    return isFree || KeyOf("unlock_song_", mode, song).Value() > 0;
}
void PlayerDataKeys::SetSongUnlocked(GameMode mode, Text song, bool isUnlocked) {
    Store(KeyOf("unlock_song_", mode, song).current, isUnlocked);
}
int PlayerDataKeys::GetSongAdsWatched(GameMode mode, Text song) { return KeyOf("ads_song_", mode, song).Value(); }
void PlayerDataKeys::SetSongAdsWatched(GameMode mode, Text song, int count) {
    Store(KeyOf("ads_song_", mode, song).current, count);
}

bool PlayerDataKeys::IsCharacterTestSongUnlocked(Text song, Text character) {
    return IsEverythingOpen() || CharacterTestKey("unlock_song_", song, character).Value() > 0;
}
void PlayerDataKeys::SetCharacterTestSongUnlocked(Text song, Text character, bool isUnlocked) {
    Store(CharacterTestKey("unlock_song_", song, character).current, isUnlocked);
}
int PlayerDataKeys::GetCharacterTestSongAdsWatched(Text song, Text character) {
    return CharacterTestKey("ads_song_", song, character).Value();
}
void PlayerDataKeys::SetCharacterTestSongAdsWatched(Text song, Text character, int count) {
    Store(CharacterTestKey("ads_song_", song, character).current, count);
}

// ---- scores
std::string PlayerDataKeys::MakeLegacyScoreKey(GameMode mode, Text item) {
    switch (mode) {
    case GameMode::PebblehopFreePlay:
    // Both modes use one prefix, so an older score made in either counts for both.
    case GameMode::TwoBopster: return GameStatic::PREFIX_TWO_BOPSTER + item;
    case GameMode::FreePlayShottingGame: return GameStatic::PREFIX_SHOTTING_GAME + item;
    case GameMode::CharacterTest: return GameStatic::PREFIX_CHARACTER_TEST + item;
    case GameMode::StoryModeNoteUp: return GameStatic::PREFIX_NOTE_UP + item;
    default: return item;
    }
}

static SongKey ScoreKey(GameMode mode, Text item) {
    return {Join("high_score_", NameOf(mode), "_", item), "high_score_" + PlayerDataKeys::MakeLegacyScoreKey(mode, item)};
}
int PlayerDataKeys::GetHighScore(GameMode mode, Text item) { return ScoreKey(mode, item).Value(); }
bool PlayerDataKeys::SaveHighScore(GameMode mode, Text item, int score) {
    // The best score includes the older key: if that holds 500, a score of 500 gives false and 501
    // is stored under the present key.
    if (GetHighScore(mode, item) >= score) return false;
    Store(ScoreKey(mode, item).current, score);
    return true;
}

static std::string PostedKey(GameMode mode, Text item) { return Join("post_high_score_", NameOf(mode), "_", item); }
// The posted score covers all lower ones: after 500 was posted, 450 and 500 count as posted, 501
// doesn't. SetPostedHighScore overwrites without comparing, so passing a lower score makes higher
// ones count as not posted again.
bool PlayerDataKeys::IsHighScorePosted(GameMode mode, Text item, int score) {
    return Settings::GetInt(PostedKey(mode, item)) >= score;
}
void PlayerDataKeys::SetPostedHighScore(GameMode mode, Text item, int score) { Store(PostedKey(mode, item), score); }

static std::string RatingKey(Text song, DifficultMode difficulty, GameMode mode) {
    return Join("Rating_", NameOf(mode), "_", song, "_", NameOf(difficulty));
}
int PlayerDataKeys::GetSongRating(Text song, DifficultMode difficulty, GameMode mode) {
    return Settings::GetInt(RatingKey(song, difficulty, mode));
}
bool PlayerDataKeys::SaveSongRating(Text song, DifficultMode difficulty, int rating, GameMode mode) {
    int best = GetSongRating(song, difficulty, mode);
    // A best of 0 stands for no rating yet, so the first rating is stored whatever it is, even 0.
    // After that only a higher one replaces it: 3 after 3 gives false, 4 after 3 is stored.
    if (best != 0 && best >= rating) return false;
    Store(RatingKey(song, difficulty, mode), rating);
    return true;
}
