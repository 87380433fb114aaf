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

enum class CharacterRole : int { Boyfriend, Opponent, Girlfriend }; // the player's side, the other one, and who stands by
constexpr CharacterRole CHARACTER_ROLES[] = {CharacterRole::Boyfriend, CharacterRole::Girlfriend, CharacterRole::Opponent};

// What a singer is tinted with: light of the stage, a shadow.
struct ZuvoColor {
    float r = 1, g = 1, b = 1, a = 1;
    float time = 0; // seconds until it is reached

    void Describe(Fields& fields) { fields(FIELD(r))(FIELD(g))(FIELD(b))(FIELD(a))(FIELD(time)); }
};

// A singer on the stage. Lanes 0 to 3 are the four directions, 4 to 7 the same once more, for poses of their own.
class Character : public Component, public IBeatTickReceiver {
public:
    // Of the triggers "Sing2", "SingLongStart2", "SingLongEnd2", "MissNote2" and "Idle", and of the floats "IdleSpeed" and
    // "SingLongSpeed2". One that also has "danceLeft" and "danceRight" dances from side to side. None: stands still.
    Ref<Animator> animator;
    std::string idleSuffix;                // of the last three triggers
    std::string idleClip = "Idle";         // is stretched to danceEveryNumBeats
    std::vector<std::string> singLongClip; // by lane; are stretched to a beat
    float idleSpeedScale = 1;              // a clip that loops is whole on the beat at 0.925
    int danceEveryNumBeats = 2;            // so often it begins to idle anew
    float singDuration = 4;                // thirds of a step after which a held note is sung anew
    bool endsPoses = false;                // else the beat cuts off a miss
    std::string animComboName = "Hey";     // what it does when the player is in form
    std::string tag;                       // of the notes that it sings
    std::vector<std::string> tags;         // and more of them
    bool isBoyfriendTemplate = false;      // is drawn to stand on the player's side
    bool isSwapCharacter = false;          // looks the other way: left and right are exchanged
    bool hasShadow = true;                 // that sings along when notes are struck together
    Asset<Sprite> icon, iconDie, iconFull; // on the health bar: as a rule, losing and winning
    std::vector<Asset<Sprite>> iconAnimated, iconDieAnimated, iconFullAnimated; // the same, moving; at least the one picture
    Colour iconColour;                                                          // multiplies them
    bool isCustomHealthBarColor = false;                                        // else the bar keeps its own
    Colour healthBarColor;
    ZuvoColor color;
    Colour colorChangeWhenMiss{85.f / 255, 40.f / 255, 193.f / 255, 1}; // until it sings or idles again
    Ref<SceneObject> footTranform;                                      // what stands on the ground; none: its own place
    Ref<SceneObject> focusCameraTranform;                               // what the camera looks at; none: its middle
    float offsetShowCam = 1;                                            // from the middle to the left and right position
    float characterSelectionScale = 1;                                  // as it is drawn, against others

    // A voice of its own, for songs with a voice chart: samples, and where they lie in the recording.
    Asset<Recording> SoundFontClip;
    Asset<SoundFontText> SoundFontTextAsset;
    int soundFontSampleRate = 48000;            // at which these places count
    Asset<CharacterResource> characterResource; // chosen by the player; none: the stage's own singer

    void Describe(Fields& fields) override;
    void Wake() override;
    void Update() override;
    void OnDisabled() override; // whatever it was doing has ended when it comes back

    // ---- What it does. While an animation plays that was called by name, it doesn't listen.
    void Sing(int lane);
    void SingLongStart(int lane);
    void SingLongEnd(int lane);
    void MissNote(int lane);
    void Tick(int bpm) override;
    void Idle(int bpm);
    bool IsIdle() const;                               // or dancing
    void PlayAnimationByName(const std::string& name); // of a clip, or a part of it
    bool CanPlay(const std::string& name) const;       // likewise
    bool HasAnimation(const std::string& name) const;  // exactly that
    void ChangeAnimator(Asset<AnimatorController> controller);

    bool IsVoiceEnabled() const;                                // it has one, and the player wants to hear it
    void InitSoundFont(const LevelData& voices, bool isForced); // forced: whatever the player wants
    void Sing(const BoxBaseData& note);                         // of these voices: it is heard, not seen

    int GetSwappedLane(int lane) const;
    void SetSwapDirection(CharacterRole role); // where it stands now

    // ---- What it looks like
    // And how it moves and sounds: as that of a template. To the stage it stays where and what it is.
    void TakeLook(const Character& other);
    void LoadSpriteRenderer(); // measures it anew, when it has got other parts
    void SetColor(const ZuvoColor& to);
    void DoSetColor(const std::string& command); // at a clip's word: "#8090ff" or a name, and "#8090ff:0.5" within half a second
    void SetAlpha(float alpha);
    float GetAlpha() const { return shownAlpha; }
    void SetSortingOrder(int order); // of its lowest part; the others stay as far above
    int GetSortingOrder() const;     // 0 to 1000

    // ---- Where it is, in the world. It is measured as it was made, so that none of this sways along.
    Vec GetCenterPosition() const;
    Vec GetLeftPosition() const { return GetCenterPosition() - Vec{offsetShowCam, 0}; }
    Vec GetRightPosition() const { return GetCenterPosition() + Vec{offsetShowCam, 0}; }
    Vec GetTopPosition() const;
    Vec GetBottomPosition() const;
    Vec GetFootPosition() const;
    void SetPosition(Vec foot);
    void StandAmongOthers(Vec foot);              // in the size that he has against them
    void SetFootTransform(Ref<SceneObject> like); // it stands where this would, in the same place of the singer
    void SetFocusTransform(Ref<SceneObject> point) { focusCameraTranform = point; }
    void ResetScale(bool isFlipped);

    static int GetCharacterType(std::string text); // a CharacterRole, as texts name it: "gf", "dad", or its number

private:
    struct Part {
        Ref<SpriteRenderer> sprite;
        Colour made;
        void Describe(Fields& fields);
    };
    bool SetTrigger(const char* name, int lane); // false: it has none
    void SetIdleSpeedByBpm(int bpm);
    void ShowMissed(bool isMissed);
    void Tint(Colour to);
    void Paint();
    void PrepareCharacterIcon();
    void SetAnimator();
    class Costume;
    void TakeOffLook();

    std::vector<Part> parts; // described, as the next one, so that the copy of a singer on stage knows how he was made
    Rect body;               // in its own units
    std::vector<Ref<SceneObject>> brought; // with the look of another one; parents first
    Colour tint;
    float shownAlpha = 1;
    bool hasMissed = false;
    int currentDanceInterval = 2; // beats
    bool danceIdle = false, danced = false;
    float lockedFor = 0;     // seconds
    int longNoteLane = -1;   // of the note that it holds; -1: none
    float longNoteTimer = 0; // seconds since it was last begun
    float stepLength = 0.5f; // seconds, of the music
    int lastBpm = 0;
    std::shared_ptr<const SoundFontData> soundFont;
    bool isVoiceForced = false;
};
