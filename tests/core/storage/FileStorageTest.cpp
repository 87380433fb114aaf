#include "core/storage/FileStorage.h"
#include "core/storage/StorageCenter.h"
#include "engine/EngineTest.h"
#include "engine/data/Files.h"

namespace {
class Keeper : public Component {
public:
    std::string seen;
    Routine Work() {
        FileStorage& files = StorageCenter::GetFileStorage();
        std::string bytes("\0\xff", 2);
        if (co_await files.WriteBytes("new/folder/song", bytes)) seen += "written ";
        if (co_await files.ReadBytes("new/folder/song") == bytes) seen += "read ";
        if (!co_await files.WriteBytes("new/folder", bytes)) seen += "not written ";
        if (!co_await files.ReadBytes("none")) seen += "not there";
    }
};
COMPONENT(Keeper, Component);
} // namespace

TEST_F(EngineTest, FilesAreWrittenAndReadBesideTheGame) {
    Files::Open(folder / "files");
    auto* keeper = Spawn(R"({"name": "k", "Keeper": {}})")->Get<Keeper>();
    keeper->Run(keeper->Work());
    EXPECT_EQ(keeper->seen, "") << "it didn't wait for the disk";
    Step(10);
    EXPECT_EQ(keeper->seen, "written read not written not there");
}
