#pragma once
#include "engine/Component.h"

// Something on the stage that can be tapped while other fingers play; its object's rectangle counts. It belongs to one finger at
// a time, until that one is lifted or slides off.
class OnTapSprite : public Component {
public:
    Event<> onTap, onTapUp;               // each tap has both
    bool isPreventTouchNoteBehide = true; // a finger that comes down here plays no note
    bool ignoreWhenPauseGame = true, ignoreWhenGameOver = true;

    void Describe(Fields& fields) override;
    void OnEnabled() override { active.push_back(this); }
    void OnDisabled() override;
    void Update() override;

    static bool KeepsFromNotes(Vec at); // a finger that comes down there, where the notes are

private:
    bool Contains(Vec pixel) const;
    bool IsIgnored() const;
    void TapDown(int by);
    void TapUp();

    static constexpr int NONE = -1;
    int finger = NONE;
    inline static std::vector<OnTapSprite*> active;
};
