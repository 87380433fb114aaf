#pragma once
#include "engine/Component.h"

class BoxBase;
class SpriteRenderer;
struct Sprite;

// Counts the notes that the player hits in a turn, and shows their number after a turn without a miss.
class ComboTextEffect : public Component {
public:
    Ref<SceneObject> container;
    std::vector<Ref<SpriteRenderer>> numSprites; // the places of the digits, from the left
    std::vector<Asset<Sprite>> numSpritesSource; // digits from 0 to 9

    void Describe(Fields& fields) override;
    void Wake() override { container->scale = {}; }
    void CheckAndShowComboInTurn(const BoxBase& note); // called for each note of the player that leaves play
    void ShowComboText(int combo);

    int brokenTurnIndex = -1; // the latest turn with a miss or a wrong press

private:
    int comboTurnIndex = 0, comboInTurnCount = 0;
};
