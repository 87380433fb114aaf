#pragma once
#include "engine/Component.h"

class Sheet;
class Text;

// Stands for whatever a phone shows while the game is in the background, and for the way back.
class OutsidePanel : public Component {
public:
    Ref<Sheet> sheet;
    Ref<Text> clock; // how long the player has been away

    static OutsidePanel* Instance();
    void Leave();
    void ComeBack();

    void Describe(Fields& fields) override;
    void Update() override;
    void OnPaused(bool isAway) override; // the panel also closes when the window itself comes back from the background

private:
    double leftAt = 0; // real seconds
};
