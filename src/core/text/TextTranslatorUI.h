#pragma once
#include "engine/Component.h"

class Text;

// Shows the text of a label in the player's language.
class TextTranslatorUI : public Component {
public:
    Ref<Text> textUI; // none: the Text on its own object

    void Describe(Fields& fields) override;
    void Start() override { OnUpdateTextLandguage(); }
    virtual void OnUpdateTextLandguage(); // called after the language or the text has changed
    void Wake() override;

protected:
    void TakeFont();
    std::string originText, originFont; // the label's English text, and its original font
    bool isInitialised = false;
};
