#pragma once
#include "engine/Component.h"

class Battle;
class TapAreaController;

// Keeps rows of receptors at the height and transparency that the player wants. Notes follow their row.
class ReceptorRows {
public:
    explicit ReceptorRows(Battle& battle) : battle(battle) {}

    void Step();                               // called in each frame: adapts the rows to banners and to the screen's shape
    void UpdateTapAreaPosition(float seconds); // moves the rows to the height that the player wants, within `seconds`
    void SetTapAreaTransparent();              // gives the rows the transparency that the player wants

    // Shows a touch by one of TapAreaController's four animations. A row without notes shows the touch, too, since fingers may be
    // there.
    using TouchAnimation = void (TapAreaController::*)(int lane, bool noteUp);
    void Play(TouchAnimation animation, int side, int lane);

    void Show(bool areShown);
    void Rise(); // brings hidden rows back into their places

    void ChangeTapArea(SceneObject* design);     // replaces all rows by copies of this template
    void ChangePerfectArea(SceneObject* design); // replaces only the row for rising notes
    std::vector<Ref<TapAreaController>> All() const;

private:
    void Change(std::initializer_list<Ref<TapAreaController>*> rows, SceneObject* design);
    float HeightOf(const Ref<TapAreaController>& row) const; // for a screen of 9:16
    bool HasNotes(const Ref<TapAreaController>& row) const;
    void Arrange(); // moves receptors to their notes' lanes, and draws rows without notes above all notes

    Battle& battle;
    float bannerSeen = -1, ratioSeen = 0; // BannerArea::heightDevideWidth and CameraScaleRatio, to which the rows are adapted
};
