#pragma once
#include "core/PlayerTest.h"
#include "engine/Engine.h"
#include "engine/Resources.h"
#include "engine/Scenes.h"
#include "engine/platform/Screen.h"
#include "progression/rewards/RewardSystem.h"

// A menu of a new player, with the game's own content.
class MenuOfPlayer : public PlayerTest {
protected:
    MenuOfPlayer() {
        std::string error;
        Resources::Open(CONTENT_FOLDER);
        Screen::Open(Screen::NONE, 540, 960, error);
        Engine::Start(Engine::SIMULATED);
        SetClock("2026-06-01 12:00");
        canvas = new SceneObject("Canvas", Scenes::Root());
    }
    ~MenuOfPlayer() override {
        Engine::Stop();
        Screen::Close();
    }
    static void Step(int frames) {
        while (frames-- > 0) Engine::Step(1. / 60);
    }
    // A number that grows with whatever the player is given.
    static int Worth() {
        return PlayerDataKeys::GetPlayerCoin() + PlayerDataKeys::GetGachaItemCount("ticket") +
               int(RewardSystem::Instance()->pendingRewards.size());
    }
    SceneObject* canvas;
};
