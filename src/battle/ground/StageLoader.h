#pragma once
#include "battle/ground/ChosenCosmetics.h"
#include "engine/Component.h"
#include "songs/Song.h"
#include "songs/delivery/ResourceLoaders.h"
#include <map>
#include <string_view>
#include <tuple>

class CharacterResource;
class GameController;
class MapData;
struct InUseSlot;
enum class CharacterRole : int;

// Brings the stage of a song into the battle, and all that the stage decides: its singers, its scenes before and after, the chart
// and the music, how hard it is. What is wrong with a stage is left out and stands in the log.
class StageLoader {
public:
    explicit StageLoader(GameController& game) : game(game) {}

    Routine LoadSongMap();
    void Clear();            // another song follows: all that belongs to this one goes
    std::string customMapId; // of another song, whose stage the player has chosen; else empty
    bool IsSongsOwn() const; // the stage is that of the song that is heard, and has its words

    // Again when the player has changed a setting, or the screen its shape.
    void UpdateMapSize();

    // All that is there, but for what is tagged "LayerSkip" and for these objects: they are drawn with the notes. Copies of a
    // template are drawn with what they belong to.
    static void SetLayerExceptSkipped(SceneObject& object, std::string_view layer, const std::vector<SceneObject*>& skipped = {});

private:
    void UseMap();
    void UseNextMap(MapData& map, const Ref<MapData>& own); // of a song that leads through several
    bool PlayAnimationBesideMap();                          // one that has come with a downloaded stage
    RoutineOf<Ref<MapData>> PlaceMap(Ref<SceneObject> map); // gives that of the song's singers, when another one is shown
    RoutineOf<Ref<SceneObject>> TakeChosenMap(std::string id, InUseSlot slot);
    Routine UseUp(InUseSlot slot);
    RoutineOf<SongRef> TakeChosenSong(); // the one that is played
    void OnSongMapMissing(const Song& song);
    Routine LoadChosenSinger(CharacterRole role);
    void SetSingers(const Ref<MapData>& own);
    void LoadMusic(SongRef song);
    void ShowSkills();
    void SetUpMapLayers(MapData& map);
    void ApplyDifficultyConfig();

    GameController& game;
    Ref<MapData> placedMap;                                                      // none: the stage belongs to the scene
    bool isMapUsed = false;                                                      // by a song before, as the scene's own can be
    std::tuple<Ref<SceneObject>, Ref<SceneObject>, Ref<SceneObject>> usualNotes; // that the stage's own take the place of
    struct ChosenSinger {
        Asset<CharacterResource> resource;
        LoadedObjectResult look; // none: the stage's own one sings
    };
    std::map<CharacterRole, ChosenSinger> chosenSingers;
    ChosenCosmetics cosmetics;
    Vec baseMapScale;
};
