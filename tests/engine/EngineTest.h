#pragma once
#include "engine/Engine.h"
#include "engine/Log.h"
#include "engine/Resources.h"
#include "engine/Scenes.h"
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <unistd.h>

// An engine of its own for each test, with content that the test writes, and what it complains of.
class EngineTest : public testing::Test {
protected:
    EngineTest() : folder(std::filesystem::temp_directory_path() / Join("zuvo-test-", getpid())) {
        std::filesystem::create_directories(folder / "scenes");
        Write("palette.json", R"({"coral": "#ff6f61"})");
        Log::Listen([this](Log::Level level, std::string_view text) {
            if (level == Log::ERROR) errors += Join(text, "\n");
        });
        Resources::Open(folder);
        Engine::Start(Engine::SIMULATED);
    }
    ~EngineTest() override {
        Engine::Stop();
        Log::Listen(nullptr);
        std::filesystem::remove_all(folder);
    }
    void Write(const std::string& file, std::string_view text) {
        std::filesystem::create_directories((folder / file).parent_path());
        std::ofstream(folder / file) << text;
    }
    SceneObject* Spawn(std::string_view description) { // an object from JSON, in the scene
        Write("Test.json", description);
        Resources::Unload("Test");
        return Resources::Spawn("Test");
    }
    void Step(int frames = 1, double dt = 0.1) {
        while (frames-- > 0) Engine::Step(dt);
    }

    std::filesystem::path folder;
    std::string errors;
};
