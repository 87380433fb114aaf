#pragma once
#include "core/util/SceneObjectPool.h"
#include "engine/Component.h"

class PlayerInfo;

// Lets coins that the player has by now fly, one after another, to where they are counted.
class CoinAnimationController : public Component {
public:
    Ref<SceneObject> coinTemplate, fromPosition, toPosition;
    Ref<PlayerInfo> counter; // sees each of them arrive; may be missing

    void PlayAnimation(int count); // as soon as the place is seen from which they come
    void PlayAnimation(Vec from, Vec to, int count = 1);
    void HoldBack(int count); // they aren't counted here, but where else they are shown

    void Describe(Fields& fields) override;

private:
    Routine FlyOnceSeen(int count);
    Routine Fly(Vec from, Vec to, int count);
    void FlyOne(Vec from, Vec to, int worth);

    SceneObjectPool pool;
};
