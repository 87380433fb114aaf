/*
 * Checks the table of configuration fields, the colours derived from the main one, the secrets and
 * a debug asset. Secrets::Open fills both what Secrets::Get returns and GameConfig::LIST_KEYS, so
 * opening a file that isn't there empties both.
 */
#include "core/config/GameConfig.h"
#include "core/config/ConfigTest.h"
#include "core/config/Secrets.h"
#include "core/config/TestGameConfig.h"
#include <set>

TEST(GameConfig, TheServiceCanTakeItsKeys) {
    std::set<std::string> keys;
    for (auto& field : GameConfig::Fields()) {
        EXPECT_LE(field.key.size(), 12u) << field.name;
        // A field without a key can't be set by the service, and several may lack one, so just the
        // others must differ.
        if (!field.key.empty()) EXPECT_TRUE(keys.insert(field.key).second) << field.name << " has the key of another value";
    }
}

TEST(GameConfig, ColoursFollowFromTheMainOne) {
    using G = GameConfig;
    // As an array, so that a channel and its offset share an index.
    auto parts = [](Colour c) { return std::array{c.r, c.g, c.b}; };
    for (std::size_t i = 0; i < 3; i++) {
        EXPECT_NEAR(parts(G::brighterColor)[i], parts(G::mainColor)[i] + G::brighterOffset[i], 1e-6);
        EXPECT_NEAR(parts(G::darkerColor)[i], parts(G::mainColor)[i] - G::brighterOffset[i], 1e-6);
    }
}

class SecretsTest : public EngineTest {};

TEST_F(SecretsTest, ComeFromTheFileOrTheEnvironmentAndNeverShow) {
    // A line is split at its first equals sign, so BOARD keeps "x=y". The environment beats the
    // file for CLOUD. The last line has no name and is reported by number, without its text.
    Write("secrets", "# for trying\nLIST_KEYS=abc,def\nBOARD=x=y\nCLOUD=old\nhunter2\n");
    setenv("ZUVO_CLOUD", "new", 1);
    Secrets::Open(folder / "secrets");
    EXPECT_EQ(GameConfig::LIST_KEYS, (std::vector<std::string>{"abc", "def"}));
    EXPECT_EQ(Secrets::Get("BOARD"), "x=y");
    EXPECT_EQ(Secrets::Get("CLOUD"), "new");
    EXPECT_NE(errors.find("secrets, line 5: expected NAME=value\n"), std::string::npos) << errors;
    EXPECT_EQ(errors.find("hunter2"), std::string::npos);
    // The variable belongs to the whole process and would beat the CLOUD of the next file.
    unsetenv("ZUVO_CLOUD");

    // A byte order mark, blank lines, carriage returns and blanks around names and values are
    // dropped; the blank inside "a b" stays.
    Write("secrets", "\xEF\xBB\xBF  BOARD = a b \t\r\n \r\nCLOUD=http://example.org:8090 \r\n"); // copied out of a message
    errors.clear();
    Secrets::Open(folder / "secrets");
    EXPECT_EQ(Secrets::Get("BOARD") + "|" + Secrets::Get("CLOUD"), "a b|http://example.org:8090");
    EXPECT_EQ(errors, "");
    std::filesystem::resize_file(folder / "secrets", 1u << 30); // what lies there can be anything
    Secrets::Open(folder / "secrets");
    EXPECT_NE(errors.find("secrets can't be read"), std::string::npos) << errors;
    Secrets::Open(folder / "none");
    EXPECT_EQ(Secrets::Get("BOARD"), "");
    EXPECT_TRUE(GameConfig::LIST_KEYS.empty());
}

TEST_F(ConfigTest, ReadsTheDebugJump) {
    Write("TestGameConfig.json", R"({"skipEventList": ["Zoom", "Shake"]})");
    Asset<TestGameConfig> config = Resources::Load<TestGameConfig>("TestGameConfig");
    ASSERT_TRUE(config);
    // The file doesn't name this one, so it keeps its default.
    EXPECT_EQ(config->timeOffsetEventSkip, 2);
    EXPECT_EQ(config->skipEventList, (std::vector<std::string>{"Zoom", "Shake"}));
}
