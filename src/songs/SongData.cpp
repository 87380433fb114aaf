/*
 * Reads the song catalogue from JSON, either directly or out of a downloaded bundle, and answers
 * questions about its songs and icons. Parse collects mistakes instead of giving up, so a bad
 * record costs only itself; it fails on unreadable text or when no song is left. ReadSongData adds
 * the rewards and pictures to its result and logs the mistakes. CheckBundle tries the bytes of a
 * bundle with the same Parse, and LoadBundle loads a bundle's file and keeps the bundle alive
 * together with the data.
 */
#include "songs/SongData.h"
#include "core/GameLog.h"
#include "core/text/DownloadedTexts.h"
#include "engine/Document.h"
#include "engine/Resources.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "engine/data/Zip.h"
#include "engine/draw/Sprite.h"
#include "songs/delivery/AssetBundleCenter.h"
#include <algorithm>
#include <set>

// Names the plain fields only; Parse reads songs, events and week links itself, record by record,
// so that it can leave out single ones.
void SongData::Describe(Fields& fields) {
    fields(FIELD(listNewSongsID))(FIELD(listHotSongsID))(FIELD(localAdsBanners))(FIELD(cloudSongDataUrl))(
        FIELD(cloudSongDataBackupUrl));
}

// ---- reading
static Result Check(const Song& song) {
    if (song.id.empty()) return Result::Failed("expected an id");
    // Both ids name files, so one that can't be a file name would lead to files that can't be
    // stored or found.
    for (auto& id : {song.id, song.fileId})
        if (!Files::IsFileName(id)) return Result::Failed(Join("\"", id, "\" can't be the name of a file"));
    const SongUrlCollection& urls = song.songUrlCollection;
    // The address for the normal difficulty stands for all of them here.
    bool hasStage = song.isIncludeInBuild ||
                    !(urls.GetAssetUrl(DifficultMode::normal) + urls.GetBackupAssetUrl(DifficultMode::normal)).empty();
    // A song that promotes something needs no stage, since it opens an address instead.
    bool leadsElsewhere = song.songType == SongType::ADS || !song.songAdsUrl.empty();
    return hasStage || leadsElsewhere ? Result() : Result::Failed("there is no address for it, and it isn't built in");
}

static Result Check(const EventDataMaster& event) {
    // An empty time passes, while one in another form makes ReadEach leave out the whole event.
    for (auto& time : {event.startTime, event.endTime})
        if (!time.empty() && !DateTime::Parse(time, event.TIME_FORM))
            return Result::Failed(Join("expected a time like \"12/31/2026 09:00:00PM\", found \"", time, "\""));
    return event.eventId.empty() ? Result::Failed("expected an eventId") : Result();
}

// Needed because ReadEach calls Check for each type it reads; an empty Result means success.
static Result Check(const WeekRelationship&) { return {}; }

template <class T> static std::vector<T> ReadEach(Value list, std::vector<std::string>& mistakes) {
    std::vector<T> records;
    for (std::size_t i = 0; i < list.Size(); i++) {
        T record;
        Result read = FromJson(list[i], record);
        // Only a record that was read is checked, so an error from the reading isn't overwritten.
        if (read) read = Check(record);
        if (read)
            records.push_back(std::move(record));
        else
            mistakes.push_back(Join(list[i].Source(), " is left out: ", read.error));
    }
    return records;
}

// Reports weeks whose songs are scattered over the catalogue. The story finds its way by week ids, so from the second part of
// such a week it would return to the first.
static void FindReturningWeeks(const SongList& songs, std::vector<std::string>& mistakes) {
    std::set<std::string> weeks;
    std::string last;
    for (auto& song : songs) {
        // insert runs only where the week changes. In the order A, A, B, A the fourth song finds A
        // already in the set and is reported, but it stays in the catalogue.
        if (song->weekId != last && !weeks.insert(song->weekId).second)
            mistakes.push_back(
                Join("the week \"", song->weekId, "\" returns with \"", song->id, "\"; its songs belong together"));
        last = song->weekId;
    }
}

// Callers pass in an empty error, since its text decides at the end whether there is a result.
Asset<SongData> SongData::Parse(std::string_view text, std::string& error) {
    Document document = Document::Parse(text, error);
    if (!document) return nullptr;
    Value root = document.Root();
    auto data = std::make_shared<SongData>();
    std::vector<std::string> mistakes;
    if (Result read = FromJson(root, *data); !read) mistakes.push_back(read.error);
    data->weeksRelationships = ReadEach<WeekRelationship>(root["weeksRelationships"], mistakes);
    data->eventDataMasters = ReadEach<EventDataMaster>(root["eventDataMasters"], mistakes);
    // Of two songs with the same id the first stays. They couldn't be told apart later, because
    // scores and unlocks are stored under the id.
    std::set<std::string> ids;
    for (Song& song : ReadEach<Song>(root["listSong"], mistakes))
        if (ids.insert(song.id).second)
            data->listSong.push_back(std::make_shared<Song>(std::move(song)));
        else
            mistakes.push_back(Join("\"", song.songName, "\" is left out: there is another song \"", song.id, "\""));
    FindReturningWeeks(data->listSong, mistakes);
    // The last mistake is added as a hint, as it may tell why no song was left.
    if (data->listSong.empty()) error = Join("it has no songs", mistakes.empty() ? "" : "; " + mistakes.back());
    data->mistakes = std::move(mistakes);
    return error.empty() ? data : nullptr;
}

