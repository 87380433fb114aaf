/*
 * Answers where a song's files lie, what it earns and costs, and whether it is open to the player.
 * File names and addresses without a given difficulty go through ChosenDifficulty, so the answers
 * change with the current play. Unlocks that the player gains aren't kept in the song: they are
 * written to and read from PlayerDataKeys under its id, so a copy shares them with its original.
 */
#include "songs/Song.h"
#include "core/SettingController.h"
#include "core/config/GameConfig.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/storage/ProfileStorage.h"
#include "core/text/TextTranslator.h"
#include "engine/data/Files.h"
#include "songs/Difficulty.h"
#include "songs/LevelController.h"
#include <algorithm>

static DifficultMode ChosenDifficulty() {
    // Until CurrentPlay::ins exists, the files are those of the normal difficulty.
    return CurrentPlay::ins ? CurrentPlay::ins->gameDifficultMode() : DifficultMode::normal;
}

void Song::Describe(Fields& fields) {
// Each SONG_FIELD entry of SongFields.def becomes one call of fields, so a new member is handed
// over only once it has an entry there.
#define SONG_FIELD(name) fields(FIELD(name));
#include "songs/SongFields.def"
#undef SONG_FIELD
}

SongRef Song::Copy() const {
    const Song usual;
    auto copy = std::make_shared<Song>(*this);
    // The default in a new Song is -1, so a copy earns the configured coins whatever the catalogue
    // gave the original.
    copy->numCoinBonusEasy = copy->numCoinBonusNormal = copy->numCoinBonusHard = copy->numCoinBonusHell =
        usual.numCoinBonusNormal;
    copy->unlockType = usual.unlockType;
    copy->NumCoinUnlockRuntime = usual.NumCoinUnlockRuntime;
    copy->unlock = usual.unlock;
    copy->IsOnline = usual.IsOnline;
    copy->costAds = usual.costAds;
    return copy;
}

// ---- files
std::string Song::GetMapName() const { return id + GetDifficultyText(ChosenDifficulty()); }
std::string Song::AssetUrl() const { return songUrlCollection.GetAssetUrl(ChosenDifficulty()); }
std::string Song::BackupAssetUrl() const { return songUrlCollection.GetBackupAssetUrl(ChosenDifficulty()); }

std::string Song::GetCachedAssetPath() const { return GetCachedAssetPath(ChosenDifficulty()); }

std::string Song::GetCachedAssetPath(DifficultMode difficulty) const {
    return songUrlCollection.GetCachedBundlePath(id, difficulty);
}

// The joined addresses are empty only if both are, so one address is enough.
bool Song::NeedToDownloadAsset() const { return !isIncludeInBuild && !(AssetUrl() + BackupAssetUrl()).empty(); }
bool Song::HasCachedAsset() const { return NeedToDownloadAsset() && Files::Exists(GetCachedAssetPath()); }

void Song::ClearCachedAssets() const {
    songUrlCollection.DeleteCachedBundles(id);
    ProfileStorage::DeleteSongAssetTime(id);
}

bool Song::IsAssetExpired() const { return ProfileStorage::IsSongAssetExpired(id); }

static bool IsAudioUrl(const std::string& address) {
    // Searches the whole address, so "a.mp3?v=2" counts too, but capitals such as ".MP3" don't.
    for (const char* ending : {".mp3", ".wav", ".ogg"})
        if (address.find(ending) != std::string::npos) return true;
    return false;
}

std::string Song::MusicPreviewAssetUrl() const {
    std::string first = musicPreviewAssetUrl, second = musicPreviewAssetBackupUrl;
    // The preferred server only decides the order; the other address is used if the first isn't
    // audio.
    if (!SettingController::IsUseMainServer()) std::swap(first, second);
    return IsAudioUrl(first) ? first : IsAudioUrl(second) ? second : "";
}

// ---- rules
float Song::GetSpeedMultiple(DifficultMode difficulty) const {
    switch (difficulty) {
    case DifficultMode::easy: return speedMultipleEasy;
    case DifficultMode::hard: return speedMultipleHard;
    case DifficultMode::hell: return speedMultipleHell;
    default: return speedMultiple;
    }
}

