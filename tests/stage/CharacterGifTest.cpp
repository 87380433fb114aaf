/*
 * Follows singers made of GIFs from their record to the stage. Load runs the loading routine to
 * its end and returns a template together with the problems by address; Place clones the template
 * into the scene, where the tests make it sing and look at its state and picture. A ContentServer
 * stands in for the web and counts requests, which shows what is fetched again and what is kept.
 * The last tests deal with records as files, the list of the player's own singers and the list
 * downloaded from others.
 */
#include "stage/cast/CharacterGif.h"
#include "core/util/DelayedCallHost.h"
#include "engine/EngineTest.h"
#include "engine/data/Files.h"
#include "engine/data/Settings.h"
#include "engine/draw/Animator.h"
#include "engine/draw/SpriteRenderer.h"
#include "net/ContentServer.h"
#include "stage/cast/Character.h"
#include "stage/cosmetics/CustomCharacters.h"
#include "stage/cosmetics/SelectedCharacterResource.h"
#include <algorithm>
#include <set>

class CharacterGifTest : public EngineTest {
protected:
    // The built-in GIFs come from the game's content, while downloads and saved records go below
    // the test's own folder.
    CharacterGifTest() {
        Resources::Open(CONTENT_FOLDER);
        Files::Open(folder / "files");
    }

    // The list of own singers is kept in the settings and would otherwise reach into the next
    // test.
    ~CharacterGifTest() override { Settings::DeleteAll(); }

    CharacterGif::Loaded Load(const CharacterGifData& data) {
        CharacterGif::Loaded loaded;
        // The record is handed over by value, so the routine has a copy of its own across its
        // waits. The result goes out through a pointer, as a Routine gives nothing back here.
        auto load = [](CharacterGifData data, CharacterGif::Loaded* to) -> Routine {
            *to = co_await CharacterGif::LoadCharacterResource(data);
        };
        RoutineHandle loading = DelayedCallHost::Instance()->StartRoutine(load(data, &loaded));
        // The routine moves on only while the engine steps. After 3000 steps, 30 s of game time,
        // the loop gives up, and the check below fails instead of the test hanging.
        for (int frame = 0; frame < 3000 && loading.IsRunning(); frame++) Step(1, 0.01);
        EXPECT_FALSE(loading.IsRunning());
        return loaded;
    }

    // The loaded singer serves as a template. The clone belongs to the scene and can be used after
    // the Loaded it came from is gone, which the tests rely on when they pass a temporary.
    static Character* Place(const CharacterGif::Loaded& loaded) {
        return loaded.singer.object->Clone(Scenes::Root())->Get<Character>();
    }

    // The pointer only serves to tell one frame of a GIF from another.
    static const Sprite* Picture(const Character& singer) {
        return singer.object->Find("Picture")->Get<SpriteRenderer>()->sprite.get();
    }

    static constexpr const char *LEFT = "gifs/Snail/Left.gif", *IDLE = "gifs/Snail/Idle.gif", *UP = "gifs/Snail/Up.gif";
};

