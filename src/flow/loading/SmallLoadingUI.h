#pragma once
#include "engine/Component.h"

// A small waiting symbol, while lists and profiles load.
class SmallLoadingUI : public Component {
public:
    Ref<SceneObject> bg; // darkens the screen and keeps touches away; optional

    static SmallLoadingUI* Instance();
    void ShowLoading(bool withBackground = true);
    void HideLoading();

    void Describe(Fields& fields) override;
};
