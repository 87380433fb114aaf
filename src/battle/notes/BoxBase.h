#pragma once
#include "battle/notes/Judgement.h"
#include "engine/draw/SpriteRenderer.h"
#include "songs/chart/BoxBaseData.h"

class Battle;
class TextScoreBonusEffect;
class TouchEffect;
struct NoteSide;

// One note on its way to the line: its place, state and looks. Hits.cpp decides whether it is hit or missed.
class BoxBase : public Component {
public:
    // ---- looks, given by templates. A long note also has a body of 1 unit, which is stretched, and an end.
    Ref<SpriteRenderer> icon, line, lineEnd;
    std::vector<Asset<Sprite>> iconSpriteList, lineSpriteList, lineEndSpriteList; // by lane; a single one is for all lanes
    // Sprites of the opponent's notes, by lane; empty: the opponent's notes look like the player's.
    std::vector<Asset<Sprite>> iconSpriteListOpponent, lineSpriteListOpponent, lineEndSpriteListOpponent;
    std::vector<Colour> customColors; // colours that the player has chosen, by lane; white or none: as drawn
    Ref<BoxBase> whiteNote;           // this note in white, for lanes whose colour the player has chosen
    int priorityCheckTouch = 10;      // of several notes under a finger, the one with the lowest number is touched
    bool isMustTouchExactly = false;  // a finger close to the note isn't enough
    bool isMustTouch = true;          // false: the note may pass without being missed
    Ref<SceneObject> touchEffPrefab;  // replaces the usual splash
    Ref<TextScoreBonusEffect> textScoreBonusEffectPrefab; // replaces the usual word that judges a hit
    Event<> onInit, onPerfectLine, onMiss, onTap;

    void Describe(Fields& fields) override;
    void Wake() override;

    // ---- the present note
    // `length`: seconds for which the note is held; a stage may make it shorter than the chart.
    void initBox(Battle& in, BoxBaseData& chartNote, int side, float length, bool isShown);
    void Place(const NoteSide& side);
    void ApplyLaneColor();  // gives the note its size and colours, also again after a miss
    void EndAt(float time); // shortens the note to this time of the chart, at which the next note of its lane begins

    void ShowBesideBattle(SceneObject& madeFrom, int inLane); // for menus: looks like a note of the player's in this lane
    void HideInReceptor();                                    // hides the head of a note that was hit
    void ShowMissed();                                        // a missed note goes on as a shadow

    bool IsLongNote() const { return lengthNote > 0; }
    bool IsHeld() const { return isTouched && !isTouchEnded; }

    Battle* battle = nullptr;
    SceneObject* original = nullptr; // the template from which this object was made
    BoxBaseData* boxBaseData = nullptr;
    int lane = 0, side = 0;
    bool isOpponent = false;        // the note sings itself
    bool isShowNote = true;         // false: the note is sung, but not seen
    float ahead = 0;                // units to the line; negative once the note has passed
    float lengthNote = 0;           // seconds for which the note is held
    float sizeY = 0;                // units from the note's head to its end, at the present speed
    float heldLength = 0;           // units of the note's body that were held
    float lastHoldEffectLength = 0; // heldLength at the latest splash
    bool isTouched = false;         // the note was hit
    bool isTouchEnded = false;      // the note was hit, and then let go or held to its end
    bool isTriggerPerfect = false;  // the note has reached its line
    bool isTriggerMissed = false;   // the note can no longer be hit
    bool isExited = false;          // the note has left the screen
    bool playsItself = false;       // the game plays the note to its end, since auto play was on when the note came within reach
    Judgement touchJudgement = Judgement::BAD;
    Ref<TouchEffect> touchEffect; // the splash that lasts while the note is held

private:
    const Colour* OwnColour() const; // chosen for the note's lane; none: as drawn
    void ApplyLaneSprite();
    void ApplySortingOrder();

    int iconBaseSortingOrder = 0, lineBaseSortingOrder = 0, lineEndBaseSortingOrder = 0; // drawing orders of the template
};
