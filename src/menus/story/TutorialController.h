#pragma once
#include "engine/Component.h"

class Animator;
class BoxBase;
class SpriteRenderer;
struct BoxBaseData;

// Leads a new player through the tutorial by doing. A note that he doesn't tap waits at the line, and a hand shows him where.
// What comes up for the first time is explained once, in a box that goes on by itself: the opponent's notes, one to be held, a
// miss.
class TutorialController : public Component {
public:
    Ref<Animator> skipButton; // calls out to whoever taps nothing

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

    bool IsWaitedFor(const BoxBase& note) const;
    BoxBase* FindArriving(bool isOpponent) const;
    void Teach();
    void PointAt(BoxBase& note);
    void Explain(const std::string& lesson);
    void Warn(float x);
    void EndExplanation();
    void GoOnIfLearnt();

    bool isTutorial = false, isOpponentExplained = false, isHoldingExplained = false, isMissExplained = false;
    const BoxBaseData* firstHeld = nullptr; // the long note that was explained: it waits, too
    std::vector<Hand> hands;
    Ref<SceneObject> box, warning;
    bool isHeldByBox = false;   // the song; a touch lets it go on, and the box is still there
    Ref<SpriteRenderer> raised; // the icon of the opponent's note that is explained
    int raisedFrom = 0;         // its usual order
    float waited = 0;           // seconds for a touch
};
