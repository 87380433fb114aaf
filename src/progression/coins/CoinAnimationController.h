#pragma once
#include "core/util/SceneObjectPool.h"
#include "engine/Component.h"

class PlayerInfo;

// Lets coins fly, one after another, to the counter. The player owns them already.
class CoinAnimationController : public Component {
public:
    Ref<SceneObject> coinTemplate, fromPosition, toPosition;
    Ref<PlayerInfo> counter; // counts the coins as they arrive; optional

    void PlayAnimation(int count); // starts as soon as fromPosition is visible
    void HoldBack(int count);      // keeps coins off the counter until they fly, here or on another screen

    void Describe(Fields& fields) override;

private:
    Routine Fly(int count);
    void FlyOne(Vec from, Vec to, int worth);

    SceneObjectPool pool;
};
