/*
 * Checks that the window's place outlasts sideways songs, full screen and a new run of the game.
 * Move puts the simulated window somewhere, and Place reads it back from SDL as "x y width
 * height". Restart plays the end of one run and the start of the next within one process. The
 * settings are deleted after a test, so that the next one doesn't begin with its place.
 */
#include "engine/Engine.h"
#include "engine/Log.h"
#include "engine/data/Settings.h"
#include "engine/platform/Screen.h"
#include <SDL2/SDL.h>
#include <gtest/gtest.h>

namespace {
// On a desktop of 1024 x 768, which the library simulates.
class WindowPlaceTest : public testing::Test {
protected:
    WindowPlaceTest() {
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "dummy");
        Engine::Start(Engine::SIMULATED);
        Open();
    }

    ~WindowPlaceTest() override {
        Engine::Stop();
        Screen::Close();
        Settings::DeleteAll();
    }

    static void Open(int width = 0, int height = 0) {
        std::string error;
        ASSERT_TRUE(Screen::Open(Screen::WINDOW, width, height, error)) << error;
        Screen::Appear();
        ShowFrames();
    }

    static void Restart(int width = 0, int height = 0) {
        // The place is stored while there is still a window to ask.
        Screen::StorePlace();
        Screen::Close();
        Open(width, height);
    }

    static void ShowFrames() {
        for (int i = 0; i < 3; i++) Screen::Draw();
    }

    static void Move(int x, int y, int width, int height) { // moves and resizes the window as the player does
        SDL_SetWindowSize(Screen::Window(), width, height);
        SDL_SetWindowPosition(Screen::Window(), x, y);
        Screen::FollowWindow();
        ShowFrames();
    }

    static std::string Place() {
        SDL_Rect place;
        SDL_GetWindowPosition(Screen::Window(), &place.x, &place.y);
        SDL_GetWindowSize(Screen::Window(), &place.w, &place.h);
        return Join(place.x, " ", place.y, " ", place.w, " ", place.h);
    }
};
} // namespace

TEST_F(WindowPlaceTest, IsGivenBackAfterSidewaysSongsAndFullScreen) {
    Move(30, 50, 300, 500);
    // Each row has an even number of f and leaves no song open, so the window has to be back where
    // Move put it. In "sfhf" the turn home comes during full screen and shows when that ends.
    for (std::string steps : {"sh", "ff", "sfhf", "fsfh", "sffh"}) { // s: to a sideways song; h: home; f: F11
        for (char step : steps) {
            step == 'f' ? Screen::ToggleFullScreen() : Screen::SetLandscape(step == 's');
            ShowFrames();
        }
        EXPECT_EQ(Place(), "30 50 300 500") << steps;
    }
    Screen::SetLandscape(true);
    ShowFrames();
    Move(500, 300, 500, 281);
    Screen::SetLandscape(false);
    ShowFrames();
    EXPECT_GT(Screen::Height(), Screen::Width());
    EXPECT_NE(Place(), "30 50 300 500") << "the player has moved the window to another corner";
}

TEST_F(WindowPlaceTest, IsTheSameInTheNextRunWhereItFitsAScreen) {
    std::string middle = Place();
    Move(30, 50, 300, 500);
    Screen::SetLandscape(true);
    ShowFrames();
    Restart();
    EXPECT_EQ(Place(), "30 50 300 500");
    Screen::ToggleFullScreen();
    ShowFrames();
    Restart();
    EXPECT_EQ(Place(), "0 0 1024 768");
    Screen::ToggleFullScreen();
    EXPECT_EQ(Place(), "30 50 300 500");
    // (1024 - 400) / 2 = 312 and (768 - 400) / 2 = 184.
    Restart(400, 400);
    EXPECT_EQ(Place(), "312 184 400 400") << "a run with a size of its own begins in the middle";
    Move(3000, 50, 300, 500); // on a second screen, which is gone in the next run
    Restart();
    // The size still fits, so x becomes (1024 - 300) / 2 = 362, while y stays 50.
    EXPECT_EQ(Place(), "362 50 300 500");
    // A height of 1000 doesn't fit into 768, so the stored place is given up as a whole.
    Move(1500, 300, 600, 1000);
    Restart();
    EXPECT_EQ(Place(), middle);
}
