#include "menus/testers/DataUnitTests.h"
#include "core/util/TextUtility.h"
#include "engine/Log.h"
#include "engine/Resources.h"
#include "engine/draw/Animator.h"
#include "engine/sound/AudioClip.h"
#include "progression/rewards/AllRewards.h"
#include "progression/rewards/Prize.h"
#include "songs/LevelController.h"
#include "stage/MapData.h"
#include "stage/cast/Character.h"

COMPONENT(CharacterDataUnitTest, Component);
COMPONENT(SongDataUnitTest, Component);
COMPONENT(MapDataUnitTest, Component);
COMPONENT(PrizeDataUnitTest, Component);

void CharacterDataUnitTest::Start() {
    for (auto& character : listCharacters)
        if (character && character->name.find("default-") == std::string::npos) CheckCharacter(*character);
}
void CharacterDataUnitTest::CheckCharacter(const SceneObject& object) {
    LogInfo("START Checking character ", object.name);
    auto* character = object.Get<Character>();
    if (!character) return LogError(object.name, " :: thieu class Character");
    auto expect = [&](bool isThere, const char* what) {
        if (!isThere) LogError(object.name, " :: Character thieu ", what);
    };
    expect(!character->idleClip.empty(), "idleClip");
    expect(character->iconDie != nullptr, "iconDie");
    expect(character->icon != nullptr, "icon");
    expect(bool(character->animator), "animator");
}

static bool HasChart(const Song& song) {
    for (const char* difficulty : {"", "-easy", "-hard", "-hell"})
        if (Resources::Exists(Join("Level/", song.GetFileIdOrId(), difficulty, ".json"))) return true;
    return false;
}
void SongDataUnitTest::Start() {
    for (auto& song : LevelController::ins->listAllSong) {
        if (song->isIncludeInBuild && !Resources::Exists(Join("maps/", song->id, ".json")))
            LogError("Thieu map trong build ", song->id);
        if (!HasChart(*song)) LogError("Thieu level trong build ", song->id);
    }
    LogInfo("Hoan thanh unit test songData");
}

// A stage that names no music of its own has the song's files.
void MapDataUnitTest::Start() {
    LogInfo("TestAllMusicFileInMapData");
    for (auto& song : LevelController::ins->listAllSong) {
        SceneObject* map = song->isIncludeInBuild ? Resources::Template("maps/" + song->id) : nullptr;
        auto* data = map ? map->Get<MapData>() : nullptr;
        if (!data) continue;
        auto isOfSong = [&](const Asset<AudioClip>& clip) {
            return TextUtility::Contains(song->id, clip->name.substr(0, clip->name.find('_')));
        };
        if (!data->musicInst && !Resources::Exists(Join("MusicData/", song->GetInstrumentalAudioName(), ".mp3")))
            LogError("Chua gan file nhac cho map ", song->id);
        if (data->musicInst && !isOfSong(data->musicInst)) LogError("File nhac inst gan vao map bi sai ten ", song->id);
        if (data->musicVoice && !isOfSong(data->musicVoice)) LogError("File nhac voice gan vao map bi sai ten ", song->id);
    }
}

void PrizeDataUnitTest::Start() {
    for (auto& id : Prize::FindUnreachable(AllRewards())) LogError("nobody sells or gives \"", id, "\"");
}
