#pragma once
#include "engine/Component.h"

// The button that downloads a song for later.
class DownloadButtonUI : public Component {
public:
    Ref<SceneObject> iconLoading; // shown during the download

    void Describe(Fields& fields) override;
};