TEST_F(CharacterGifTest, SingsMissesAndDancesLikeAnyOther) {
    CharacterGifData data{.id = "newt", .animations = {{"Idle", IDLE}, {"Sing0", LEFT}, {"Sing2", UP}, {"Hey", UP}}};
    data.animations.push_back({"MissNote2", "gifs/Snail/Miss.gif"});
    auto loaded = Load(data);
    Ref<Character> singer = Place(loaded);
    EXPECT_TRUE(loaded.problems.empty());
    EXPECT_NEAR(singer->GetBottomPosition().y, singer->GetFootPosition().y, 0.05f);
    // Calls one of the singer's methods, lets the given number of frames of 0.05 s pass and
    // returns the clip that plays then.
    auto after = [&](void (Character::*act)(int), int lane, int frames) {
        (singer.Get()->*act)(lane);
        Step(frames, 0.05);
        return singer->animator->State();
    };
    EXPECT_EQ(after(&Character::Sing, 0, 2), "Sing0");
    // There is no GIF for lane 6, so it takes that of lane 6 - 4 = 2.
    EXPECT_EQ(after(&Character::Sing, 6, 2), "Sing2");
    EXPECT_EQ(after(&Character::Sing, 0, 20), "Idle");
    EXPECT_EQ(after(&Character::MissNote, 0, 2), "Sing0") << "newt has no GIF of a miss to the left";
    EXPECT_EQ(after(&Character::MissNote, 2, 2), "MissNote2");
    // Idle is what a beat calls, here at 120 beats a minute. It must leave a miss alone.
    singer->Idle(120);
    Step(1, 0.05);
    EXPECT_EQ(singer->animator->State(), "MissNote2") << "the beat doesn't end a miss";
    std::set<const Sprite*> seen;
    // If every call started the clip afresh, its first frame would be the only one seen. Twenty
    // calls within a second must still let the four frames go by.
    for (int frame = 0; frame < 20; frame++) {
        EXPECT_EQ(after(&Character::SingLongStart, 0, 1), "SingLongStart0"); // a held note asks for its clip again and again
        seen.insert(Picture(*singer));
    }
    EXPECT_EQ(seen.size(), 4u) << "all of the GIF is seen";
    EXPECT_EQ(after(&Character::SingLongEnd, 0, 1), "Idle");
    singer->Idle(120);
    Step(1, 0.001);
    const Sprite* first = Picture(*singer);
    // Two beats at 120 a minute last 1 s. After 0.001 + 0.95 s the round is still under way, and
    // 0.06 s later it has begun again with its first picture.
    Step(95, 0.01);
    EXPECT_NE(Picture(*singer), first);
    Step(6, 0.01);
    EXPECT_EQ(Picture(*singer), first) << "a round lasts two beats";
    data.sing_duration = 12;
    singer = Place(Load(data));
    EXPECT_EQ(after(&Character::Sing, 0, 20), "Sing0") << "newt sings for three times as long";
    EXPECT_EQ(errors, "");
}

TEST_F(CharacterGifTest, TakesWhatItsRecordSays) {
    CharacterGifData data{.id = "newt", .animations = {{"danceLeft", IDLE}, {"danceRight", UP, 1, 2, 0.5f, -1}}};
    Ref<Character> plain = Place(Load(data));
    EXPECT_FALSE(plain->isCustomHealthBarColor);
    // A singer without "Idle" that can dance starts with the step to the left.
    EXPECT_EQ(plain->animator->State(), "danceLeft");
    EXPECT_NEAR(plain->GetTopPosition().y - plain->GetBottomPosition().y, 3.5f, 1.f) << "newt is about as tall as other singers";
    data.footPosition = {1, -2};
    // Parts of a colour run to 255, so 51 becomes 0.2.
    data.healthbar_colors = {255, 51, 0};
    data.miss_colors = {0, 0, 0, 0}; // no colour has four parts
    data.camera_position = {0, 3};
    data.health_icon_url = "icons/fox/Normal";
    data.is_boyfriend = true;
    data.scale = 0.5f;
    Ref<Character> singer = Place(Load(data));
    EXPECT_EQ(singer->GetFootPosition(), (Vec{1, -2}));
    EXPECT_EQ(singer->healthBarColor, (Colour{1, 0.2f, 0, 1}));
    EXPECT_EQ(singer->colorChangeWhenMiss, plain->colorChangeWhenMiss);
    EXPECT_FALSE(singer->focusCameraTranform);
    // An icon's address may also name a picture of the game itself. The textures are compared, as
    // the sprites needn't be the same object.
    EXPECT_EQ(singer->icon->texture, Resources::Load<Sprite>("icons/fox/Normal")->texture);
    EXPECT_TRUE(singer->isBoyfriendTemplate);
    EXPECT_EQ(singer->characterSelectionScale, 0.5f);

    Ref<Character> fox = Resources::Spawn("chars/fox")->Get<Character>();
    auto height = [](Character& who) { return who.GetTopPosition().y - who.GetBottomPosition().y; };
    // The fox is expected at half the height of the newt whose look it takes, and resetting its
    // scale must not undo that.
    fox->TakeLook(*singer);
    EXPECT_NEAR(height(*fox), height(*singer) / 2, 0.01f);
    fox->ResetScale(false); // as a menu does that shows a singer's picture
    EXPECT_NEAR(height(*fox), height(*singer) / 2, 0.01f);
}

