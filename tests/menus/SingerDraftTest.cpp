/*
 * Checks how an edited singer reaches the player's own singers: Begin and TakeOver fill the draft,
 * and Keep stores it and tells whether there was anything to store. Own puts the stored singers
 * into one line, so order, names and addresses are compared together.
 */
#include "menus/builder/SingerDraft.h"
#include "engine/EngineTest.h"
#include "engine/data/Files.h"
#include "engine/data/Settings.h"

class SingerDraftTest : public EngineTest {
protected:
    SingerDraftTest() {
        Resources::Open(CONTENT_FOLDER);
        Files::Open(folder / "files");
        singer.sampleData = "builder/Sample.json";
    }

    ~SingerDraftTest() override { Settings::DeleteAll(); }

    static std::string Own() { // the player's own singers, the newest first, each with the address of its first GIF
        std::string all;
        for (auto& id : OwnCharacters::Ids()) all += Join(id, ": ", CharacterGifData::Load(id)->animations[0].url, "; ");
        return all;
    }

    SingerDraft singer;
};

TEST_F(SingerDraftTest, ATextChangesTheSingerOrIsAnotherOne) {
    singer.Begin({.id = "newt", .animations = {{"Idle", "a"}, {"Hey", "b"}}});
    singer.data.danceEveryNumBeats = 1;
    EXPECT_TRUE(singer.Keep());
    EXPECT_FALSE(singer.Keep()) << "a singer who hasn't changed isn't kept again";
    EXPECT_EQ(Own(), "newt: a; ");

    singer.TakeOver({.id = "newt", .animations = {{"Idle", "c"}, {"Hey", "b"}}}, false); // a text edited by hand
    EXPECT_TRUE(singer.Keep());
    EXPECT_EQ(Own(), "newt: c; ");
    // The first text shares no address with the stored singer, and the second shares one but is
    // pasted. Either way a new singer is made under the next free name, newt 2 and then newt 3,
    // and newt keeps its "c".
    for (bool isPasted : {false, true}) { // a friend's singer has the same name
        singer.Begin(*SingerDraft::Stored("newt"));
        singer.TakeOver({.id = "newt", .animations = {{"Idle", "d"}, {"Hey", isPasted ? "b" : "e"}}}, isPasted);
        EXPECT_TRUE(singer.Keep());
    }
    EXPECT_EQ(Own(), "newt 3: d; newt 2: d; newt: c; ");
}
