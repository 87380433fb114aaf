#include "songs/SongData.h"
#include "core/GameLog.h"
#include "engine/Resources.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "engine/data/Zip.h"
#include "engine/draw/Sprite.h"
#include "songs/delivery/AssetBundleCenter.h"
#include <algorithm>
#include <set>

void SongData::Describe(Fields& fields) {
    fields(FIELD(listSong))(FIELD(listNewSongsID))(FIELD(listHotSongsID))(FIELD(weeksRelationships))(FIELD(eventDataMasters));
    fields(FIELD(cloudSongDataUrl))(FIELD(cloudSongDataBackupUrl));
}

// ---- reading
static bool IsFileName(const std::string& id) { return !id.starts_with('.') && id.find_first_of("/\\") == std::string::npos; }

static Result CheckSongs(const SongList& songs) {
    if (songs.empty()) return Result::Failed("it has no songs");
    std::set<std::string> ids;
    for (auto& song : songs) {
        if (song->id.empty() || !ids.insert(song->id).second)
            return Result::Failed(Join("expected an id of its own for \"", song->songName, "\", found \"", song->id, "\""));
        for (auto& id : {song->id, song->fileId})
            if (!IsFileName(id)) return Result::Failed(Join("\"", id, "\" can't be the name of a file"));
        const SongUrlCollection& urls = song->songUrlCollection;
        if (!song->isIncludeInBuild &&
            (urls.GetAssetUrl(DifficultMode::normal) + urls.GetBackupAssetUrl(DifficultMode::normal)).empty())
            return Result::Failed(Join("there is no address for \"", song->songName, "\", which isn't built in"));
    }
    return {};
}
Asset<SongData> SongData::Parse(std::string_view text, std::string& error) {
    auto data = std::make_shared<SongData>();
    Result result = FromJson(text, *data);
    if (result) result = CheckSongs(data->listSong);
    error = result.error;
    return result ? data : nullptr;
}
static std::shared_ptr<const void> ReadSongData(const std::string& path, std::string& error) {
    std::string text = Resources::ReadText(path + ".json", &error);
    auto data = error.empty() ? SongData::Parse(text, error) : nullptr;
    if (data)
        for (auto& song : data->listSong)
            for (CharacterIcon* icon : {&song->myCharacterIcon, &song->opCharacterIcon})
                if (!icon->name.empty()) icon->sprite = Resources::Load<Sprite>(icon->name);
    return data;
}
ASSET(SongData, ReadSongData);

// ---- from the content server
Result SongData::CheckBundle(std::string_view bytes) {
    ZipFiles files;
    Result result = ReadZip(bytes, files);
    if (result) Parse(files["SongData.json"], result.error);
    return result;
}
Asset<SongData> SongData::LoadBundle(const std::string& file) {
    BundleRef bundle = Files::Exists(file) ? AssetBundleCenter::Instance()->LoadLocalAssetBundle(file, true) : nullptr;
    return bundle ? Resources::Load<SongData>(bundle->At("SongData")) : nullptr;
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
    for (auto& song : listSong)
        if (song->IsAssetExpired()) {
            song->ClearCachedAssets();
            GameLog::Log("ClearExpiredSongAssets: ", song->songName);
        }
}

// ---- icons
std::vector<SongData::CharacterIconData> SongData::CharacterIconDatas() const {
    std::vector<CharacterIconData> icons;
    std::set<std::string> names;
    for (auto& song : listSong)
        for (auto& icon : {song->myCharacterIcon, song->opCharacterIcon})
            if (icon.sprite && names.insert(icon.name).second) icons.push_back({icon, song});
    return icons;
}
Asset<Sprite> SongData::GetCharacterIcon(const std::string& name) const {
    std::vector<CharacterIconData> icons = CharacterIconDatas();
    auto found = std::ranges::find(icons, name, [](auto& data) { return data.icon.name; });
    return found != icons.end() ? found->icon.sprite : icons.empty() ? nullptr : icons[0].icon.sprite;
}
