/*
 * Saves settings to real files and opens them again to see what is left after ordinary use, a
 * crash, a failed write or damage. Settings is one global store: Set calls change it in memory,
 * Step hands a write to the Worker, Save writes before it returns, and Open replaces the memory
 * with what a file holds. So a file is looked at only after Save, or after Step and
 * Worker::Finish, and it is opened again before its values are checked.
 */
#include "engine/data/Settings.h"
#include "KilledProcess.h"
#include "TestFolder.h"
#include "engine/Log.h"
#include "engine/Worker.h"
#include "engine/data/Files.h"
#include <gtest/gtest.h>
#include <limits>

namespace fs = std::filesystem;

TEST(Settings, ComeBackAsTheyWere) {
    TestFolder folder;
    std::string file = folder / "made/settings";
    std::vector<std::string> texts{"",      "plain",   "line\nbreak\r\n", "tab\tand \\n \\", std::string("\0\xff\xfe\x80", 4),
                                   "end\n", "Ngày mới"};
    std::vector<float> floats{0,
                              0.1f,
                              -1e-42f,
                              3.4028235e38f,
                              16777216,
                              std::numeric_limits<float>::infinity(),
                              -std::numeric_limits<float>::infinity()};
    Settings::Open(file);
    // Each text is also part of its key, so keys must stand zeros, tabs, line ends and broken
    // UTF-8 as well as values do.
    for (auto& text : texts) Settings::SetText("text " + text, text);
    for (float number : floats) Settings::SetFloat(Join(number), number);
    Settings::SetInt("lowest", std::numeric_limits<int>::min());
    Settings::SetInt("gone", 1);
    Settings::Delete("gone");
    ASSERT_TRUE(Settings::Save());
    Settings::Open(file);
    for (auto& text : texts) EXPECT_EQ(Settings::GetText("text " + text, "none"), text);
    for (float number : floats) EXPECT_EQ(Settings::GetFloat(Join(number), 7), number);
    EXPECT_EQ(Settings::GetInt("lowest"), std::numeric_limits<int>::min());
    EXPECT_FALSE(Settings::Has("gone"));
    Settings::DeleteAll();
    ASSERT_TRUE(Settings::Save());
    Settings::Open(file);
    EXPECT_FALSE(Settings::Has("lowest"));
}

TEST(Settings, AValueOfAnotherTypeReadsAsTheCallersDefault) {
    Settings::Open("");
    Settings::SetInt("int", 5);
    Settings::SetFloat("float", 5);
    Settings::SetText("text", "5");
    // No value is converted: 5 saved as an int is not a float 5, and the text 5 is not a number.
    // Has looks at the key alone.
    for (std::string key : {"int", "float", "text", "none"}) {
        EXPECT_EQ(Settings::GetInt(key, 1), key == "int" ? 5 : 1) << key;
        EXPECT_EQ(Settings::GetFloat(key, 1), key == "float" ? 5 : 1) << key;
        EXPECT_EQ(Settings::GetText(key, "1"), key == "text" ? "5" : "1") << key;
        EXPECT_EQ(Settings::Has(key), key != "none");
    }
    Settings::SetText("int", "now a text");
    EXPECT_EQ(Settings::GetInt("int"), 0);
    EXPECT_EQ(Settings::GetText("int"), "now a text");
}

TEST(Settings, ChangesAreWrittenWithTheirFrameAndTheNewestStays) {
    TestFolder folder;
    std::string file = folder / "settings";
    Settings::Open(file);
    for (int coins : {0, 1}) {
        Settings::SetInt("coins", coins);
        Settings::Step(1.0 / 60);
    }
    Worker::Finish();
    Settings::Open(file);
    EXPECT_EQ(Settings::GetInt("coins"), 1);

    std::atomic<bool> isFree = false;
    // Holds the Worker up, so the write of 2 stays queued while Save writes 3 past it. When the
    // queue runs on, the older 2 must not replace 3. The job refers to isFree, so it must have
    // ended before the test does.
    Worker::Run([&] { isFree.wait(false); });
    Settings::SetInt("coins", 2);
    Settings::Step(1.0 / 60); // this write waits, since the worker is busy
    Settings::SetInt("coins", 3);
    ASSERT_TRUE(Settings::Save());
    isFree = true;
    isFree.notify_all();
    Worker::Finish();
    Settings::Open(file);
    EXPECT_EQ(Settings::GetInt("coins"), 3);
}

TEST(Settings, WhatHasNotChangedIsNotWritten) {
    TestFolder folder;
    std::string file = folder / "settings", bytes;
    Settings::Open(file);
    Settings::SetInt("coins", 1);
    ASSERT_TRUE(Settings::Save());
    // These bytes betray a later write, since one would replace them. Setting 1 again changes
    // nothing, so neither Step nor Save may touch the file, and Save still succeeds.
    ASSERT_TRUE(Files::WriteWhole(file, "somebody else's"));
    Settings::SetInt("coins", 1);
    Settings::Step(1);
    Worker::Finish();
    ASSERT_TRUE(Settings::Save());
    ASSERT_TRUE(Files::ReadWhole(file, bytes));
    EXPECT_EQ(bytes, "somebody else's");
}

