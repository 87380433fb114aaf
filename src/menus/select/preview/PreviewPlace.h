#pragma once
#include "engine/Component.h"

// Lets so many units of the stage fit into the rectangle of its parent, whatever the screen.
class PreviewPlace : public Component {
public:
    Vec shows{5.6f, 5.6f};

    void Describe(Fields& fields) override { fields(FIELD(shows)); }
    void OnEnabled() override { LateUpdate(); }
    void LateUpdate() override;
};
