#include "engine/Log.h"
#include "engine/debug/Console.h"
#include <gtest/gtest.h>

TEST(LogTest, TheTerminalGetsWhatAPersonNeeds) {
    auto printed = [] {
        testing::internal::CaptureStderr();
        LogInfo("a detail");
        LogWarning("odd");
        LogError("wrong");
        return testing::internal::GetCapturedStderr();
    };
    EXPECT_EQ(printed(), "warning: odd\nerror: wrong\n");
    EXPECT_EQ(Log::LastLines().end()[-3].text, "a detail") << "the debug console has the details";
    for (bool* wish : {&Log::isVerbose, &Console::isAllowed}) {
        *wish = true;
        EXPECT_EQ(printed(), "a detail\nwarning: odd\nerror: wrong\n");
        *wish = false;
    }
}

TEST(LogTest, AddressesKeepTheirSecrets) {
    struct {
        const char *text, *told;
    } const cases[] = {
        {"no answer from https://me:pass@host.org:80/a/b?key=1&x=a,b: off", "no answer from https://host.org:80/a/b off"},
        {"\"http://me@host?key=1\", then ftp://me:p@ss@host/at@home", "\"http://host\", then ftp://host/at@home"},
        {"failed: nowhere?key=1\nnext", "failed: nowhere\nnext"},
        {"a?b=http://host", "a"},
        {"file:///a?b#c", "file:///a"},
        {"Really? a = b, me@host", "Really? a = b, me@host"},
    };

    std::string told;
    Log::Listen([&](Log::Level, std::string_view text) { told = text; });
    for (auto& c : cases) {
        LogError(c.text);
        EXPECT_EQ(told, c.told);
    }
    Log::Listen(nullptr);
}
