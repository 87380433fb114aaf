#pragma once
#include "engine/Component.h"

class Text;

// Tells how many frames a second there are, for players who want to know.
class FpsCounter : public Component {
public:
    inline static Ref<FpsCounter> ins; // of this scene

    Ref<Text> _fpsText;
    float _hudRefreshRate = 1; // real seconds until it tells again

    void Describe(Fields& fields) override;
    void Wake() override { ins = this; }
    void Start() override;
    void Update() override;
    void ShowFPS(bool isShown);

private:
    bool isShown = true;
    double nextRefresh = 0;
};
