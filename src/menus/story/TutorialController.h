#pragma once
#include "engine/Component.h"
#include <set>

class Animator;
class BoxBase;
class SpriteRenderer;
struct BoxBaseData;

// Leads a new player through the tutorial by doing. A note that he doesn't tap waits on its place, and a hand shows him where;
// at a keyboard he reads which keys there are. What comes up for the first time is explained once, in a box that goes on by
// itself: the opponent's notes, one to be held, a miss and what it costs.
class TutorialController : public Component {
public:
    Ref<Animator> skipButton; // calls out to whoever taps nothing

    bool LetPress(int lane); // a finger comes down there; false: that doesn't count now

    void Describe(Fields& fields) override;
    void Wake() override;
    void Start() override;
    void Update() override;
    void OnDestroyed() override;

private:
    struct Hand {
        Ref<BoxBase> note; // that it shows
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
    void HoldSong(double at); // a moment before or after
    void PointAt(BoxBase& note);
    void Explain(const char* lesson);
    void Warn(float x);
    bool IsExplained() const;
    void EndExplanation();
    void GoOnIfLearnt();

    bool isTutorial = false;
    std::set<std::string> explained; // lessons
    std::vector<Hand> hands;
    Ref<SceneObject> box, warning, keys;
    bool isHeldByBox = false;               // the song; a touch lets it go on, and the box is still there
    const BoxBaseData* firstHeld = nullptr; // the long note that was explained
    Ref<BoxBase> hollowTapped;              // the opponent's arrow on which a finger has just come down
    bool isBarDrained = false;              // by a mistake
    Ref<SpriteRenderer> raised;             // the icon of the opponent's note that is explained
    int raisedFrom = 0;                     // its usual order
    float waited = 0;                       // seconds for a touch
};
