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
    Characters myPlayers, opPlayers, girlFriendPlayers; // also those who sing notes of their own tags alone
    bool isUseGfSection = false;                        // the companion has notes of her own
    std::vector<Ref<SceneObject>> listTick;             // what moves on the beat, beside the singers
    bool hasCharacterShadow = true;                     // what is struck together is sung by a singer and his shadow

    std::vector<Ref<SceneObject>> listStartAnimation, listEndAnimation, listLoseAnimation; // short scenes around the song
    Asset<AudioClip> backgroundMusicStart, backgroundMusicEnd;                             // to them

    Ref<VideoPlayer> videoPlayer;    // runs beside the song; with a YoutubeVideoPlayer it is the song
    bool isYoutubeVideoOnly = false; // the song has audio of its own all the same

    Asset<AudioClip> musicInst, musicVoice; // none: the song's files
    std::vector<Asset<Chart>> noteDatas;    // from easy to hell; none: the song's files
    Asset<Chart> voiceData;                 // what singers with a voice of their own sing; none: the recorded voices alone
    float voiceBpmDeltaBefore = -1, voiceBpmDeltaAfter = -1; // beats around a note that its singer fills; below 0: as configured
    float voiceBpmMaxTime = 2;                               // beats, the longest note of a voice
    NoteMappingData noteMappingData;

    // What it brings in place of what every battle has: templates, or objects of its own.
    Ref<SceneObject> tapArea;                        // the row of receptors
    Ref<SceneObject> perfectArea;                    // the second one, where a way to play has two; none: it looks like the first
    Ref<SceneObject> shortNote, longNote, tapEffect; // templates
    Ref<SceneObject> textScoreBonusEffect, comboTextEachTurnEffect; // the word that judges a hit, the count of a whole turn
    Ref<SceneObject> healthBarCustom, timeBarCustom;
    Ref<IntroData> introAsset;        // counts in
    Ref<Animator> animCustomGameOver; // when the player has lost
    Ref<AllModLoader> allModLoader;   // changes the stage in the middle of the song

    Asset<Food> food; // that its opponent leaves on a plate; none: one of his colour

    float enemyDamage = 0; // of each note that the opponent sings
    int minHPRemainWhenEnemyDamage = 0;
    int hpReduceWhenPressWrong = 1; // -1: as configured
    int maxHealth = 0;              // 0: as configured
    bool isShowOpNote = true;
    bool isAllowChangeCharacter = true; // the player may have others sing, or another stage for this song
    MapDataConfig mapDataConfig;
    MapDataConfigV2 mapDataConfigV2;

    // All that stand on it.
    std::vector<Ref<GameAccuracyHandler>> listGameAccuracyChangeHandlers;
    std::vector<Ref<GameHealthChangeEventHandler>> listGameHealthChangeHandlers;

    Event<> onSingersChanged;

    void Describe(Fields& fields) override;
    void Wake() override;
    void ResetVideoPlayerPositionToDefault(); // after it has been out of sight
    // A stage as the template of a song has it. One that says nothing of itself is empty, but there.
    static MapData* Place(SceneObject& map, SceneObject& background);
    MapData& WithSingers(); // of such a template: where a song leads through several stages, the first one has them
    // From here on a singer of the stage is the other one, who stays where he is; whatever the stage does with him goes on.
    void ChangeCharacterInfo(Ref<Character> target, Ref<Character> source, CharacterRole role);
    void TakeSong(const MapData& other); // its music and charts
    void TakeMap(MapData& map);          // stands on this one, and from here on has the singers, the dancers and the effects
    void AddTick(BPMTick& clock);        // all that move on the beat
    void DisableAllInGameTextAnimation();
    bool HasVoicePlayer() const { return SingsItself(myPlayer) || SingsItself(opPlayer); }
    bool HasBothVoicePlayer() const { return SingsItself(myPlayer) && SingsItself(opPlayer); }
    bool SingsItself(const Ref<Character>& singer) const; // with his own voice, in place of the recorded one
    float VoiceBpmBefore() const;
    float VoiceBpmAfter() const;

    // Who sings notes of this tag: without one, or where nobody has it, the side's main singer.
    Characters GetMyPlayer(const std::string& tag) const { return Find(myPlayer, myPlayers, tag); }
    Characters GetOpPlayer(const std::string& tag) const { return Find(opPlayer, opPlayers, tag); }
    Characters GetGirlFriendPlayer(const std::string& tag) const { return Find(girlFriendPlayer, girlFriendPlayers, tag); }
    Characters GetPlayer(const std::string& tag) const;    // of all three sides
    const Characters& GetPlayers(const BoxBaseData& note); // who sings it, and is in front from now on; holds until the next call

    // Who is in front on each side: who sang there last.
    Ref<Character> CurrentMyPlayer() const { return currentMyPlayer ? currentMyPlayer : myPlayer; }
    Ref<Character> CurrentOpPlayer() const { return currentOpPlayer ? currentOpPlayer : opPlayer; }
    Ref<Character> CurrentGirlFriendPlayer() const { return currentGirlFriend ? currentGirlFriend : girlFriendPlayer; }

    void SwapCharacter(); // the player sings for the opponent. They stay where they stand
    struct Side {
        Ref<Character>& main;
        Characters& all;
    };
    Side AsDrawn(CharacterRole role); // whoever of them the player sings for

    // Another singer comes to the front: an object of the stage, with a Character. Where the sides are swapped it is still the
    // side as drawn.
    void ChangeMyPlayerInMap(Ref<SceneObject> singer);
    void ChangeOpPlayerInMap(Ref<SceneObject> singer);
    void ChangeGirlfriendInMap(Ref<SceneObject> singer);

private:
    static void Add(Characters& to, const Ref<Character>& main, const Characters& all, const std::string& tag);
    static Characters Find(const Ref<Character>& main, const Characters& all, const std::string& tag) {
        Characters found;
        return Add(found, main, all, tag), found;
    }
    Ref<Character> GetSubPlayer(Character& singer); // his shadow; himself where he has none
    void Change(const char* command, const Ref<SceneObject>& singer, Ref<Character>& main, Ref<Character>& current);

    Ref<Character> currentMyPlayer, currentOpPlayer, currentGirlFriend;
    Vec videoPosition; // where the video stands
    bool isSwapped = false;
    Characters singers;
    std::vector<Ref<SubCharacter>> shadows;
    Ref<BPMTick> songClock;
};
