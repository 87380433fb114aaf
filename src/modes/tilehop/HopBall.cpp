#include "modes/tilehop/HopBall.h"
#include "core/SettingController.h"
#include "modes/tilehop/PebblehopGameController.h"

static constexpr float KEYS_Y = -100; // place of touches from keys: far below the screen, where no finger can be

HopBall::HopBall(PebblehopGameController& battle) : TouchReader(battle), owner(battle) {}
Vec HopBall::PlaceOn(int, int lane) const { return {float(lane), KEYS_Y}; }

void HopBall::Handle(const BattleTouch& touch) {
    if (touch.at.y < KEYS_Y / 2) {
        if (touch.phase == BattleTouch::BEGAN) Steer(std::round(wanted / 2) * 2 + (touch.at.x < 1.5f ? -2.f : 2.f));
        return;
    }
    constexpr float USUAL = 2.7f;                   // sensitivity at which a third of a phone's width leads across all lanes
    constexpr float WAY = 8 / (5.625f / 3) / USUAL; // units on the road for one unit on the screen
    Steer(wanted + fingers.Follow(touch) * WAY * SettingController::PlayerSensitivity());
}

void HopBall::Steer(float place) {
    constexpr float EDGE = 5;
    wanted = std::clamp(place, -EDGE, EDGE);
}

void HopBall::MoveTo(double time) {
    constexpr double QUICKNESS = 30; // per second; a higher value follows the finger faster
    if (time > now) x += (wanted - x) * float(1 - std::exp((now - time) * QUICKNESS));
    now = time;
}

void HopBall::Clear() {
    now = battle.clock.songTime;
    owner.BeginAt(now);
}
