#pragma once
#include "engine/Component.h"

class Battle;
class TapAreaController;

// Keeps rows of receptors at the height and transparency that the player wants. Notes follow their row.
class ReceptorRows {
public:
    explicit ReceptorRows(Battle& battle) : battle(battle) {}

    void Step(); // called in each frame: adapts to banners and to the screen's shape
    // Called when settings have changed.
    void UpdateTapAreaPosition(float seconds);
    void SetTapAreaTransparent();

    // Shows a touch by one of TapAreaController's four animations. A row without notes shows it, too, since fingers may be there.
    using Answer = void (TapAreaController::*)(int lane, bool noteUp);
    void Play(Answer answer, int side, int lane);

    void Show(bool areShown);
    void Rise(); // brings hidden rows back into their places

    // These replace all rows, or only the second one, by a template.
    void ChangeTapArea(SceneObject* design);
    void ChangePerfectArea(SceneObject* design);
    std::vector<Ref<TapAreaController>> All() const;

private:
    void Change(std::initializer_list<Ref<TapAreaController>*> rows, SceneObject* design);
    float HeightOf(const Ref<TapAreaController>& row) const; // on a screen of 9:16
    bool HasNotes(const Ref<TapAreaController>& row) const;
    void Arrange(); // moves receptors to their notes' lanes, and draws rows without notes above all notes

    Battle& battle;
    float bannerSeen = -1, ratioSeen = 0;
};
