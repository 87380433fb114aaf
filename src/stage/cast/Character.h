#pragma once
#include "engine/Component.h"
#include "stage/IBeatTickReceiver.h"

class Animator;
class CharacterResource;
class LevelData;
class SoundFontData;
class SpriteRenderer;
struct AnimatorController;
struct BoxBaseData;
struct Recording;
struct SoundFontText;
struct Sprite;

enum class CharacterRole : int { Boyfriend, Opponent, Girlfriend }; // the player's singer, the other one, the companion
constexpr CharacterRole CHARACTER_ROLES[] = {CharacterRole::Boyfriend, CharacterRole::Girlfriend, CharacterRole::Opponent};

// A tint for a singer, such as the light of the stage.
struct ZuvoColor {
    float r = 1, g = 1, b = 1, a = 1;
    float time = 0; // seconds for the change to this tint

    void Describe(Fields& fields) { fields(FIELD(r))(FIELD(g))(FIELD(b))(FIELD(a))(FIELD(time)); }
};

// A singer on the stage. Lanes 0 to 3 are the four directions; 4 to 7 are the same directions, for other poses.
class Character : public Component, public IBeatTickReceiver {
public:
    // Has the triggers "Sing2" (for lane 2), "SingLongStart2", "SingLongEnd2", "MissNote2" and "Idle", and the floats "IdleSpeed"
    // and "SingLongSpeed2". With the triggers "danceLeft" and "danceRight" the singer dances from side to side. None: the singer
    // stands still.
    Ref<Animator> animator;
    std::string idleSuffix;                // ending of the triggers "Idle", "danceLeft" and "danceRight"
    std::string idleClip = "Idle";         // stretched to last danceEveryNumBeats
    std::vector<std::string> singLongClip; // by lane; stretched to a beat
    float idleSpeedScale = 1;              // factor for the speed of idleClip; 0.925 keeps a looping clip on the beat
    int danceEveryNumBeats = 2;            // beats from one start of idleClip to the next
    float singDuration = 4;                // a held note is sung again after this many thirds of a step
    bool endsPoses = false;                // false: a beat cuts off the pose of a miss
    std::string animComboName = "Hey";     // clip for the end of a turn without a miss
    std::string tag;                       // the singer sings notes with this tag
    std::vector<std::string> tags;         // further tags of notes to sing
    bool isBoyfriendTemplate = false;      // drawn to stand on the player's side
    bool isSwapCharacter = false;          // faces the other way, with left and right exchanged
    bool hasShadow = true;                 // a shadow sings along when notes are struck together
    Asset<Sprite> icon, iconDie, iconFull; // faces on the health bar: usual, losing, winning
    std::vector<Asset<Sprite>> iconAnimated, iconDieAnimated, iconFullAnimated; // pictures of moving faces; a still face has one
    Colour iconColour;                                                          // tints the faces
    bool isCustomHealthBarColor = false;                                        // healthBarColor replaces the bar's own
    Colour healthBarColor;
    ZuvoColor color;
    // Tint after a miss, until the singer sings or idles again.
    Colour colorChangeWhenMiss{85.f / 255, 40.f / 255, 193.f / 255, 1};
    Ref<SceneObject> footTranform;        // the point that stands on the ground; none: the object's own place
    Ref<SceneObject> focusCameraTranform; // the camera looks at this; none: at the singer's middle
    float offsetShowCam = 1;              // GetLeftPosition() and GetRightPosition() lie this far from the middle
    float characterSelectionScale = 1;    // scale at which the singer has the right size among others

    // The singer's own voice, for songs with a voice chart: a recording of samples, and the place of each sample in it.
    Asset<Recording> SoundFontClip;
    Asset<SoundFontText> SoundFontTextAsset;
    int soundFontSampleRate = 48000;            // the text gives places at this sample rate
    Asset<CharacterResource> characterResource; // the player's choice; none: the stage's own singer

    void Describe(Fields& fields) override;
    void Wake() override;
    void Update() override;
    void OnDisabled() override; // ends whatever the singer was doing

