#pragma once
#include "core/util/SceneObjectPool.h"
#include "engine/Component.h"

class PlayerInfo;

// Lets earned coins fly, one after another, to where they are counted.
class CoinAnimationController : public Component {
public:
    Ref<SceneObject> coinTemplate, fromPosition, toPosition;
    Ref<PlayerInfo> counter; // sees each of them arrive; may be missing

    void Announce(int count); // the player has them, but they are counted when they have flown
    void PlayAnimation(int count);
    void PlayAnimation(Vec from, Vec to, int count = 1);

    void Describe(Fields& fields) override;

private:
    Routine Fly(Vec from, Vec to, int count);
    void FlyOne(Vec from, Vec to, int worth);

    SceneObjectPool pool;
};