// Finds the reward records of events, which lie beside the catalogue or are built in. Missing ones are reported and removed.
static void FindRewards(SongData& data) {
    for (EventDataMaster& event : data.eventDataMasters)
        for (EventWeekData& week : event.eventWeeksData)
            std::erase_if(week.rewards, [&](std::string& path) {
                // A record beside the catalogue wins over a built-in one. The path is changed to
                // the place where the record was found, so later loading needs no second search.
                std::string near = BundlePath::Beside(path);
                if (Resources::Exists(near + ".json")) path = near;
                if (Resources::Exists(path + ".json")) return false;
                data.mistakes.push_back(
                    Join("the week \"", week.weekId, "\" of ", event.eventId, ": there is no ", path, ".json"));
                return true;
            });
}

static std::shared_ptr<const void> ReadSongData(const std::string& path, std::string& error) {
    std::string text = Resources::ReadText(path + ".json", &error);
    if (!error.empty()) return nullptr;
    // Casting const away is allowed because Parse made the object without const, and nothing else
    // holds it yet.
    auto data = std::const_pointer_cast<SongData>(SongData::Parse(text, error));
    if (!data) return nullptr;
    // Has to run before the mistakes are logged, because it adds the missing rewards to them.
    FindRewards(*data);
    for (auto& mistake : data->mistakes) LogError(path, ".json: ", mistake);
    for (auto& song : data->listSong)
        for (SongPicture* icon : {&song->myCharacterIcon, &song->opCharacterIcon, &song->disc})
            if (!icon->name.empty()) icon->sprite = Resources::Load<Sprite>(icon->name);
    return data;
}

ASSET(SongData, ReadSongData);

// ---- from the content server
Result SongData::CheckBundle(std::string_view bytes) {
    ZipFiles files;
    Result result = ReadZip(bytes, files);
    // The parsed data is dropped; what counts is the error that Parse may write into the result.
    if (result) Parse(files["SongData.json"], result.error);
    return result;
}

Asset<SongData> SongData::LoadBundle(const std::string& file) {
    AssetBundleCenter::Instance()->Forget(file); // an older catalogue may still be loaded from this file
    BundleRef bundle = Files::Exists(file) ? AssetBundleCenter::Instance()->LoadLocalAssetBundle(file, true) : nullptr;
    Asset<SongData> data = bundle ? Resources::Load<SongData>(bundle->At("SongData")) : nullptr;
    // Returns before AddTexts, so a bundle without a usable catalogue changes no texts.
    if (!data) return nullptr;
    AddTexts(bundle->At("TextTranslator.json"));
    auto held = std::make_shared<std::pair<BundleRef, Asset<SongData>>>(bundle, data); // events refer to records in the bundle
    // The pointer leads to the catalogue but owns the pair, so the bundle stays loaded as long as
    // somebody holds the result.
    return {held, data.get()};
}

// ---- songs
SongList SongData::listSongOffline() const {
    SongList songs;
    std::ranges::copy_if(listSong, std::back_inserter(songs), [](auto& song) { return song->IsOnDevice(); });
    return songs;
}

void SongData::ClearAllSongAssets() const {
    for (auto& song : listSong) song->ClearCachedAssets();
}

void SongData::ClearExpiredSongAssets() const {
    // Clearing also deletes the stored time of the song's files, not just the files.
    for (auto& song : listSong)
        if (song->IsAssetExpired()) {
            song->ClearCachedAssets();
            GameLog::Log("ClearExpiredSongAssets: ", song->songName);
        }
}

// ---- icons
std::vector<SongData::CharacterIconData> SongData::CharacterIconDatas() const {
    std::vector<CharacterIconData> icons;
    // Holds the names already taken, so a character who appears in many songs is listed once, with
    // the first of them.
    std::set<std::string> names;
    for (auto& song : listSong)
        for (auto& icon : {song->myCharacterIcon, song->opCharacterIcon})
            if (icon.sprite && names.insert(icon.name).second) icons.push_back({icon, song});
    return icons;
}

Asset<Sprite> SongData::GetCharacterIcon(const std::string& name) const {
    std::vector<CharacterIconData> icons = CharacterIconDatas();
    if (icons.empty()) return nullptr;
    auto found = std::ranges::find(icons, name, [](auto& data) { return data.icon.name; });
    // An unknown name, such as that of an avatar whose songs have left the catalogue, gets the
    // first icon instead of none.
    return (found == icons.end() ? icons[0] : *found).icon.sprite;
}
