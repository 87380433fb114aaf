#pragma once
#include "engine/Component.h"

// A small sign that something is being fetched, while lists and profiles load.
class SmallLoadingUI : public Component {
public:
    Ref<SceneObject> bg; // need not be there

    static SmallLoadingUI* Instance();
    void ShowLoading(bool withBackground = true); // which also keeps touches away
    void HideLoading();

    void Describe(Fields& fields) override;
};
