#pragma once
#include "engine/Component.h"

class DoTrigger;

struct PlayerHealthChange {
    int minHealth = 0, maxHealth = 0; // both included
    Ref<DoTrigger> animationTrigger;  // set off when the health has become one from minHealth to maxHealth

    void Describe(Fields& fields) { fields(FIELD(minHealth))(FIELD(maxHealth))(FIELD(animationTrigger)); }
};

// A second health, in whole points, that some stages count and show in their own way. At 0 the battle is lost.
class PlayerHealth2 : public Component {
public:
    inline static Ref<PlayerHealth2> ins;

    int maxHealth = 20, currentHealth = 20;
    std::vector<PlayerHealthChange> listHealthChangeTrigger;

    void Describe(Fields& fields) override;
    void Start() override;
    void SetHP(int health); // does nothing unless a song is being played
    void Change(int by) { SetHP(currentHealth + by); }
    void RecoverFull();

private:
    void FireHealthTriggers();
};
