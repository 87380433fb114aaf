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

// Brings a song's stage into the battle, with all that it decides: singers, opening and closing scenes, chart, music and
// difficulty. Faulty parts of a stage are logged and left out.
class StageLoader {
public:
    explicit StageLoader(GameController& battle) : battle(battle) {}

    Routine LoadSongMap();
    void Clear();            // removes all that belongs to this song, before the next one
    std::string customMapId; // the song whose stage the player has chosen instead of this song's; else empty
    bool IsSongsOwn() const; // the stage belongs to the song that is heard, so it can show its words

    // Called again when the player changes a setting, or the screen its shape.
    void UpdateMapSize();

    // Puts the object and everything below it on this layer, except templates, objects tagged "LayerSkip" and those in `skipped`:
    // they are drawn with the notes.
    static void SetLayerExceptSkipped(SceneObject& object, std::string_view layer, const std::vector<SceneObject*>& skipped = {});

private:
    void UseMap();
    void UseNextMap(MapData& map, const Ref<MapData>& own); // for songs that lead through several stages
    bool PlayAnimationBesideMap(); // an opening scene that came with a downloaded stage; false: there is none
    // Returns the stage of the song itself, for its singers, if another one is shown.
    RoutineOf<Ref<MapData>> PlaceMap(Ref<SceneObject> map);
    RoutineOf<Ref<SceneObject>> TakeChosenMap(std::string id, InUseSlot slot);
    Routine UseUp(InUseSlot slot);
    RoutineOf<SongRef> TakeChosenSong(); // returns the song whose music is played
    void OnSongMapMissing(const Song& song);
    Routine LoadChosenSinger(CharacterRole role);
    void SetSingers(const Ref<MapData>& own);
    void LoadMusic(SongRef song);
    void ShowSkills();
    void SetUpMapLayers(MapData& map);
    void ApplyDifficultyConfig();

    GameController& battle;
    Ref<MapData> placedMap; // none: the stage belongs to the scene
    bool isMapUsed = false; // an earlier song was played on this stage
    // The scene's notes and splash, which a stage may replace.
    std::tuple<Ref<SceneObject>, Ref<SceneObject>, Ref<SceneObject>> usualNotes;
    struct ChosenSinger {
        Asset<CharacterResource> resource;
        LoadedObjectResult look; // none: the stage's own singer sings
    };
    std::map<CharacterRole, ChosenSinger> chosenSingers;
    ChosenCosmetics cosmetics;
    Vec baseMapScale;
};
