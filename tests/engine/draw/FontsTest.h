#pragma once
#include "engine/ui/MenuTest.h"
#include <SDL2/SDL.h>

// An empty canvas with the game's fonts, on a black screen with a pixel for each canvas unit.
class FontsTest : public MenuTest {
protected:
    FontsTest() {
        auto fonts = std::filesystem::canonical("/proc/self/exe").parent_path() / "../content/fonts";
        std::filesystem::create_directory_symlink(fonts, folder / "fonts");
        Write("palette.json", R"({"back": "#000000"})");
        Resources::Open(folder);
        Screen::Resize(640, 1138);
    }
    ~FontsTest() override {
        if (Screen::IsOpen()) Screen::Close();
    }
    static void OpenScreen() {
        std::string error;
        if (!Screen::Open(Screen::HIDDEN, 640, 1138, error)) ADD_FAILURE() << error;
        // The graphics driver stays loaded, else the sanitizer takes what it holds for leaks.
        [[maybe_unused]] static int loaded = SDL_InitSubSystem(SDL_INIT_VIDEO) + SDL_GL_LoadLibrary(nullptr);
    }
};