TEST_F(CharacterGifTest, EachAddressIsReadOnceAndABadOneCostsOnlyItself) {
    ContentServer server;
    server.Serve("/left.gif", {.body = Resources::ReadText(LEFT)});
    server.Serve("/page.gif", {.body = "<html>Sign in to see this</html>"});
    // This is 17 MiB, more than the loader accepts.
    server.Serve("/huge.gif", {.body = std::string(17 << 20, 'G')});
    CharacterGifData data{.id = "newt", .animations = {{"Idle", IDLE}}};
    // Three clips share an address, which must lead to a single request.
    for (const char* name : {"Sing0", "Sing1", "MissNote0"}) data.animations.push_back({name, server.Address("/left.gif")});
    for (const char* place : {"/page.gif", "/none.gif", "/huge.gif"}) data.animations.push_back({place, server.Address(place)});
    // A path that climbs out of its folder must not be read; it is reported like a GIF that can't
    // be loaded.
    data.animations.push_back({"Sing2", "../../settings"});
    data.health_icon_url = server.Address("/page.gif");
    EXPECT_TRUE(data.IsResourceAvailable());
    auto loaded = Load(data);
    EXPECT_EQ(server.CountOf("/left.gif"), 1);
    // The four are the page that isn't a GIF, the missing one, the huge one and the path. The icon
    // fails at the address of the page again and adds no entry, since problems are kept by
    // address.
    EXPECT_EQ(loaded.problems.size(), 4u);
    EXPECT_EQ(loaded.problems[server.Address("/none.gif")], "Nothing can be loaded from this address");
    EXPECT_TRUE(loaded.problems[server.Address("/huge.gif")].starts_with("Too large"));
    EXPECT_TRUE(Place(loaded)->HasAnimation("Sing1"));
    EXPECT_FALSE(Place(loaded)->HasAnimation("Sing2"));

    data.animations.erase(data.animations.begin());
    data.animations.pop_back();            // only GIFs from the web are left
    std::ranges::reverse(data.animations); // the first GIF is now one that can't be loaded
    // Looking at the first GIF alone would give the wrong answer here.
    EXPECT_TRUE(data.IsResourceAvailable()) << "the other GIFs have come";
}

TEST_F(CharacterGifTest, DownloadedGifsAreKeptUntilTheyAreDeleted) {
    ContentServer server;
    server.Serve("/left.gif", {.body = Resources::ReadText(LEFT)});
    CharacterGifData data{.id = "newt", .animations = {{"Idle", server.Address("/left.gif")}}};
    // The second visit finds the file that the first one stored, so the server sees one request.
    // Deleting the files makes the next visit ask again.
    for (int visit = 0; visit < 2; visit++) EXPECT_TRUE(Load(data).problems.empty());
    EXPECT_EQ(server.CountOf("/left.gif"), 1);
    data.DeleteDownloadedFiles();
    EXPECT_TRUE(Load(data).problems.empty());
    EXPECT_EQ(server.CountOf("/left.gif"), 2);
}

TEST_F(CharacterGifTest, OneGifMakesASingerAndNoneMakesNobody) {
    ContentServer server;
    // If no GIF at all could be loaded, there is no singer, so callers have to check for that
    // before placing it.
    EXPECT_FALSE(Load({.id = "newt", .animations = {{"Idle", server.Address("/none.gif")}}}).singer);
    EXPECT_FALSE(Load({.id = "newt"}).singer);
    Ref<Character> singer = Place(Load({.id = "newt", .animations = {{"Sing0", UP}}}));
    singer->Sing(0);
    Step(20);
    EXPECT_TRUE(singer->IsIdle()) << "a singer without an idle GIF stands still";
}

