#pragma once
#include "engine/Component.h"

class Sheet;
class Text;

// Stands for what a phone shows while the game is in the background. A button leads back to the game.
class OutsidePanel : public Component {
public:
    Ref<Sheet> sheet;
    Ref<Text> clock; // shows how long the player has been away

    static OutsidePanel* Instance();
    void Leave();    // opens the panel and pauses the game
    void ComeBack(); // goes on with the game

    void Describe(Fields& fields) override;
    void Update() override;
    void OnPaused(bool isAway) override; // closes the panel when the game goes on, also by the window coming to the front

private:
    double leftAt = 0; // real seconds
};
