#include "engine/EngineTest.h"
#include "engine/platform/Screen.h"
#include <csignal>

class QuitTest : public EngineTest {};

TEST_F(QuitTest, ASignalEndsARunWhosePictureNobodySees) {
    std::string error;
    Engine::QuitOnSignals();
    ASSERT_TRUE(Screen::Open(Screen::HIDDEN, 90, 160, error)) << error;
    Step();
    EXPECT_FALSE(Engine::IsQuitting());
    std::raise(SIGTERM);
    EXPECT_TRUE(Engine::IsQuitting());
    EXPECT_EQ(Engine::Signal(), SIGTERM);
    EXPECT_EQ(std::signal(SIGTERM, SIG_DFL), SIG_DFL) << "a second signal doesn't wait";
    std::signal(SIGINT, SIG_DFL);
    Screen::Close();
}
