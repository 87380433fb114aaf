/*
 * Checks that FileStorage writes and reads files while the frame goes on. The routine waits for
 * one operation after the other and adds a word for each expected outcome, so the text also proves
 * their order.
 */
#include "core/storage/FileStorage.h"
#include "engine/EngineTest.h"
#include "engine/data/Files.h"

namespace {
class Keeper : public Component {
public:
    std::string seen;

    Routine Work() {
        // The length is given because the text would otherwise end at its zero byte.
        std::string bytes("\0\xff", 2);
        if (co_await FileStorage::WriteBytes("new/folder/song", bytes)) seen += "written ";
        if (co_await FileStorage::ReadBytes("new/folder/song") == bytes) seen += "read ";
        // A folder already stands at this path, made by the first write.
        if (!co_await FileStorage::WriteBytes("new/folder", bytes)) seen += "not written ";
        if (!co_await FileStorage::ReadBytes("none")) seen += "not there";
    }
};

COMPONENT(Keeper, Component);
} // namespace

TEST_F(EngineTest, FilesAreWrittenAndReadBesideTheGame) {
    Files::Open(folder / "files");
    auto* keeper = Spawn(R"({"name": "k", "Keeper": {}})")->Get<Keeper>();
    keeper->StartRoutine(keeper->Work());
    EXPECT_EQ(keeper->seen, "") << "the frame doesn't wait for the disk";
    Step(10);
    EXPECT_EQ(keeper->seen, "written read not written not there");
}
