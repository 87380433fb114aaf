#pragma once
#include "battle/ground/ChosenCosmetics.h"
#include "engine/Component.h"
#include "songs/Song.h"
#include "songs/delivery/ResourceLoaders.h"
#include <map>
#include <string_view>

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
    void Clear();            // removes all that belongs to the present song; called before the next one
    std::string customMapId; // the song whose stage the player has chosen for this one; empty: the song's own stage is shown
    bool IsSongsOwn() const; // the stage belongs to the song that is heard, so it can show the song's words
    void UpdateMapSize();    // called again when the player changes a setting, or the screen its shape

    // Puts the object and everything below it on this layer, except templates, objects tagged "LayerSkip" and those in `skipped`:
    // they are drawn with the notes.
    static void SetLayerExceptSkipped(SceneObject& object, std::string_view layer, const std::vector<SceneObject*>& skipped = {});

private:
    struct ChosenSinger {
        Asset<CharacterResource> resource;
        LoadedObjectResult look; // none: the stage's own singer sings
    };

    void UseMap();
    bool PlayAnimationBesideMap(); // plays an opening scene that came with a downloaded stage; false: there is none
    // `map`: template of the song's own stage. Returns this stage, for its singers, if the player has chosen another one.
    RoutineOf<Ref<MapData>> PlaceMap(Ref<SceneObject> map);
    // Called during songs that lead through several stages. `own`: as returned by PlaceMap.
    void UseNextMap(MapData& map, const Ref<MapData>& own);
    RoutineOf<Ref<SceneObject>> LoadChosenMap(std::string id, InUseSlot slot); // the template of a stage; none: it can't be had
    Routine UseUp(InUseSlot slot);
    RoutineOf<SongRef> LoadChosenSong(); // returns the song whose music is played
    void OnSongMapMissing(const Song& song);
    static RoutineOf<ChosenSinger> LoadInUse(CharacterRole role);
    Routine LoadChosenSinger(CharacterRole role);
    void SetSingers(const Ref<MapData>& own); // `own`: as returned by PlaceMap
    void LoadMusic(SongRef song);
    void ShowSkills();
    void SetUpMapLayers(MapData& map);
    void ApplyDifficultyConfig();

    GameController& battle;
    Ref<MapData> placedMap; // none: the stage belongs to the scene
    bool isMapUsed = false; // an earlier song was played on this stage
    Vec baseMapScale;       // the stage's scale without the player's setting; 0: no stage has come yet
    Ref<SceneObject> usualNote, usualLongNote, usualSplash; // the scene's templates, which stages replace
    std::map<CharacterRole, ChosenSinger> chosenSingers;
    ChosenCosmetics cosmetics;
};
