#pragma once
#include "engine/Component.h"

class Text;

// Shows how many frames are drawn in a second, if the player has asked for that in the settings.
class FpsCounter : public Component {
public:
    inline static Ref<FpsCounter> ins;

    Ref<Text> _fpsText;
    float _hudRefreshRate = 1; // real seconds between updates

    void Describe(Fields& fields) override;
    void Wake() override { ins = this; }
    void Start() override;
    void Update() override;
    void ShowFPS(bool isShown);

private:
    bool isShown = true;
    double nextRefresh = 0; // in real time
};
