/*
 * Checks how long bundles stay in memory, and how downloads are kept, renewed and searched.
 * Bundles are small zip files made by Cup, written to the device or served by the test's server,
 * and the name of the loaded object tells which version arrived. Time passes by moving the clock,
 * scenes change through Open. The steps within a test build on each other, since files and clock
 * carry over from one to the next.
 */
#include "engine/data/DateTime.h"
#include "songs/delivery/AssetBundleCenter.h"
#include "songs/delivery/DeliveryTest.h"
#include "songs/delivery/FileDownloaderClient.h"
#include "songs/delivery/RemoteBundleSource.h"
#include "stage/cast/Character.h"
#include "stage/cosmetics/CharacterResource.h"

namespace {
class BundlesTest : public DeliveryTest {
protected:
    BundlesTest() {
        Write("scenes/A.json", "{}");
        Write("scenes/B.json", "{}");
        EXPECT_TRUE(Files::Write("cup", Cup("Cup")));
        Open("A");
    }

    static std::string Cup(const std::string& name) { return MakeZip({{"chars/cup.json", R"({"name": ")" + name + "\"}"}}); }

    void Open(const std::string& scene) {
        Scenes::Load(scene);
        Step();
    }

    AssetBundleCenter* center = AssetBundleCenter::Instance();
};
} // namespace

TEST_F(BundlesTest, StayUntilTheirSceneHasBeenOpenedAgainAndLeft) {
    // Kept as a weak pointer, so that the center alone decides how long this bundle lives.
    std::weak_ptr<Bundle> bundle = center->LoadLocalAssetBundle("cup", false), owned;
    {
        BundleRef other = center->LoadLocalAssetBundle("other", true);
        // The failed attempt isn't remembered: the same call succeeds as soon as the file exists.
        EXPECT_EQ(other, nullptr);
        ASSERT_TRUE(Files::Write("other", Cup("Other")));
        other = center->LoadLocalAssetBundle("other", true);
        // A bundle that is already loaded is shared, also with a request that passes the other
        // flag, and it still goes with its last holder.
        EXPECT_EQ(Await(center->LoadLocalAssetBundleAsync("other", false)), other);
        owned = other;
    }
    EXPECT_TRUE(owned.expired()) << "nobody holds the bundle any more";

    struct {
        const char* scene;
        // The bundle was loaded in A. It outlives the first change to B, is still there on the
        // return to A, and goes when A is left for the second time.
        bool isThere;
    } const steps[] = {{"B", true}, {"A", true}, {"B", false}};

    for (auto& [scene, isThere] : steps) {
        Open(scene);
        EXPECT_EQ(!bundle.expired(), isThere) << scene;
    }
}

TEST_F(BundlesTest, ComeFromTheServerOrTheDevice) {
    std::string address = server.Address("/chars/cup?v=2");
    // The part after # doesn't matter to the local path, while different queries must give
    // different files, or v=3 would be taken for v=2.
    EXPECT_EQ(FileDownloaderClient::GetLocalPath(server.Address("/chars/cup#top")), "downloads/chars/cup");
    std::string other = FileDownloaderClient::GetLocalPath(server.Address("/chars/cup?v=3"));
    EXPECT_TRUE(other.starts_with("downloads/chars/cup-") && other != FileDownloaderClient::GetLocalPath(address)) << other;
    server.Serve("/chars/cup?v=2", {.body = Cup("first")});
    auto load = [&](int hours) {
        // The bundle holds "cup" and is asked for "CUP": upper and lower case make no difference.
        LoadedObjectResult found = Await(RemoteBundleSource(address, "CUP", hours).LoadObject());
        return found ? found.object->name : "none";
    };
    // ONLY_KEPT doesn't ask the server, so before the first download there is nothing to find.
    EXPECT_EQ(load(RemoteBundleSource::ONLY_KEPT), "none");
    EXPECT_EQ(load(12), "first");
    EXPECT_TRUE(FileDownloaderClient::IsCached(address, 12));
    server.Serve("/chars/cup?v=2", {.body = Cup("second")});
    // The server has a new version, but the kept file is younger than 12 hours and is used without
    // a request.
    EXPECT_EQ(load(12), "first");
    DateTime::SetClock(DateTime::UtcNow().Plus(13 * 3600));
    // After 13 hours the file is too old for a limit of 12, yet ONLY_KEPT takes it at any age. The
    // next call fetches the second version, which makes two requests in all.
    EXPECT_EQ(load(RemoteBundleSource::ONLY_KEPT), "first");
    EXPECT_EQ(load(12), "second");
    EXPECT_EQ(server.CountOf("/chars/cup?v=2"), 2);
    EXPECT_FALSE(Await(RemoteBundleSource(address, "plate").LoadObject()));
    EXPECT_NE(errors.find("has no \"plate\""), std::string::npos) << errors;

    server.Serve("/chars/cup?v=2", {.body = "<html>Log in first.</html>"});
    DateTime::SetClock(DateTime::UtcNow().Plus(13 * 3600));
    EXPECT_EQ(load(12), "none");
    EXPECT_NE(errors.find("/chars/cup can't be used"), std::string::npos) << errors;
    // The page that isn't a bundle was refused without replacing the kept file, so the second
    // version is still there.
    EXPECT_EQ(load(RemoteBundleSource::ONLY_KEPT), "second");
    // The first call removes the file and the second finds none; the result tells the two apart.
    EXPECT_TRUE(FileDownloaderClient::DeleteFile(address));
    EXPECT_FALSE(FileDownloaderClient::DeleteFile(address));
}

