#pragma once
#include "engine/Component.h"
#include <optional>

class Text;

// The counter of the player's coins, for any screen. It follows whatever is earned and spent by itself, and counts up or down to
// it. Its button gives some coins for an ad, so many times a day.
class PlayerInfo : public Component {
public:
    Ref<Text> coinText;
    Ref<SceneObject> getMoreCoinButton;
    int coinsOnTheWay = 0; // the player has them, but here they are still to arrive

    void OnAddMoreCoin();

    void Describe(Fields& fields) override;
    void Start() override;
    void Update() override;

private:
    void Show(int coins);
    void UpdateButton();

    std::optional<int> shown; // none before the first frame
};
