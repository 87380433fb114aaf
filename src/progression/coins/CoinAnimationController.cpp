/*
 * Holds new coins back from the counter, then sends up to MOST pooled coins to it, each of which
 * gives its share free on landing, so that the shares together undo what was held back.
 */
#include "progression/coins/CoinAnimationController.h"
#include "core/util/SoundEffects.h"
#include "engine/Tween.h"
#include "progression/coins/PlayerInfo.h"

COMPONENT(CoinAnimationController, Component);

static constexpr int MOST = 15; // coins that fly at a time; if there are more, a flying one stands for several

void CoinAnimationController::Describe(Fields& fields) {
    fields(FIELD(coinTemplate))(FIELD(fromPosition))(FIELD(toPosition))(FIELD(counter));
}

void CoinAnimationController::PlayAnimation(int count) {
    // Done before the routine waits for fromPosition, or the counter would show the coins before
    // they fly.
    HoldBack(count);
    StartRoutine(Fly(count));
}

void CoinAnimationController::HoldBack(int count) {
    if (counter) counter->coinsOnTheWay += count;
}

Routine CoinAnimationController::Fly(int count) {
    co_yield Until([this] { return fromPosition->IsActiveInScene(); });
    Vec from = fromPosition->WorldAt(), to = toPosition->WorldAt();
    int flying = std::min(count, MOST);
    for (int i = 0; i < flying; i++) {
        // The shares are whole numbers that add up to exactly count: 20 coins on 15 flights are
        // worth 1, 1, 2, 1, 1, 2 and so on.
        FlyOne(from, to, count * (i + 1) / flying - count * i / flying);
        co_yield Seconds(0.1);
    }
}

void CoinAnimationController::FlyOne(Vec from, Vec to, int worth) {
    if (!pool.original) pool.original = coinTemplate;
    SceneObject* coin = pool.Get(true);
    coin->SetWorldAt(from);
    MoveWorldTo(coin, to, 0.5f).OnEnd([this, coin, worth] {
        pool.Release(coin, false);
        SoundEffects::Play("coin");
        if (counter) counter->coinsOnTheWay -= worth;
    });
}