TEST_F(CharacterGifTest, RecordsAreFilesOfTheirName) {
    CharacterGifData data{.id = "newt", .animations = {{"Idle", IDLE, 1.5f}}};
    EXPECT_TRUE(data.Save());
    EXPECT_NE(data.ToJson().find(R"("bytes": [])"), std::string::npos);
    auto again = CharacterGifData::Load("newt");
    ASSERT_TRUE(again);
    EXPECT_EQ(again->ToJson(), data.ToJson());
    // A record that has an idle clip and nothing to sing with suits a girlfriend only.
    EXPECT_TRUE(again->isGFOnly());
    // The id becomes a file name, so it may not be empty, start with a dot or contain separators
    // or line breaks. A comma is refused too, because commas divide the list of own singers in the
    // settings. Saving and loading must both refuse.
    for (const char* id : {"", "..", "../newt", "a/b", "a\\b", "a,b", "a\nb", ".newt"}) {
        data.id = id;
        EXPECT_FALSE(data.Save()) << id;
        EXPECT_FALSE(CharacterGifData::Load(id)) << id;
    }
    EXPECT_EQ(errors, "");
}

TEST_F(CharacterGifTest, ThePlayersOwnSingersAreListedAndSoAreThoseOfOthers) {
    // Adding a singer again doesn't list it twice, and removing one that isn't listed changes
    // nothing.
    for (const char* id : {"newt", "toad", "newt"}) OwnCharacters::AddNewCharacter(id);
    EXPECT_EQ(Settings::GetText("GifBoyfriends"), "toad,newt");
    OwnCharacters::RemoveCharacter("newt");
    OwnCharacters::RemoveCharacter("newt");
    EXPECT_EQ(Settings::GetText("GifBoyfriends"), "toad");

    // The "Data" of an entry is itself JSON text. The entry's ID wins over the id inside, which
    // counts when there is none outside, as for the olm. A girlfriend keeps "Idle" alone of her
    // three clips. The bad id, the broken Data and the 7 are left out with one line of error each,
    // and the entries after them are still read.
    auto all = CustomCharacters::Read(R"({ "data": [
        { "ID": "newt", "Name": "Newt", "Creator": "Ida", "GF Only": "1",
          "Data": "{ \"id\": \"other\", \"animations\": [{ \"name\": \"Idle\" }, { \"name\": \"sing0\" }, { \"name\": \"MissNote2\" }] }" },
        { "Data": "{ \"id\": \"olm\" }" }, { "ID": "../newt", "Data": "{}" }, { "ID": "toad", "Data": "{" }, 7,
        { "ID": "eft", "Data": "{}" }] })");
    ASSERT_EQ(all.size(), 3u);
    EXPECT_EQ(all[0]->id, "newt");
    EXPECT_EQ(all[0]->Name, "Newt");
    EXPECT_EQ(all[0]->maker, "Ida");
    EXPECT_EQ(all[0]->gifCharacterData.animations.size(), 1u);
    EXPECT_EQ(all[1]->id, "olm");
    EXPECT_EQ(all[2]->id, "eft");
    EXPECT_EQ(std::ranges::count(errors, '\n'), 3) << errors;

    ContentServer server;
    server.Serve("/list", {.body = R"({ "data": [{ "ID": "badger", "Data": "{}" }, { "ID": "eft", "Data": "{}" }] })"});
    // This must be set before the routine starts, as that is where the list is fetched from.
    GameConfig::CUSTOM_CHARACTER_CLOUD_URL = server.Address("/list");
    auto* singers = SelectedCharacterResource::Instance();
    RoutineHandle loading = DelayedCallHost::Instance()->StartRoutine(singers->DownloadCustomCharacterCor());
    for (int frame = 0; frame < 3000 && loading.IsRunning(); frame++) Step(1, 0.01);
    ASSERT_EQ(singers->customCharacters.size(), 1u) << "the game has a badger of its own";
    EXPECT_EQ(singers->customCharacters[0]->id, "eft");
}
