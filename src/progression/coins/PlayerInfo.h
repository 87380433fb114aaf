#pragma once
#include "engine/Component.h"
#include <optional>

class Text;

// The counter of the player's coins, for any screen. Counts up or down by itself. Its button gives coins for an ad, a few times a
// day.
class PlayerInfo : public Component {
public:
    Ref<Text> coinText;
    Ref<SceneObject> getMoreCoinButton;
    int coinsOnTheWay = 0; // coins that the player owns, but that still fly to this counter

    void OnAddMoreCoin();

    void Describe(Fields& fields) override;
    void Start() override;
    void Update() override;

private:
    void Show(int coins);
    void UpdateButton();

    std::optional<int> shown; // number on the counter; empty before the first frame
};
