/*
 * Gives a test its own folder for files and settings, a clock that stands still and a log gathered
 * as text. All of these are global, so the destructor lets go of them before the next test.
 */
#pragma once
#include "TestFolder.h"
#include "core/LevelContext.h"
#include "core/config/GameConfig.h"
#include "core/storage/PlayerDataKeys.h"
#include "engine/Log.h"
#include "engine/PerRun.h"
#include "engine/data/Files.h"
#include <gtest/gtest.h>

// A new player, at noon of the first of June 2026.
class PlayerTest : public testing::Test {
protected:
    PlayerTest() {
        Files::Open(folder / "files");
        Settings::Open(folder / "settings");
        SetClock("2026-06-01 12:00");
        // The listener holds this object, so the destructor must take it away before the log is
        // gone.
        Log::Listen([this](Log::Level level, std::string_view text) {
            if (!text.starts_with("typecode: ")) log += Join(level == Log::ERROR ? "error: " : "", text, "\n");
        });
    }
    ~PlayerTest() override {
        Log::Listen(nullptr);
        DateTime::SetClock({});
        Settings::Open("");
        ForgetRun();
    }
    static void SetClock(const char* time) { DateTime::SetClock(DateTime::Parse(time)); }

    // Made before the constructor's body opens files in it, and removed after the destructor's
    // body has closed the settings.
    TestFolder folder;
    std::string log;
};
