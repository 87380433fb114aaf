#pragma once
#include "engine/Component.h"

class Battle;

// An object on the stage that can be tapped while other fingers play notes. It belongs to one finger until that is lifted or
// slides off. A ButtonController beside it takes each tap as a click.
class OnTapSprite : public Component {
public:
    Event<> onTap, onTapUp;               // each tap raises both
    Ref<SceneObject> messageObject;       // receives OnTapSpriteDown and OnTapSpriteUp with this object
    bool isPreventTouchNoteBehide = true; // fingers on this object play no notes; see KeepsFromNotes
    bool ignoreWhenPauseGame = true, ignoreWhenGameOver = true;

    void Describe(Fields& fields) override;
    void Start() override;
    void OnEnabled() override { active.push_back(this); }
    void OnDisabled() override;
    void Update() override;

    // True if a finger at this place of the notes' world plays no notes, since an OnTapSprite with isPreventTouchNoteBehide is
    // there. A finger that didn't come down there is only kept from notes while the object is tapped.
    static bool KeepsFromNotes(const Battle& battle, Vec at, bool hasComeDown);

private:
    bool Contains(Vec pixel) const;
    bool IsIgnored() const;
    void TapDown(int by);
    void TapUp();
    void Send(const char* message) const;

    static constexpr int NONE = -1;
    int finger = NONE; // the finger that taps the object
    inline static std::vector<OnTapSprite*> active;
};
