#pragma once
#include "engine/Component.h"

class Sheet;

// Asks the player whether ads may use their data. Players who leave the panel without an answer are asked again at the next start
// of the game.
class ConsentPanel : public Component {
public:
    enum Answer : int { NONE, WITH_DATA, WITHOUT_DATA };
    Ref<Sheet> sheet;

    static Answer GetAnswer(); // the stored answer; NONE: the player has never answered
    static ConsentPanel* Instance();
    Routine Ask(); // ends when the panel is closed
    void AllowData();
    void RefuseData();

    void Describe(Fields& fields) override;

private:
    void Keep(Answer answer);
};
