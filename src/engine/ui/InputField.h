#pragma once
#include "engine/ui/Control.h"

class Text;

// Text that the player types. A touch gives it the keyboard; the enter key, or a touch elsewhere, takes it away.
class InputField : public Control {
public:
    std::string value;
    Ref<Text> label, hint; // the hint shows while the value is empty
    int limit = 0;         // characters; 0: none
    bool hasLines = false; // the enter key begins a new one
    Event<const std::string&> onChanged, onEnded;

    void Describe(Fields& fields) override;
    void Update() override;
    void OnDisabled() override;
    void SetValue(const std::string& value);
    void Focus();
    void Blur();
    bool HasFocus() const;

    void OnRelease(const Finger&) override;
};
