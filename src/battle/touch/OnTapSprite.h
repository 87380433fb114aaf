#pragma once
#include "engine/Component.h"

class GameController;

// Something on the stage that can be tapped while other fingers play; its object's rectangle counts. It belongs to one finger at
// a time, until that one is lifted or slides off. A ButtonController beside it takes each tap for a click.
class OnTapSprite : public Component {
public:
    Event<> onTap, onTapUp;               // each tap has both
    Ref<SceneObject> messageObject;       // is told of them too: OnTapSpriteDown and OnTapSpriteUp, with this object
    bool isPreventTouchNoteBehide = true; // see KeepsFromNotes
    bool ignoreWhenPauseGame = true, ignoreWhenGameOver = true;

    void Describe(Fields& fields) override;
    void Start() override;
    void OnEnabled() override { active.push_back(this); }
    void OnDisabled() override;
    void Update() override;

    // A finger there plays no note: one that has come down there, or any while the thing is tapped.
    static bool KeepsFromNotes(const GameController& battle, Vec at, bool hasComeDown);

private:
    bool Contains(Vec pixel) const;
    bool IsIgnored() const;
    void TapDown(int by);
    void TapUp();
    void Send(const char* message) const;

    static constexpr int NONE = -1;
    int finger = NONE;
    inline static std::vector<OnTapSprite*> active;
};
