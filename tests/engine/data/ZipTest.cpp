/*
 * Reads zips made in memory, good ones and spoiled ones, and checks that a bad zip gives an error
 * and no files at all, even if some of its entries are sound.
 */
#include "engine/data/Zip.h"
#include "MakeZip.h"
#include <cstring>

// Changes what each of its files claims to unpack to.
static std::string WithSize(std::string zip, std::uint32_t size) {
    // The unpacked size lies 22 bytes into an entry's local header and 24 bytes into its central
    // one; both are changed, so the two agree on the false size.
    for (auto [mark, place] : {std::pair("PK\3\4", 22), {"PK\1\2", 24}})
        for (std::size_t at = 0; (at = zip.find(mark, at)) != zip.npos; at++)
            std::memcpy(&zip[at + std::size_t(place)], &size, 4);
    return zip;
}

static std::string Replaced(std::string text, const std::string& from, const std::string& to) {
    // Searching goes on behind the new text, or a to that contains from would be found without
    // end.
    for (std::size_t at = 0; (at = text.find(from, at)) != text.npos; at += to.size()) text.replace(at, from.size(), to);
    return text;
}

TEST(Zip, IsReadWholeOrRefused) {
    std::string map = std::string(100'000, 'm') + "end", good = MakeZip({{"maps/a.json", map}, {"maps/b/", ""}, {"c", ""}});
    ZipFiles files;
    EXPECT_TRUE(ReadZip(good, files));
    // The folder maps/b/ brings no file, while the empty file c does.
    EXPECT_EQ(files, (ZipFiles{{"c", ""}, {"maps/a.json", map}}));

    std::string broken = good;
    broken[60]++;

    struct {
        const char* what;
        std::string zip;
    } const cases[] = {
        {"nothing", ""},
        {"a page", "<html>Log in first.</html>"},
        {"cut", good.substr(0, good.size() / 2)},
        {"cut at its end", good.substr(0, good.size() - 5)},
        {"without its start", good.substr(20)},
        {"a changed byte", broken},
        {"leads up", MakeZip({{"a", "a"}, {"../b", "b"}})},
        {"leads up from within", MakeZip({{"a/../../b", "b"}})},
        {"begins at the top", MakeZip({{"/etc/b", "b"}})},
        {"a name twice", Replaced(MakeZip({{"name1", "a"}, {"name2", "b"}}), "name2", "name1")},
        {"claims to be larger", WithSize(good, 200'000)},
        {"claims to be smaller", WithSize(good, 10)},
        {"claims to be huge", WithSize(good, 0xfffffff0)},
        {"claims to be huge together", WithSize(MakeZip({{"a", "a"}, {"b", "b"}, {"c", "c"}}), 100 << 20)},
    };

    for (auto& [what, zip] : cases) {
        // In the first round files still holds the content of the good zip, so a refusal must
        // clear it.
        Result read = ReadZip(zip, files);
        EXPECT_FALSE(read) << what;
        EXPECT_TRUE(files.empty()) << what;
    }
}
