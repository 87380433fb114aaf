#pragma once
#include "engine/Component.h"
#include <set>

class Animator;
class BoxBase;
class SpriteRenderer;
struct BoxBaseData;

// Teaches a new player by doing. An untapped note waits at its place, and a hand points at it. At a keyboard, the keys are shown.
// Four things are explained once, each in a message that goes on by itself: the opponent's notes, a long note, a miss, and what a
// miss costs.
class TutorialController : public Component {
public:
    Ref<Animator> skipButton; // draws attention to itself if the player taps nothing

    bool LetPress(int lane); // call when a finger comes down on this lane; false: the touch doesn't count

    void Describe(Fields& fields) override;
    void Wake() override;
    void Start() override;
    void Update() override;
    void OnDestroyed() override;

private:
    struct Hand {
        Ref<BoxBase> note; // the note at which the hand points
        Ref<SceneObject> shown;
    };
    void Begin();
    void OnTouchBox(BoxBase* note);
    void OnMissOrWrongTap();

    bool IsNew(const char* lesson) const { return !explained.contains(lesson); }
    bool IsWaitedFor(const BoxBase& note) const;
    BoxBase* FindArriving(bool isOpponent) const; // an opponent's short note, or a long one of the player; null: none arrives
    void Teach();
    void TeachHolding(BoxBase& longNote);
    void TeachOpponentNote(BoxBase& note, const char* lesson);
    bool TeachDrain();           // explains what a mistake costs; false: there is nothing to explain now
    void HoldSong(double at);    // pauses the song and moves it to this time
    void PointAt(BoxBase& note); // pauses the song, and lets a hand point at the note
    void Explain(const char* lesson);
    void Warn(float x); // shows a warning at the receptors, at this x
    bool IsExplained() const;
    void EndExplanation();
    void GoOnIfLearnt();

    bool isTutorial = false;         // the present song is the lesson
    std::set<std::string> explained; // lessons that were shown
    std::vector<Hand> hands;
    Ref<SceneObject> message; // the explanation on the screen; null: none
    Ref<SceneObject> warning;
    Ref<SceneObject> keys;                      // shows which keys are the lanes
    bool isTouchAwaited = false;                // the song waits until the player touches a note, or the message is over
    const BoxBaseData* firstLongNote = nullptr; // the long note that was explained
    Ref<BoxBase> tappedOpponentNote;            // the opponent's note that the player has tapped in this frame
    bool hasLostHealth = false;                 // a mistake has cost health
    Ref<SpriteRenderer> raisedIcon;             // icon of the opponent's note being explained, drawn on top
    int raisedIconOrder = 0;                    // usual drawing order of `raisedIcon`
    float secondsWaited = 0;                    // how long the player hasn't given the touch that is needed
};
