#pragma once
#include "engine/Component.h"

class Animator;
class SpriteRenderer;

// A row of receptors, at which notes arrive, and its animations for touches.
class TapAreaController : public Component {
public:
    std::vector<Ref<Animator>> lanes;              // the receptors and their animations, by lane
    std::vector<Ref<SpriteRenderer>> sNotesLayer1; // pictures of the receptors at rest, by lane

    void Describe(Fields& fields) override;
    void Wake() override;
    void UpdateTransparent(float alpha);
    void Paint(const std::vector<Colour>& byLane); // colours receptors, and their parts that aren't white; white: as drawn
    Colour ColourOf(std::size_t lane) const;       // the colour in which the lane shows a hit; white: none

    // ---- in these functions lanes 4 to 7 mean lanes 0 to 3 once more. `noteUp`: notes rise
    virtual SceneObject* Receptor(int lane) const; // none: the row has no such receptor
    virtual void PlayTouchAnim(int lane, bool noteUp);
    virtual void PlayMissAnim(int lane, bool noteUp);
    virtual void StartLongTouchAnim(int lane, bool noteUp);
    virtual void EndLongTouchAnim(int lane, bool noteUp);
    void PlayPassedAnim(int lane, bool noteUp); // a note has passed untouched; rows without an animation for this show a miss

private:
    void SetTrigger(const char* name, int lane, bool noteUp);
};
