#pragma once
#include "engine/Component.h"

class Text;

// Shows the text of a label in the player's language.
class TextTranslatorUI : public Component {
public:
    Ref<Text> textUI; // none: the Text on the component's object

    void Describe(Fields& fields) override;
    void Start() override { OnUpdateTextLandguage(); }
    virtual void OnUpdateTextLandguage(); // call after the language or the text has changed
    void Wake() override;

protected:
    void TakeFont();        // remembers the label's font
    std::string originText; // the label's English text; empty: the text comes from code
    std::string originFont; // the font that the content gives the label
    bool isInitialised = false;
};