TEST(Settings, AKilledProgramFindsItsLastWholeState) {
    constexpr int KEYS = 300;
    TestFolder folder;
    SharedNumber saved;
    std::string file = folder / "settings", errors;
    Log::Listen([&errors](Log::Level, std::string_view text) { errors += text; });
    Settings::Open(file);
    for (int round = 0; round < 50; round++) {
        // The delay grows with the round, so the kills fall at different points of the work.
        DoUntilKilled(round * 100, [&saved] {
            for (int key = 0; key < KEYS; key++) Settings::SetInt(Join("key ", key), saved.value + 1);
            if (Settings::Save()) saved.value++;
        });
        Settings::Open(file);
        int found = Settings::GetInt("key 0");
        // A kill between Save and the increment leaves the file one ahead of saved.value. The 300
        // keys must agree, since a mixture would mean a half written state.
        EXPECT_TRUE(found == saved.value || found == saved.value + 1) << found << " instead of " << saved.value;
        for (int key = 0; key < KEYS; key++) ASSERT_EQ(Settings::GetInt(Join("key ", key)), found);
        // The next round counts on from what the file holds, or a difference of one could grow.
        saved.value = found;
    }
    EXPECT_GT(saved.value, 0);
    EXPECT_EQ(errors, "");
    Log::Listen(nullptr);
}

TEST(Settings, AFailedSaveIsTriedAgain) {
    TestFolder folder;
    std::string file = folder / "settings";
    int errors = 0;
    Log::Listen([&errors](Log::Level level, std::string_view) { errors += level == Log::ERROR; });
    Settings::Open(file);
    Settings::SetInt("coins", 7);
    fs::create_directories(file + ".new~/full"); // a folder stands where the new file would be written
    // Second 0 fails and logs, second 1 fails in silence and then the obstacle goes, second 2
    // writes. No value is set in between, so Step must remember the failed write by itself.
    for (int second = 0; second < 3; second++) {
        Settings::Step(1);
        Worker::Finish();
        EXPECT_EQ(errors, 1) << "the failure is told once";
        EXPECT_EQ(Settings::IsFailing(), second < 2);
        if (second == 1) fs::remove_all(file + ".new~");
    }
    Log::Listen(nullptr);
    Settings::Open(file);
    EXPECT_EQ(Settings::GetInt("coins"), 7);
}

TEST(Settings, AFileThatWouldFillTheMemoryIsSetAside) {
    TestFolder folder;
    std::string file = folder / "settings", log;
    Log::Listen([&log](Log::Level, std::string_view text) { log += text; });
    Settings::Open(file);
    Settings::SetInt("coins", 7);
    ASSERT_TRUE(Settings::Save());
    // The file now claims 2^40 bytes, as a hole that takes no disk space where the file system
    // allows it; reading it whole would need a terabyte of memory.
    fs::resize_file(file, 1ull << 40);
    Settings::Open(file);
    EXPECT_FALSE(Settings::Has("coins"));
    EXPECT_NE(log.find("File too large; the old file is " + file + ".damaged"), std::string::npos) << log;
    EXPECT_TRUE(Settings::Save());
    Log::Listen(nullptr);
}

TEST(Settings, OnlyWhatIsDamagedIsLost) {
    TestFolder folder;
    std::string file = folder / "settings", log;
    Log::Listen([&log](Log::Level, std::string_view text) { log += text; });

    // left names the keys that must still be readable afterwards, and middle is the place of
    // "text" within the value of b. Cutting there loses b and c; losing only the last byte of the
    // file loses no value but is still reported as damage.
    struct {
        const char* left;
        std::function<void(std::string& bytes, std::size_t middle)> damage;
    } const cases[] = {
        {"ac", [](auto& bytes, auto middle) { bytes[middle]++; }},
        {"ac", [](auto& bytes, auto middle) { bytes.replace(middle, 4, 4, '\0'); }},
        {"ac", [](auto& bytes, auto middle) { bytes.insert(middle, "\n\t\n\n\xff\t\t\t1\n"); }},
        {"a", [](auto& bytes, auto middle) { bytes.resize(middle); }},
        {"abc", [](auto& bytes, auto) { bytes.pop_back(); }},
        {"", [](auto& bytes, auto) { bytes.clear(); }},
    };

    for (auto& [left, damage] : cases) {
        fs::remove(file);
        Settings::Open(file);
        for (const char* key : {"a", "b", "c"}) Settings::SetText(key, "some text");
        ASSERT_TRUE(Settings::Save());
        std::string bytes, aside;
        ASSERT_TRUE(Files::ReadWhole(file, bytes));
        damage(bytes, bytes.find("text", bytes.find("\tb\t")));
        ASSERT_TRUE(Files::WriteWhole(file, bytes));

        log.clear();
        Settings::Open(file);
        std::string found;
        for (const char* key : {"a", "b", "c"})
            if (Settings::GetText(key) == "some text") found += key;
        EXPECT_EQ(found, left);
        EXPECT_NE(log.find(file + ".damaged"), std::string::npos) << log;
        EXPECT_TRUE(Files::ReadWhole(file + ".damaged", aside));
        EXPECT_EQ(aside, bytes);

        log.clear();
        // Opening a damaged file is enough to have it written anew: no value is set before this
        // Step.
        Settings::Step(1);
        Worker::Finish();
        Settings::Open(file);
        EXPECT_EQ(log, "") << "the file is whole again";
    }
    Settings::DeleteAll();
    EXPECT_TRUE(fs::is_empty(folder.path)) << "what was set aside goes, too";
    Log::Listen(nullptr);
}
