#pragma once
#include "engine/Component.h"

class DoTrigger;

struct PlayerHealthChange {
    int minHealth = 0, maxHealth = 0; // both are among those at which it is set off
    Ref<DoTrigger> animationTrigger;

    void Describe(Fields& fields) { fields(FIELD(minHealth))(FIELD(maxHealth))(FIELD(animationTrigger)); }
};

// A second health, in whole points, that some stages count themselves and show in their own way. Without any the battle is lost.
class PlayerHealth2 : public Component {
public:
    inline static Ref<PlayerHealth2> ins;

    int maxHealth = 20, currentHealth = 20;
    std::vector<PlayerHealthChange> listHealthChangeTrigger;

    void Describe(Fields& fields) override;
    void Start() override;
    void SetHP(int health); // only while a song is played
    void Change(int by) { SetHP(currentHealth + by); }
    void RecoverFull();

private:
    void FireHealthTriggers();
};
