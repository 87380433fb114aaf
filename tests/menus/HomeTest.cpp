#include "engine/Engine.h"
#include "engine/Resources.h"
#include "engine/Scenes.h"
#include "engine/platform/Input.h"
#include "engine/platform/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/VirtualList.h"
#include <gtest/gtest.h>

TEST(Home, TheSetListOpensIsThrownAboutAndCloses) {
    std::string error;
    Resources::Open(CONTENT_FOLDER);
    ASSERT_TRUE(Screen::Open(std::getenv("SHOT") ? Screen::HIDDEN : Screen::NONE, 540, 960, error)) << error;
    Engine::Start(Engine::SIMULATED);
    Scenes::Load("Home");
    auto step = [](int frames) {
        while (frames-- > 0) Engine::Step(1.0 / 60);
    };
    auto touch = [&](const char* object, Touch::Phase phase, Vec aside = {}) {
        Input::Put({0, phase, Canvas::ToPixels() * (Scenes::FindObject(object)->WorldAt() + aside), 0});
        step(1);
    };
    step(2);
    touch("Songs", Touch::BEGAN);
    touch("Songs", Touch::ENDED);
    step(10);
    if (std::getenv("SHOT")) Screen::SaveShot("/tmp/set.png", error);
    auto* list = Scenes::Root()->GetBelow<VirtualList>();
    ASSERT_TRUE(list);
    EXPECT_EQ(list->FirstVisible(), 0);
    touch("List", Touch::BEGAN);
    for (int i = 1; i < 6; i++) touch("List", Touch::MOVED, {0, 0.4f * float(i)});
    touch("List", Touch::ENDED, {0, 2.4f});
    step(120);
    if (std::getenv("SHOT")) Screen::SaveShot("/tmp/set2.png", error);
    EXPECT_GT(list->FirstVisible(), 5);
    touch("Close", Touch::BEGAN);
    touch("Close", Touch::ENDED);
    EXPECT_FALSE(Scenes::FindObject("SetList")->IsActive());
    Engine::Stop();
    Screen::Close();
}
