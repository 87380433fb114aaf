#pragma once
#include "engine/Component.h"

class Text;

// A line of a result: what was counted, and how many there were.
class ResultLine : public Component {
public:
    Ref<Text> label, value;

    void Describe(Fields& fields) override { fields(FIELD(label))(FIELD(value)); }
};
