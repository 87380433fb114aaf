#pragma once
#include "engine/Component.h"

class Animator;
class SpriteRenderer;

// A row of receptors, at which the notes arrive, and what it shows when a lane is touched.
class TapAreaController : public Component {
public:
    std::vector<Ref<Animator>> lanes;
    std::vector<Ref<SpriteRenderer>> sNotesLayer1; // what is seen of them at rest, by lane

    void Describe(Fields& fields) override;
    void Wake() override;
    void UpdateTransparent(float alpha);
    void Paint(const std::vector<Colour>& byLane); // where it isn't white: whatever has a colour already, and the receptors
    Colour ColourOf(std::size_t lane) const;       // in which a hit shows; white: it has none
    // Lanes from 4 on are the same four once more.
    virtual SceneObject* Receptor(int lane) const; // none: the row lacks it
    virtual void PlayTouchAnim(int lane, bool noteUp);
    virtual void PlayMissAnim(int lane, bool noteUp);
    virtual void StartLongTouchAnim(int lane, bool noteUp);
    virtual void EndLongTouchAnim(int lane, bool noteUp);
    void PlayPassedAnim(int lane, bool noteUp); // a note has gone by untouched; rows that don't know it show a miss

private:
    void SetTrigger(const char* name, int lane, bool noteUp);
};
