/*
 * Checks the game's content for gaps and gathers the messages for one result text. The checks run
 * in Start and report through Tell, which logs a message and appends it to the static string
 * `found`. CharacterDataUnitTest clears that string and DataUnitTestResult reads it once, so the
 * singers' check has to start before the other checks, and the result after them. A gap doesn't
 * end a check: it goes on with the next singer, song or prize.
 */
#include "menus/testers/DataUnitTests.h"
#include "core/util/TextUtility.h"
#include "engine/Log.h"
#include "engine/Resources.h"
#include "engine/draw/Text.h"
#include "engine/sound/AudioClip.h"
#include "progression/rewards/AllRewards.h"
#include "progression/rewards/Prize.h"
#include "songs/Catalogue.h"
#include "stage/MapData.h"
#include "stage/cast/Character.h"
#include "stage/cosmetics/SelectedCharacterResource.h"
#include <cstdio>
#include <set>

COMPONENT(CharacterDataUnitTest, Component);
COMPONENT(SongDataUnitTest, Component);
COMPONENT(MapDataUnitTest, Component);
COMPONENT(PrizeDataUnitTest, Component);
COMPONENT(DataUnitTestResult, Component);

static std::string found; // messages of the checks in this scene

// Takes the parts of one message, as LogError does, and ends it with a line break, so that `found`
// holds one message per line.
template <class... Parts> static void Tell(const Parts&... parts) {
    LogError(parts...);
    found += Join(parts..., "\n");
}

void CharacterDataUnitTest::Start() {
    found.clear();                 // select lists may have left messages
    std::set<std::string> singers; // many singers are in several collections
    for (CharacterRole role : CHARACTER_ROLES)
        for (auto& singer : SelectedCharacterResource::Instance()->GetCollection(role)->characterResources) {
            for (auto& skill : singer.skills)
                if (!skill) Tell(singer.id, " :: there is no such skill; expected a name like \"skills/Healing\"");
            // A template is demanded only of singers who have no cloud address, aren't GIF
            // characters and don't have "default-" in their id.
            if (singer.cloudAssetUrl.empty() && !singer.IsGifCharacter() && singer.id.find("default-") == std::string::npos)
                singers.insert(Join(singer.templateFolder, "/", singer.id));
        }
    for (auto& singer : singers)
        if (SceneObject* character = Resources::Template(singer))
            CheckCharacter(*character);
        else
            Tell("stage/", singer, ".json is missing");
}

void CharacterDataUnitTest::CheckCharacter(const SceneObject& object) {
    LogInfo("START Checking character ", object.name);
    auto* character = object.Get<Character>();
    // The expectations below read through this pointer, so a singer without a Character gets this
    // one message and no more.
    if (!character) return Tell(object.name, " :: thieu class Character: his file has no \"Character\"");
    // Only reports and doesn't return from the check, so one run names all the unset parts of a
    // singer.
    auto expect = [&](bool isThere, const char* what) {
        if (!isThere) Tell(object.name, " :: Character thieu ", what, ": it isn't set in his file");
    };
    expect(!character->idleClip.empty(), "idleClip");
    expect(character->iconDie != nullptr, "iconDie");
    expect(character->icon != nullptr, "icon");
    expect(bool(character->animator), "animator");
}

static bool HasChart(const Song& song) {
    // One difficulty is enough. For the file id "abc" this looks for Level/abc.json, then
    // Level/abc-easy.json and so on, and stops at the first that exists.
    for (const char* difficulty : {"", "-easy", "-hard", "-hell"})
        if (Resources::Exists(Join("Level/", song.GetFileIdOrId(), difficulty, ".json"))) return true;
    return false;
}

void SongDataUnitTest::Start() {
    for (auto& song : Catalogue::ins->listAllSong) {
        if (!song->isIncludeInBuild) continue; // downloaded songs bring all their files
        if (!Resources::Exists(Join("maps/", song->id, ".json")))
            Tell("Thieu map trong build ", song->id, ": stage/maps/", song->id, ".json is missing");
        if (!HasChart(*song))
            Tell("Thieu level trong build ", song->id, ": songs/MusicData/", song->GetFileIdOrId(),
                 ".score is missing, of which its charts and its music are made");
    }
    LogInfo("Hoan thanh unit test songData");
}

// A stage without music of its own uses the song's files.
void MapDataUnitTest::Start() {
    LogInfo("TestAllMusicFileInMapData");
    for (auto& song : Catalogue::ins->listAllSong) {
        // Songs outside the build, and songs whose stage or MapData is missing, are passed over;
        // SongDataUnitTest reports a missing stage.
        SceneObject* map = song->isIncludeInBuild ? Resources::Template("maps/" + song->id) : nullptr;
        auto* data = map ? map->Get<MapData>() : nullptr;
        if (!data) continue;
        auto isOfSong = [&](const Asset<AudioClip>& clip) {
            // Looks for the clip's name, up to its first '_', in the song's id: the clip
            // "abc_Inst" fits the song "ABC-remix". Without a '_', find gives npos and substr
            // takes the whole name.
            return TextUtility::ContainsIgnoringCase(song->id, clip->name.substr(0, clip->name.find('_')));
        };
        if (!data->musicInst && !Resources::Exists(Join("MusicData/", song->GetInstrumentalAudioName(), ".mp3")))
            Tell("Chua gan file nhac cho map ", song->id, ": songs/MusicData/", song->GetInstrumentalAudioName(),
                 ".mp3 is missing");
        if (data->musicInst && !isOfSong(data->musicInst))
            Tell("File nhac inst gan vao map bi sai ten ", song->id, ": musicInst is of another song");
        // A stage without a voice clip is no error; only a clip of another song is.
        if (data->musicVoice && !isOfSong(data->musicVoice))
            Tell("File nhac voice gan vao map bi sai ten ", song->id, ": musicVoice is of another song");
    }
}

void PrizeDataUnitTest::Start() {
    for (auto& id : Prize::FindUnreachable(AllRewards())) Tell("nobody sells or gives \"", id, "\"");
}

void DataUnitTestResult::Start() {
    bool isWhole = found.empty();
    txtResult->text = isWhole ? "All singers, songs and stages have what they need, and everything can be had." : found;
    if (isWhole) std::puts(txtResult->text.c_str()); // messages are on the terminal already
}
