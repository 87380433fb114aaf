#pragma once
#include "engine/Component.h"
#include "songs/chart/Chart.h"
#include "songs/chart/NoteMappingData.h"
#include "stage/MapDataConfig.h"

class AllModLoader;
class Animator;
class AudioClip;
class BPMTick;
class Character;
class GameAccuracyHandler;
class GameHealthChangeEventHandler;
class IntroData;
class SubCharacter;
class VideoPlayer;
struct Food;
enum class CharacterRole : int;

// The root of a stage: who sings on it, what it brings for its song, and how hard it is to the player.
class MapData : public Component {
public:
    using Characters = std::vector<Ref<Character>>;

    Ref<Character> myPlayer, opPlayer, girlFriendPlayer;
    // All singers of a side, including those who only sing notes with their tag.
    Characters myPlayers, opPlayers, girlFriendPlayers;
    bool isUseGfSection = false;            // the companion sings notes of her own
    std::vector<Ref<SceneObject>> listTick; // whatever moves on the beat, apart from the singers
    bool hasCharacterShadow = true;         // notes struck together are sung by a singer and their shadow

    std::vector<Ref<SceneObject>> listStartAnimation, listEndAnimation, listLoseAnimation; // short scenes around the song
    Asset<AudioClip> backgroundMusicStart, backgroundMusicEnd; // music for the short scenes before and after the song

    Ref<VideoPlayer> videoPlayer;    // runs along with the song; a YoutubeVideoPlayer also plays the song's music
    bool isYoutubeVideoOnly = false; // the music comes from elsewhere, the video is only seen

    Asset<AudioClip> musicInst, musicVoice; // music and voices of the song; none: the song's own files
    std::vector<Asset<Chart>> noteDatas;    // charts from easy to hell; empty: the song's own files
    Asset<Chart> voiceData; // notes for singers with a voice of their own; none: only the recorded voices are heard
    // Beats around a note of voiceData in which the song's notes decide who sings it; below 0: as configured.
    float voiceBpmDeltaBefore = -1, voiceBpmDeltaAfter = -1;
    float voiceBpmMaxTime = 2; // longest note of a singer's own voice, in beats
    NoteMappingData noteMappingData;

    // Replacements for the parts that every battle has: templates, or objects of the stage.
    Ref<SceneObject> tapArea;     // the row of receptors
    Ref<SceneObject> perfectArea; // second row of receptors, for modes that have two; none: looks like the first
    Ref<SceneObject> shortNote, longNote, tapEffect;                // templates
    Ref<SceneObject> textScoreBonusEffect, comboTextEachTurnEffect; // the word that judges a hit; the number of hits in a turn
    Ref<SceneObject> healthBarCustom, timeBarCustom;
    Ref<IntroData> introAsset;        // counts in the song
    Ref<Animator> animCustomGameOver; // plays when the player has lost
    Ref<AllModLoader> allModLoader;   // changes the stage in the middle of the song

    Asset<Food> food; // left on the plate by the stage's opponent; none: chosen by the opponent's colour

    float enemyDamage = 0;              // damage of each note that the opponent sings
    int minHPRemainWhenEnemyDamage = 0; // health that the opponent's notes always leave to the player
    int hpReduceWhenPressWrong = 1;     // health that a wrong press costs; -1: as configured
    int maxHealth = 0;                  // the player's full health; 0: as configured
    bool isShowOpNote = true;
    bool isAllowChangeCharacter = true; // the player may choose other singers, and another stage
    MapDataConfig mapDataConfig;
    MapDataConfigV2 mapDataConfigV2;

    // All handlers on the stage. Wake() collects them.
    std::vector<Ref<GameAccuracyHandler>> listGameAccuracyChangeHandlers;
    std::vector<Ref<GameHealthChangeEventHandler>> listGameHealthChangeHandlers;

    Event<> onSingersChanged;

    void Describe(Fields& fields) override;
    void Wake() override;
    void ResetVideoPlayerPositionToDefault(); // puts the video back, which is out of sight during the short scenes
    // Puts a song's stage template onto the background. Without a MapData on its root it gets an empty one.
    static MapData* Place(SceneObject& map, SceneObject& background);
    MapData& FirstStage(); // this stage, or the template of the first one if the song leads through several stages
    // Gives a singer of the stage the look and voice of another one, without replacing the object that the stage works with.
    void ChangeCharacterInfo(Ref<Character> target, Ref<Character> source, CharacterRole role);
    void TakeSong(const MapData& other); // takes over the other stage's music and charts
    void TakeMap(MapData& map);          // takes over singers, dancers and effects of a stage that was placed on this one
    void AddTick(BPMTick& clock);        // lets the clock tell everything that moves on the beat
    void DisableAllInGameTextAnimation();
    bool HasVoicePlayer() const { return SingsItself(myPlayer) || SingsItself(opPlayer); }
    bool HasBothVoicePlayer() const { return SingsItself(myPlayer) && SingsItself(opPlayer); }
    bool SingsItself(const Ref<Character>& singer) const; // with a voice of their own, not the recorded one
    float VoiceBpmBefore() const;
    float VoiceBpmAfter() const;

    // The singers of a note: those with the note's tag, else the side's main singer. The first of them is in front from now on.
    const Characters& GetPlayers(const BoxBaseData& note); // valid until the next call

    // Who is in front on each side: the one who sang there last.
    Ref<Character> CurrentMyPlayer() const { return currentMyPlayer ? currentMyPlayer : myPlayer; }
    Ref<Character> CurrentOpPlayer() const { return currentOpPlayer ? currentOpPlayer : opPlayer; }
    Ref<Character> CurrentGirlFriendPlayer() const { return currentGirlFriend ? currentGirlFriend : girlFriendPlayer; }

    void SwapCharacter(); // the player sings for the other singer from now on; nobody moves
    struct RoleSingers {
        Ref<Character>& main;
        Characters& all;
        Ref<Character>& current; // the singer in front
    };
    RoleSingers SingersAsDrawn(CharacterRole role); // the singers drawn in this role, even while sides are swapped

    // Brings another singer to the front of a side: an object of the stage with a Character. The sides are those drawn on the
    // stage, even while they are swapped.
    void ChangeMyPlayerInMap(Ref<SceneObject> singer);
    void ChangeOpPlayerInMap(Ref<SceneObject> singer);
    void ChangeGirlfriendInMap(Ref<SceneObject> singer);

private:
    // Adds to `singers` all that have this tag, or else the main singer.
    void AddSingers(const Ref<Character>& main, const Characters& all, const std::string& tag);
    Ref<Character> GetSubPlayer(Character& singer); // the singer's shadow; without one, the singer
    void BringToFront(const char* command, const Ref<SceneObject>& singer, CharacterRole role);

    Ref<Character> currentMyPlayer, currentOpPlayer, currentGirlFriend;
    Vec videoPosition; // the video's original place
    bool isSwapped = false;
    Characters singers; // the latest answer of GetPlayers()
    std::vector<Ref<SubCharacter>> shadows;
    Ref<BPMTick> songClock;
};
