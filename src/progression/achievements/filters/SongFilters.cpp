/*
 * These filters accept a play by its song, by its week, or by a cleared week of the story. Each
 * one first resolves its configured target to a song of the catalogue and takes names and icon
 * from that song, so a target without such a song can't be met. The story filter joins a week
 * filter with a miss filter and keeps a list of songs for each week in AchievementStorage. Its
 * Fits therefore changes stored data and isn't a mere query.
 */
#include "progression/achievements/filters/SongFilters.h"
#include "core/storage/AchievementStorage.h"
#include "core/text/Language.h"
#include "core/text/TextTranslator.h"
#include "core/util/TextUtility.h"
#include "songs/LevelController.h"
#include <algorithm>

FILTER(SongFilter);
FILTER(WeekFilter);
FILTER(StoryModeWeekFilter);

// Searches the whole catalogue: the list of the current mode may lack the song.
static SongRef FindSong(const std::function<bool(const Song&)>& fits) {
    const SongList& songs = Catalogue::ins->listAllSong;
    auto found = std::ranges::find_if(songs, [&fits](auto& song) { return fits(*song); });
    return found == songs.end() ? SongRef() : *found;
}

static Asset<Sprite> FaceOf(const SongRef& song) { return song ? song->opCharacterIcon.sprite : nullptr; }

// ---- one song
SongRef SongFilter::GetSong() const {
    if (targetSpecificSong) return FindSong([this](const Song& song) { return song.id == songId; });
    const SongList& songs = Catalogue::ins->listAllSong;
    if (songs.empty()) return {};
    if (songIndex >= 0 && songIndex < int(songs.size())) return songs[songIndex];
    // An index outside the catalogue, such as 12 with 10 songs, is logged and then stands for the
    // last song.
    LogError("Song filter ", achievementId, " has index is out of range", songIndex);
    return songs.back();
}

bool SongFilter::Fits(const MatchRecord& record) const {
    SongRef song = GetSong();
    return song && record.SongId == song->id;
}

std::string SongFilter::Description() const {
    SongRef song = GetSong();
    // Without a song the raw id is shown, so that the sentence has no gap.
    return TextUtility::FillIn(Translated("Play {0} song"), {song ? song->songName : songId});
}

std::string SongFilter::ReplaceKeywords(std::string text) const {
    SongRef song = GetSong();
    if (!song) return text;
    // The static overload takes singer and week from this very song, so no week has to be looked
    // up.
    return WeekFilter::ReplaceKeywords(*song, ReplaceKeyword(std::move(text), "~songName~", song->songName));
}

Asset<Sprite> SongFilter::Icon() const { return FaceOf(GetSong()); }

// ---- one week
SongRef WeekFilter::GetFirstSong() const {
    return FindSong([this](const Song& song) { return useWeekId ? song.weekId == weekId : song.week == week; });
}

int WeekFilter::Week() const {
    SongRef song = useWeekId ? GetFirstSong() : SongRef();
    // If weekId matches no song, the configured number is returned instead.
    return song ? song->week : week;
}

bool WeekFilter::Fits(const MatchRecord& record) const {
    // The record alone decides the match; the lookup only rejects weeks that have no song in the
    // catalogue.
    return (useWeekId ? record.WeekId == weekId : record.Week == week) && GetFirstSong();
}

std::string WeekFilter::Description() const {
    std::string name;
    if (useWeekId) {
        SongRef song = GetFirstSong();
        name = song ? TranslatedIfKnown(song->singer) : weekId; // players know a week by its singer
    } else {
        // Zero, negative numbers and other languages get the plain number.
        bool isOrdinal = week > 0 && Language::Current() == Language::ENGLISH; // written as "3rd"
        name = isOrdinal ? TextUtility::GetOrdinalText(week) : Join(week);
    }
    return TextUtility::FillIn(Translated("Play at {0} week"), {name});
}

std::string WeekFilter::ReplaceKeywords(const Song& song, std::string text) {
    return ReplaceKeyword(ReplaceKeyword(std::move(text), "~singer~", TranslatedIfKnown(song.singer)), "~week~", Join(song.week));
}

std::string WeekFilter::ReplaceKeywords(std::string text) const {
    SongRef song = GetFirstSong();
    return song ? ReplaceKeywords(*song, std::move(text)) : text;
}

Asset<Sprite> WeekFilter::Icon() const { return FaceOf(GetFirstSong()); }

// ---- one week of the story
bool StoryModeWeekFilter::Fits(const MatchRecord& record) const {
    // These checks come before any access to the storage, so a play in another mode or week leaves
    // the list untouched.
    if (record.GetGameMode() != GameMode::StoryMode || record.IsTryWeek || !weekFilter.Fits(record)) return false;
    if (missFilter.target == MissFilter::UNLIMITED) return record.IsClearWeek;
    if (!missFilter.Fits(record)) {
        // A play beyond the limit takes the song off the list, even if an earlier play had put it
        // there.
        AchievementStorage::RemoveNoMissSong(record.Week, record.SongId);
        return false;
    }
    std::vector<std::string> songs = AchievementStorage::AddNoMissSong(record.Week, record.SongId);
    // If the week has songs A, B and C and the list holds only A and C, B fails the test. The
    // tutorial needs no entry.
    return record.IsClearWeek && std::ranges::all_of(LevelController::ins->GetWeekSong(record.Week), [&songs](auto& song) {
               return song->id == Song::TutorialId || std::ranges::count(songs, song->id) > 0;
           });
}

std::string StoryModeWeekFilter::Description() const {
    return TextUtility::FillIn(Translated("{0} and unlock it in the Story Mode"), {weekFilter.Description()});
}
