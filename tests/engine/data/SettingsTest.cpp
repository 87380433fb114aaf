#include "engine/data/Settings.h"
#include "TestFolder.h"
#include "engine/Log.h"
#include "engine/Worker.h"
#include "engine/data/Files.h"
#include <gtest/gtest.h>
#include <limits>
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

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

TEST(Settings, AnotherTypeGivesTheCallersOwn) {
    Settings::Open("");
    Settings::SetInt("int", 5);
    Settings::SetFloat("float", 5);
    Settings::SetText("text", "5");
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

TEST(Settings, ChangesAreWrittenWithinASecondAndTheNewestStays) {
    TestFolder folder;
    std::string file = folder / "settings";
    auto passASecond = [] {
        for (int frame = 0; frame <= 60; frame++) Settings::Step(1.0 / 60);
    };
    Settings::Open(file);
    Settings::SetInt("coins", 1);
    passASecond();
    Worker::Finish();
    Settings::Open(file);
    EXPECT_EQ(Settings::GetInt("coins"), 1);

    std::atomic<bool> isFree = false;
    Worker::Run([&] { isFree.wait(false); });
    Settings::SetInt("coins", 2);
    passASecond(); // it has to wait for its turn
    Settings::SetInt("coins", 3);
    ASSERT_TRUE(Settings::Save());
    isFree = true;
    isFree.notify_all();
    Worker::Finish();
    Settings::Open(file);
    EXPECT_EQ(Settings::GetInt("coins"), 3);
}

TEST(Settings, AKilledProgramFindsItsLastWholeState) {
    constexpr int KEYS = 300;
    TestFolder folder;
    std::string file = folder / "settings", errors;
    Log::Listen([&errors](Log::Level, std::string_view text) { errors += text; });
    Settings::Open(file);
    int& saved = *static_cast<int*>(mmap(nullptr, sizeof(int), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));
    for (int round = 0; round < 100; round++) {
        pid_t child = fork();
        while (child == 0) { // until it's killed, nearly always while it is saving
            for (int key = 0; key < KEYS; key++) Settings::SetInt(Join("key ", key), saved + 1);
            if (Settings::Save()) saved++;
        }
        usleep(useconds_t(1000 + round * 50));
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        Settings::Open(file);
        int found = Settings::GetInt("key 0");
        EXPECT_TRUE(found == saved || found == saved + 1) << found << " instead of " << saved;
        for (int key = 0; key < KEYS; key++) ASSERT_EQ(Settings::GetInt(Join("key ", key)), found);
        saved = found;
    }
    EXPECT_GT(saved, 0);
    EXPECT_EQ(errors, "");
    munmap(&saved, sizeof(int));
    Log::Listen(nullptr);
}

TEST(Settings, OnlyWhatIsDamagedIsLost) {
    TestFolder folder;
    std::string file = folder / "settings", log;
    Log::Listen([&log](Log::Level, std::string_view text) { log += text; });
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
        Settings::Step(1);
        Worker::Finish();
        Settings::Open(file);
        EXPECT_EQ(log, "") << "it should be whole again";
    }
    Log::Listen(nullptr);
}
