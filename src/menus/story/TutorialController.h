#pragma once
#include "engine/Component.h"
#include <set>

class Animator;
class BoxBase;
class SpriteRenderer;
struct BoxBaseData;

// Teaches a new player by doing. An untapped note waits at its place, and a hand points at it. At a keyboard, the keys are shown.
// What is new is explained once, in a box that goes on by itself: the opponent's notes, a long note, a miss and what it costs.
class TutorialController : public Component {
public:
    Ref<Animator> skipButton; // draws attention to itself if the player taps nothing

    bool LetPress(int lane); // a finger comes down on this lane; false: the touch doesn't count now

    void Describe(Fields& fields) override;
    void Wake() override;
    void Start() override;
    void Update() override;
    void OnDestroyed() override;

private:
    struct Hand {
        Ref<BoxBase> note; // at which the hand points
        Ref<SceneObject> shown;
    };
    void Begin();
    void OnTouchBox(BoxBase* note);
    void OnMissOrWrongTap();

    bool IsNew(const char* lesson) const { return !explained.contains(lesson); }
    bool IsWaitedFor(const BoxBase& note) const;
    BoxBase* FindArriving(bool isOpponent) const;
    void Teach();
    void TeachHolding(BoxBase& held);
    void TeachHollow(BoxBase& note, const char* lesson);
    bool TeachDrain();
    void HoldSong(double at); // pauses the song and moves it to this time
    void PointAt(BoxBase& note);
    void Explain(const char* lesson);
    void Warn(float x);
    bool IsExplained() const;
    void EndExplanation();
    void GoOnIfLearnt();

    bool isTutorial = false;
    std::set<std::string> explained; // lessons that were shown
    std::vector<Hand> hands;
    Ref<SceneObject> box, warning, keys;
    bool isHeldByBox = false;               // the song waits; a touch on a note lets it go on, though the box stays
    const BoxBaseData* firstHeld = nullptr; // the long note that was explained
    Ref<BoxBase> hollowTapped;              // the opponent's note that the player has just tapped
    bool isBarDrained = false;              // a mistake has cost health
    Ref<SpriteRenderer> raised;             // icon of the opponent's note being explained, drawn on top
    int raisedFrom = 0;                     // usual drawing order of `raised`
    float waited = 0;                       // seconds without the touch that is needed
};