// The singer is found among other files of his name, and also once the server has replaced a broken download by a good one.
TEST_F(BundlesTest, ASingerIsFoundAmongHisThings) {
    CharacterResource newt;
    newt.id = "newt";
    newt.templateFolder = "cast";
    newt.cloudAssetUrl = server.Address("/newt");
    auto load = [&](const std::vector<std::pair<std::string, std::string>>& files) {
        server.Serve("/newt", {.body = MakeZip(files)});
        LoadedObjectResult found = Await(newt.LoadAs<Character>());
        return found ? found.object->name : "none";
    };
    const std::string voice = R"({"name": "voice"})", gold = R"({"name": "gold", "Character": {}})";
    // A file with the right name in a folder other than the template's isn't taken for the singer.
    EXPECT_EQ(load({{"Audio/voices/newt.json", voice}}), "none");
    // Right folder and name, but the object has no Character, which is reported as an error of its
    // own.
    EXPECT_EQ(load({{"cast/newt.json", voice}}), "none");
    EXPECT_NE(errors.find("expected a Character"), std::string::npos) << errors;
    // The golden variant stands first in the archive and is a Character too; the exact name must
    // win over a name that merely begins alike.
    EXPECT_EQ(load({{"Audio/voices/newt.json", voice},
                    {"cast/newt-gold.json", gold},
                    {"cast/newt.json", R"({"name": "newt", "Character": {}})"}}),
              "newt");
}

TEST_F(BundlesTest, DownloadsLieApartFromThePlayersOwnFiles) {
    std::string own = "characters/gif/newt.json", kept;
    ASSERT_TRUE(Files::Write(own, "newt"));
    // Taken literally below the downloads folder, the two paths with ".." would end at the
    // player's own file, both when saving and when deleting.
    for (std::string path : {"/" + own, "/../" + own, "/x/../../" + own}) {
        server.Serve(path, {.body = Cup("newt")});
        Await(RemoteBundleSource(server.Address(path), "cup").LoadObject());
        FileDownloaderClient::DeleteFile(server.Address(path));
    }
    // This is a plain path on the device and not an address, and it must not delete anything
    // there.
    FileDownloaderClient::DeleteFile(own);
    EXPECT_TRUE(Files::Read(own, kept));
    EXPECT_EQ(kept, "newt");
}

TEST_F(BundlesTest, ATemplateStaysWithWhatHoldsIt) {
    Write("chars/fox.json", R"({"name": "Fox"})");
    Write("streaming/cup", Cup("Cup"));
    FallbackResourceLoader loaders;
    // Without loaders the result is empty rather than an error.
    EXPECT_FALSE(Await(loaders.LoadObject()));
    // Loaders are asked in the order they were added; the first finds no fox, so the second one
    // answers.
    loaders.AddLoader(AssetDeliveryLoader("cups", "fox")).AddLoader(ResourcesLoader("chars/fox"));
    EXPECT_EQ(Await(loaders.LoadObject()).object->name, "Fox");

    loaders = {};
    loaders.AddLoader(StreamingAssetBundleLoader("cup", "plate")).AddLoader(StreamingAssetBundleLoader("cup", "cup"));
    Ref<SceneObject> object;
    {
        // The result keeps the template alive over a frame. Once it goes out of scope, the object
        // is gone after the next Step, although the loaders still exist.
        LoadedObjectResult found = Await(loaders.LoadObject());
        object = found.object;
        Step();
        EXPECT_TRUE(object);
    }
    Step();
    EXPECT_FALSE(object);
}
