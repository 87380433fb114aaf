#pragma once
#include "engine/Component.h"

class Animator;
class SpriteRenderer;

// A row of receptors, at which notes arrive, and its animations for touches.
class TapAreaController : public Component {
public:
    std::vector<Ref<Animator>> lanes;
    std::vector<Ref<SpriteRenderer>> sNotesLayer1; // the receptors at rest, by lane

    void Describe(Fields& fields) override;
    void Wake() override;
    void UpdateTransparent(float alpha);
    void Paint(const std::vector<Colour>& byLane); // colours receptors, and whatever has a colour already; white: as drawn
    Colour ColourOf(std::size_t lane) const;       // the colour in which the lane shows a hit; white: none
    // Lanes from 4 on mean the same four receptors again.
    virtual SceneObject* Receptor(int lane) const; // none: the row has no such receptor
    virtual void PlayTouchAnim(int lane, bool noteUp);
    virtual void PlayMissAnim(int lane, bool noteUp);
    virtual void StartLongTouchAnim(int lane, bool noteUp);
    virtual void EndLongTouchAnim(int lane, bool noteUp);
    void PlayPassedAnim(int lane, bool noteUp); // a note has passed untouched; rows without an animation for this show a miss

private:
    void SetTrigger(const char* name, int lane, bool noteUp);
};
