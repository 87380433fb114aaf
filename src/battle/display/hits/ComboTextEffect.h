#pragma once
#include "engine/Component.h"

class BoxBase;
class SpriteRenderer;
struct Sprite;

// Counts the notes that the player hits in a turn, and shows their number after a turn without a miss. A turn is what one side
// sings without a long pause.
class ComboTextEffect : public Component {
public:
    Ref<SceneObject> container;
    std::vector<Ref<SpriteRenderer>> numSprites; // the places of the digits, from the left
    std::vector<Asset<Sprite>> numSpritesSource; // digits from 0 to 9

    void Describe(Fields& fields) override;
    void Wake() override { container->scale = {}; }
    void CheckAndShowComboInTurn(const BoxBase& note); // called for each note of the player that leaves play
    void ShowComboText(int combo);

    int brokenTurnIndex = -1; // BoxBaseData::turnIndex of the latest turn with a miss or a wrong press; -1: none

private:
    int comboTurnIndex = 0;   // BoxBaseData::turnIndex of the turn that is being counted
    int comboInTurnCount = 0; // notes that were hit in this turn
};
