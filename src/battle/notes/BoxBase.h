#pragma once
#include "battle/notes/Judgement.h"
#include "engine/draw/SpriteRenderer.h"
#include "songs/chart/BoxBaseData.h"

class GameController;
class TextScoreBonusEffect;
class TouchEffect;
struct NoteSide;

// One note on its way to the line: how it stands with it, and what is seen of it. What becomes of it is told in battle/Hits.cpp.
class BoxBase : public Component {
public:
    // ---- What a template looks like. A long note also has a body, 1 unit long, that is stretched, and an end.
    Ref<SpriteRenderer> icon, line, lineEnd;
    std::vector<Asset<Sprite>> iconSpriteList, lineSpriteList, lineEndSpriteList; // by lane; one alone is for all
    std::vector<Asset<Sprite>> iconSpriteListOpponent, lineSpriteListOpponent, lineEndSpriteListOpponent; // none: the same
    std::vector<Colour> customColors;                     // by lane, the player's own choice; white, or none: as drawn
    Ref<BoxBase> whiteNote;                               // the same without colours, for lanes that have one of the player's
    int priorityCheckTouch = 10;                          // of several notes under a finger the lowest is touched
    bool isMustTouchExactly = false;                      // a finger beside it doesn't do
    bool isMustTouch = true;                              // else it may pass: nobody has to play it
    Ref<SceneObject> touchEffPrefab;                      // a splash of its own
    Ref<TextScoreBonusEffect> textScoreBonusEffectPrefab; // likewise the word that judges it
    Event<> onInit, onPerfectLine, onMiss, onTap;

    void Describe(Fields& fields) override;
    void Wake() override;

    // ---- The note that it is now
    // `length`: seconds that it is held; a stage may want less than the chart.
    void initBox(GameController& battle, BoxBaseData& chartNote, int side, float length, bool isShown);
    void Place(const NoteSide& side);
    void ApplyLaneColor();  // anew: a missed one has lost it
    void EndAt(float time); // of the chart: sooner, since the next note of its lane begins

    // In a menu, where nobody plays it: a note of the player's in this lane, and one that has been hit and is held.
    void ShowBesideBattle(SceneObject& madeFrom, int inLane);
    void HideInReceptor();
    void ShowMissed(); // it goes on its way as a shadow

    bool IsLongNote() const { return lengthNote > 0; }
    bool IsHeld() const { return isTouched && !isTouchEnded; }

    GameController* gameController = nullptr;
    SceneObject* original = nullptr; // the template that it was made of
    BoxBaseData* boxBaseData = nullptr;
    int lane = 0, side = 0;
    bool isOpponent = false, isShowNote = true;
    float ahead = 0;                // units to its line, below 0 past it
    float lengthNote = 0;           // seconds that it is held
    float sizeY = 0;                // units from its head to its end, at the present speed
    float heldLength = 0;           // units of it that have been held
    float lastHoldEffectLength = 0; // of them, at the last splash
    bool isTouched = false, isTouchEnded = false, isTriggerPerfect = false, isTriggerMissed = false, isExited = false;
    bool playsItself = false; // to its end: fingers had reached it while the player's notes did so
    Judgement touchJudgement = Judgement::BAD;
    Ref<TouchEffect> touchEffect; // that goes on while it is held

private:
    const Colour* OwnColour() const; // of its lane; none: as drawn
    void ApplyLaneSprite();
    void ApplySortingOrder();

    int iconBaseSortingOrder = 0, lineBaseSortingOrder = 0, lineEndBaseSortingOrder = 0; // as the template has them
};
