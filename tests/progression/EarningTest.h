#pragma once
#include "GameRun.h"
#include "TestContent.h"
#include "core/StartOptions.h"
#include "core/config/RemoteConfig.h"
#include "core/storage/PlayerDataKeys.h"
#include "engine/Engine.h"
#include "engine/Log.h"
#include "engine/Resources.h"
#include "engine/Scenes.h"
#include "engine/Worker.h"
#include "engine/platform/Screen.h"
#include "progression/rewards/RewardReceivedPopup.h"
#include "progression/rewards/RewardSystem.h"
#include <gtest/gtest.h>
#include <random>

// What a player has earned, as the test itself counts it.
struct Account {
    int coins = 0, things = 0;          // things: how many of the things that the test lets the player unlock
    int counted = 0;                    // count of an achievement whose goal is far away
    std::map<std::string, int> tickets; // number of tickets by their id

    bool operator==(const Account&) const = default;
    friend void PrintTo(const Account& account, std::ostream* out) {
        *out << account.coins << " coins, " << account.things << " things, " << account.counted << " counted";
        for (auto& [id, count] : account.tickets) *out << ", " << count << " " << id;
    }
};

// The whole game, with what a test writes over its content, played for many runs: a random deed follows the other, and after each
// the player has what the test's own account says. A test adds its `deeds`, each of which does something and books it.
class EarningTest : public testing::Test {
protected:
    EarningTest() {
        std::string error;
        for (const char* scene : {"Menu", "Game", "GameResult"}) content.Write(Join("scenes/", scene, ".json"), "{}");
        Screen::Open(Screen::NONE, 540, 960, error);
        Log::Listen([this](Log::Level level, std::string_view text) {
            if (level == Log::ERROR) errors += Join(text, "\n");
        });
    }
    ~EarningTest() override {
        GameRun::End();
        Log::Listen(nullptr);
        Settings::Open("");
        Screen::Close();
    }

    // ---- runs
    void Start() {
        Resources::Open(content.path);
        Settings::Open(data / "settings");
        GameRun::Start({}, data.path, true);
        Open("Menu");
    }
    void Open(const char* scene) {
        Scenes::Load(scene);
        Step(2);
    }
    static void Step(int frames) {
        while (frames-- > 0) Engine::Step(1. / 60, false);
    }
    void Exit() {
        GameRun::End();
        Start();
    }
    void Kill() { // what isn't on the disk with the end of the frame is gone
        Step(1);
        Worker::Finish();
        Settings::Open(data / "settings");
        Engine::Stop();
        Start();
    }
    // Some of the popups, or all.
    void LookAtRewards() {
        Open(chance() % 3 ? "Menu" : "GameResult");
        for (int touch = int(chance() % 20); touch > 0; touch--) {
            Step(30);
            if (auto* popup = Scenes::Find<RewardReceivedPopup>()) popup->GoBack();
        }
    }

    virtual Account Possessions() { return {}; } // what the player owns, as the game has stored it

    void PlayFor(int runs) {
        Start();
        account = Possessions();
        deeds.push_back([this] { LookAtRewards(); });
        for (int run = 0; run < runs && !HasFailure(); run++) {
            for (int deed = 0; deed < 12 && !HasFailure(); deed++) {
                SCOPED_TRACE(Join("run ", run, ", deed ", deed));
                deeds[chance() % deeds.size()]();
                EXPECT_EQ(Possessions(), account);
            }
            chance() % 2 ? Exit() : Kill();
            EXPECT_EQ(Possessions(), account) << "after run " << run;
        }
        EXPECT_EQ(errors, "");
    }

    Account account;
    std::vector<std::function<void()>> deeds;
    std::mt19937 chance{unsigned(testing::UnitTest::GetInstance()->random_seed())};
    TestContent content;
    TestFolder data;
    std::string errors;
};
