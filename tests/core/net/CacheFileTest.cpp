/*
 * Checks the path made from an address: scheme, user, port, query and fragment go, the path loses
 * dots and signs, and without a host or file name the result is empty.
 */
#include "core/net/CacheFile.h"
#include "engine/Log.h"
#include <gtest/gtest.h>

TEST(CacheFile, LiesInItsFolderWhateverTheAddress) {
    Log::Listen([](auto...) {});
    auto file = [](const char* address) { return GetLocalCachePathForUrl(address, "ads"); };
    EXPECT_EQ(file("https://cdn.example.com/a(1)/icon@2x.png?v=3#top"), "ads/cdn.example.com/a1/icon2xpng");
    EXPECT_EQ(file("http://fox@example.com:8080/../x"), "ads/example.com//x");
    for (const char* none : {"", "icon.png", "https://", "https://example.com/", "https:///icon.png", "https://../profile"})
        EXPECT_EQ(file(none), "") << none;
    Log::Listen(nullptr);
}