    // ---- Actions. They are ignored while a clip plays that PlayAnimationByName has started.
    void Sing(int lane);
    void SingLongStart(int lane);
    void SingLongEnd(int lane);
    void MissNote(int lane);
    void Tick(int bpm) override;
    void Idle(int bpm);
    bool IsIdle() const;                               // standing idle or dancing
    void PlayAnimationByName(const std::string& name); // plays the clip `name`, or else one whose name contains `name`
    bool CanPlay(const std::string& name) const;       // PlayAnimationByName would find a clip
    bool HasAnimation(const std::string& name) const;  // there is a clip of exactly this name
    void ChangeAnimator(Asset<AnimatorController> controller);

    bool IsVoiceEnabled() const;                                // the singer has a voice, and the player wants to hear it
    void InitSoundFont(const LevelData& voices, bool isForced); // isForced: even if the player has switched the voice off
    void Sing(const BoxBaseData& note);                         // sounds a note of the voice chart; the singer doesn't move

    int GetSwappedLane(int lane) const;
    void SetSwapDirection(CharacterRole role); // the side on which the singer stands now

    // ---- Looks
    // Takes over how another singer, such as a template, looks, moves and sounds. The singer's place and role on the stage stay.
    void TakeLook(const Character& other);
    void LoadSpriteRenderer(); // finds the singer's parts and size; has to be called again when parts have changed
    void SetColor(const ZuvoColor& to);
    void DoSetColor(const std::string& command); // for clips: "#8090ff" or a colour's name; "#8090ff:0.5" takes half a second
    void SetAlpha(float alpha);
    float GetAlpha() const { return shownAlpha; }
    void SetSortingOrder(int order); // drawing order of the lowest part; the other parts keep their distance from the lowest
    int GetSortingOrder() const;     // drawing order of the lowest part, 0 to 1000

    // ---- Places in the world. They go by the singer's original shape, so they don't sway with the animation.
    Vec GetCenterPosition() const;
    Vec GetLeftPosition() const { return GetCenterPosition() - Vec{offsetShowCam, 0}; }
    Vec GetRightPosition() const { return GetCenterPosition() + Vec{offsetShowCam, 0}; }
    Vec GetTopPosition() const;
    Vec GetBottomPosition() const;
    Vec GetFootPosition() const;
    void SetPosition(Vec foot);
    void StandAmongOthers(Vec foot);              // scales the singer to the right size among others
    void SetFootTransform(Ref<SceneObject> like); // puts the foot where `like` is within its parent
    void SetFocusTransform(Ref<SceneObject> point) { focusCameraTranform = point; }
    void ResetScale(bool isFlipped);

    static int GetCharacterType(std::string text); // reads a CharacterRole from "gf", "dad" and so on, or from its number

private:
    struct Part {
        Ref<SpriteRenderer> sprite;
        Colour originalColour;
        void Describe(Fields& fields);
    };
    bool SetTrigger(const char* name, int lane); // false: the animator has no such trigger
    void SetIdleSpeedByBpm(int bpm);
    void ShowMissed(bool isMissed);
    void Tint(Colour to);
    void Paint();
    void PrepareCharacterIcon();
    void PrepareAnimator();
    class Costume;
    void TakeOffLook();

    std::vector<Part> parts;               // described, like `body`, so that clones know the original colours and size
    Rect body;                             // bounding box in the singer's own units
    std::vector<Ref<SceneObject>> brought; // objects that came with another singer's look; parents first
    Colour tint;
    float shownAlpha = 1;
    bool hasMissed = false;
    int currentDanceInterval = 2; // beats from one idle movement to the next
    bool isDancer = false;        // the singer idles by dancing from side to side
    bool dancedRight = false;     // the latest dance movement went to the right
    float lockedFor = 0;          // seconds in which actions are ignored
    int longNoteLane = -1;        // the held note's lane; -1: none
    float longNoteTimer = 0;      // seconds since the held note was last sung
    float stepLength = 0.5f;      // seconds of a step of the music
    int lastBpm = 0;
    std::shared_ptr<const SoundFontData> soundFont;
    bool isVoiceForced = false;
};
