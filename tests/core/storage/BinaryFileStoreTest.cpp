/*
 * Checks that records saved through BinaryFileStore outlast a damaged file, a failing write and a
 * killed process. A save leaves the record before it in a .bak file beside the .dat, and Load
 * turns to that one when the .dat can't be read. RecordFiles wraps this for a list of Best, whose
 * Describe names the fields to store.
 */
#include "core/storage/BinaryFileStore.h"
#include "KilledProcess.h"
#include "core/PlayerTest.h"

namespace {
struct Best {
    std::string song;
    int points = 0;

    void Describe(Fields& fields) { fields(FIELD(song))(FIELD(points)); }

    bool operator==(const Best&) const = default;
};

using Bests = std::vector<Best>;
} // namespace

class RecordFiles : public PlayerTest {
protected:
    // A failed load becomes a record that no test saves, so it can't be taken for a real one.
    static Bests Load() { return BinaryFileStore::Load<Bests>("bests").value_or(Bests{{"none", 0}}); }

    static bool Save(const Bests& bests) { return BinaryFileStore::Save(bests, "bests"); }

    static void Damage(const std::string& file) {
        std::string text;
        ASSERT_TRUE(Files::Read(file, text));
        ASSERT_TRUE(Files::Write(file, text.substr(0, text.size() / 2)));
    }
};

TEST_F(RecordFiles, TheRecordBeforeIsReadWhenTheLastIsDamaged) {
    Bests first{{"rain", 1}, {"neon \"2\"\n", 2}}, second{{"rain", 3}}, third{{"dawn", 4}};
    EXPECT_EQ(BinaryFileStore::Load<Bests>("bests"), std::nullopt);
    EXPECT_FALSE(Files::Exists("bests.dat"));
    EXPECT_TRUE(Save(first) && Save(second));
    EXPECT_EQ(Load(), second);
    EXPECT_EQ(log, "");

    Damage("bests.dat");
    EXPECT_EQ(Load(), first);
    EXPECT_TRUE(log.starts_with("error: bests.dat: ")) << log;
    // The .dat is damaged at this point, so saving must not move it over the .bak. That is why
    // damaging the new .dat as well still brings back the first record.
    EXPECT_TRUE(Save(third));
    Damage("bests.dat");
    EXPECT_EQ(Load(), first) << "a damaged file took the place of a good one";
    Damage("bests.dat.bak");
    EXPECT_EQ(BinaryFileStore::Load<Bests>("bests"), std::nullopt);

    EXPECT_TRUE(BinaryFileStore::Save(std::vector<std::string>{"fox"}, "singers"));
    EXPECT_TRUE(Files::Exists("singers.dat"));
    EXPECT_EQ(BinaryFileStore::Load<Bests>("singers"), std::nullopt); // the file holds another kind of record
    EXPECT_FALSE(BinaryFileStore::Save(first, "../bests"));
}

TEST_F(RecordFiles, NothingIsLostWhenTheDiskIsFull) {
    Bests bests{{"rain", 1}};
    ASSERT_TRUE(Save({}) && Save(bests));
    // A folder stands where the next file would be written.
    std::filesystem::create_directories(Files::Folder() + "/bests.dat.new~/full");
    // The second round shows that the first failure left the files as they were.
    for (int i = 0; i < 2; i++) {
        EXPECT_FALSE(Save({{"neon", 2}}));
        EXPECT_EQ(Load(), bests);
    }
}

TEST_F(RecordFiles, AKilledProgramFindsItsLastWholeRecord) {
    // The child counts its saves here and the parent reads the count after the kill.
    SharedNumber saved;
    for (int round = 0; round < 30; round++) {
        // The limit grows with each round, so the kill falls at different points of a save.
        DoUntilKilled(round * 100, [&saved] {
            if (Save(Bests(300, {"song", saved.value + 1}))) saved.value++;
        });
        Bests found = Load();
        int points = found[0].points;
        // The kill may fall after a save but before its count, so the file can be one ahead.
        EXPECT_TRUE(points == saved.value || points == saved.value + 1) << points << " instead of " << saved.value;
        EXPECT_EQ(found, Bests(300, {"song", points}));
        // Brings the count level with the file, from which the next child goes on.
        saved.value = points;
    }
    EXPECT_EQ(log, "");
}
