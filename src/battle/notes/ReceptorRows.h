#pragma once
#include "engine/Component.h"

class GameController;
class TapAreaController;

// Keeps the rows of receptors as the player wants them: how high they stand, and how much is seen through them. The notes follow
// by themselves, since they are placed from their row.
class ReceptorRows {
public:
    explicit ReceptorRows(GameController& battle) : battle(battle) {}

    void Step(); // each frame: a banner has come or gone, or the screen has another shape
    // After the settings have changed.
    void UpdateTapAreaPosition(float seconds);
    void SetTapAreaTransparent();

    // What a row shows when it is touched: TapAreaController's four. One to which no notes come shows it too: there the fingers
    // are.
    using Answer = void (TapAreaController::*)(int lane, bool noteUp);
    void Play(Answer answer, int side, int lane);

    void Show(bool areShown);
    void Rise(); // into their places, after they have been away

    // Rows of another look, a template, take the place of these, or of the second one alone.
    void ChangeTapArea(SceneObject* design);
    void ChangePerfectArea(SceneObject* design);
    std::vector<Ref<TapAreaController>> All() const;

private:
    void Change(std::initializer_list<Ref<TapAreaController>*> rows, SceneObject* design);
    float HeightOf(const Ref<TapAreaController>& row) const; // on a screen of 9:16
    bool HasNotes(const Ref<TapAreaController>& row) const;
    void Arrange(); // receptors stand where their notes come; those without any lie above all that pass

    GameController& battle;
    float bannerSeen = -1, ratioSeen = 0;
};
