#pragma once
#include "engine/Component.h"

// Scales its object so that `shows` units of the stage fit into the rectangle of the parent.
class PreviewPlace : public Component {
public:
    Vec shows{5.6f, 5.6f};

    void Describe(Fields& fields) override { fields(FIELD(shows)); }
    void OnEnabled() override { LateUpdate(); }
    void LateUpdate() override;
};
