#pragma once
#include "engine/Component.h"

class Sheet;

// Asks the player whether ads may use his data. Both answers are his to give; who goes back gives none, and is asked again when
// he next starts the game.
class ConsentPanel : public Component {
public:
    enum Answer : int { NONE, WITH_DATA, WITHOUT_DATA };
    Ref<Sheet> sheet;

    static Answer GetAnswer(); // ever
    static ConsentPanel* Instance();
    Routine Ask(); // until the panel has gone
    void AllowData();
    void RefuseData();

    void Describe(Fields& fields) override;

private:
    void Keep(Answer answer);
};