int Song::GetCoinBonus(DifficultMode difficulty, const CoinTable& usual) const {
    // The order must match the numbers of DifficultMode, which are the index here and in usual. A
    // bonus of 0 is the song's own and stays 0; only -1 falls back to the table.
    const int own[] = {numCoinBonusEasy, numCoinBonusNormal, numCoinBonusHard, numCoinBonusHell};
    int place = int(difficulty);
    return own[place] != -1 ? own[place] : *usual[place];
}

int Song::GetNumCoinUnlock() const {
    return NumCoinUnlockRuntime == -1 ? GameConfig::NUM_COIN_UNLOCK_EACH_SONG : NumCoinUnlockRuntime;
}

// Songs that the player has played in a story are unlocked in every game mode.
static bool IsKnownFromStory(const Song& song) {
    // A cleared week doesn't open a song that is for free play only; such a song needs its own
    // record of having been played.
    auto isCleared = [&song](GameMode story) { return PlayerDataKeys::IsWeekCompleted(story, song.weekId); };
    return PlayerDataKeys::IsSongPlayedInStory(song.id) ||
           (!song.isFreePlayOnly && (isCleared(GameMode::StoryMode) || isCleared(GameMode::StoryModeNoteUp)));
}

bool Song::IsUnlocked(GameMode mode) const {
    // CharacterTest treats every song as one that is unlocked by ads, whatever the catalogue says.
    UnlockType way = mode == GameMode::CharacterTest ? UnlockType::BY_ADS : unlockType;
    // An online song that costs 0 ads is open at once, while one with costAds 2 has to meet one of
    // the other conditions.
    return unlock || (IsOnline && costAds == 0) || songType == SongType::ADS || PlayerDataKeys::IsSongUnlocked(mode, id, way) ||
           (GameConfig::CAN_UNLOCK_SONG_WHEN_PLAY_STORY_MODE > 0 && IsKnownFromStory(*this));
}

// Call it once for each unlock: it doesn't check whether the song is already unlocked, so a second
// call would count it again.
void Song::UnlockFor(GameMode mode) const {
    PlayerDataKeys::SetSongUnlocked(mode, id, true);
    PlayerDataKeys::setLastSongsUnlock(id);
    PlayerDataKeys::countTotalNumberSongUnlock();
}

// These ids open only the swapping of characters, not the songs themselves.
static constexpr std::string_view defaultUnlockSongIds[] = {Song::TutorialId, "rooftop-relay"};

bool Song::IsSwapCharacterUnlocked() const {
    return GameConfig::IS_LOCK_SWAP_CHARACTER < 1 || PlayerDataKeys::IsSwapCharacterUnlocked(id) ||
           std::ranges::count(defaultUnlockSongIds, id);
}

void Song::UnlockSwapCharacter() const { PlayerDataKeys::SetSwapCharacterUnlocked(id, true); }

bool Song::IsNoteUpUnlocked(GameMode mode) const {
    return GameConfig::IS_LOCK_NOTE_UP < 1 || PlayerDataKeys::IsNoteUpUnlocked(mode, id);
}

void Song::UnlockNoteUp(GameMode mode) const { PlayerDataKeys::SetNoteUpUnlocked(mode, id, true); }

std::string Song::SingerNames() const { return Join(singer, "\n", TranslatedIfKnown(singer)); }

std::string Song::PackId() const {
    std::size_t end = id.find('_');
    return modId.empty() && end != std::string::npos ? id.substr(0, end) : ModOrWeekId();
}

DateTime Song::CreatedDate() const { return DateTime::Parse(createdDate).value_or(DateTime()); }
// An unreadable date counts as the earliest one, so such a song isn't new unless the limit is just
// as early.
bool Song::IsNew() const { return Catalogue::ins && CreatedDate() >= Catalogue::ins->NewSongCreatedDate; }

static const char* Text(bool flag) { return flag ? "True" : "False"; }

// The leading :: below is needed, since inside the class a plain LogInfo means this method, which
// takes no arguments.
void Song::LogInfo() const {
    ::LogInfo("id :: ", id, " - fileID :: ", fileId, " - songName :: ", songName, " - singer :: ", singer,
              " - unlock :: ", Text(unlock), " - isOnline :: ", Text(IsOnline));
}
