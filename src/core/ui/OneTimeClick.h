#pragma once
#include "engine/Component.h"

// A hint, or a badge on something new, that is gone for good once it has been pressed.
class OneTimeClick : public Component {
public:
    std::string key; // the press is stored under this key; empty: under the object's name

    void Describe(Fields& fields) override;
    void Start() override;
    void Click();
};
