#pragma once

class GameController;
class SceneObject;

// Keeps the rows of receptors as the player wants them: how high they stand, and how much is seen through them. The notes follow
// by themselves, since they are placed from their row.
class ReceptorRows {
public:
    explicit ReceptorRows(GameController& battle) : battle(battle) {}

    void Step(); // each frame: a banner has come or gone, or the screen has another shape
    // After the settings have changed.
    void UpdateTapAreaPosition(float seconds);
    void SetTapAreaTransparent();

    void ChangeTapArea(SceneObject* design); // rows of another look take the place of these; a template

private:
    GameController& battle;
    float bannerSeen = -1, ratioSeen = 0;
};
