#pragma once
#include "engine/Component.h"

// On the button that downloads a song for later.
class DownloadButtonUI : public Component {
public:
    Ref<SceneObject> iconLoading; // is shown while it goes on

    void Describe(Fields& fields) override;
};
