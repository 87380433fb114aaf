#pragma once
#include "core/GameMode.h"
#include "core/text/TextTranslatorUI.h"

// Shows the best score of a song or a week. Hidden until there is one.
class HighScore : public TextTranslatorUI {
public:
    GameMode gameMode{};
    std::string id; // the key under which the score is stored
    bool hasPrefix = true;

    void Describe(Fields& fields) override;
    void Wake() override;
    void OnUpdateTextLandguage() override;
    void RefreshInfo(GameMode mode, const std::string& key);
};
