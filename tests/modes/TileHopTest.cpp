#include "audio/SettingController.h"
#include "battle/SongTest.h"
#include "modes/tilehop/HopBall.h"
#include "modes/tilehop/HopLevelConfig.h"
#include "modes/tilehop/PebblehopGameController.h"

using Config = HopLevelConfig;

// One finger that drags the ball to the next platform, as quick as a calm hand, and so many seconds after it could.
class Steerer : public TouchSource {
public:
    explicit Steerer(double late) : late(late) {}
    void Read(const GameController& battle, double until, std::vector<BattleTouch>& touches) override {
        constexpr double EVENT = 0.008;    // seconds between two of a finger's
        constexpr float QUICKNESS = 0.05f; // units of the screen in that time
        auto& road = *static_cast<const PebblehopGameController&>(battle).road;
        if (last < 0) touches.push_back({last = until, 0, BattleTouch::BEGAN, {x, -4}});
        for (; last + EVENT <= until; touches.push_back({last, 0, BattleTouch::MOVED, {x, -4}})) {
            last += EVENT;
            double now = last - battle.clock.delay;
            auto next = std::ranges::find_if(road.platforms, [&](auto& platform) { return platform.time + late > now; });
            if (next != road.platforms.end()) x += std::clamp(next->XAt(next->time) * 5.625f / 24 - x, -QUICKNESS, QUICKNESS);
        }
    }

private:
    double late, last = -1;
    float x = 0;
};

class TileHopTest : public SongTest {
protected:
    void Hop(std::function<std::unique_ptr<TouchSource>()> source, const std::string& song = "rooftop-relay",
             const char* difficulty = "hard") {
        GameController::makeTouchSource = std::move(source);
        ASSERT_TRUE(SongRun::Open(song, difficulty, "PebblehopGame"));
        Engine::Step(0.01);
        for (int frame = 0; frame < 100 && !Game().isLevelLoaded; frame++) Engine::Step(0.01);
        LoseAtOnce();
    }
    static PebblehopGameController& Game() { return static_cast<PebblehopGameController&>(*GameController::THIS); }
    static HopBall& Ball() { return static_cast<HopBall&>(*Game().touchReader); }
};

TEST_F(TileHopTest, DISABLED_Table) {
    const char* only = std::getenv("SONGS");
    std::istringstream songs(only ? only : "rooftop-relay");
    for (std::string song; songs >> song;)
        for (const char* difficulty : {"easy", "normal", "hard", "hell"})
            for (double late : {0., 0.06, 0.12, -1.}) {
                Hop([late] { return late < 0 ? Nobody() : std::make_unique<Steerer>(late); }, song, difficulty);
                Play();
                std::printf("%-18s %-6s %5.2f %s %3.0f%%  health %3.0f/%3.0f  %zu platforms %s\n", song.c_str(), difficulty, late,
                            Game().gameState == GameController::PRE_GAME_OVER ? "won " : "lost",
                            Game().clock.songTime / Game().musicController->EndTime() * 100, Game().healthBar->currentHealth,
                            Game().damage.maxHealth, Game().road->platforms.size(), Counts().c_str());
                std::fflush(stdout);
            }
}
