#pragma once
#include "engine/Component.h"

// A small waiting symbol, while lists and profiles load.
class SmallLoadingUI : public Component {
public:
    Ref<SceneObject> bg; // may be missing

    static SmallLoadingUI* Instance();
    void ShowLoading(bool withBackground = true); // the background also keeps touches away
    void HideLoading();

    void Describe(Fields& fields) override;
};
