/*
 * Checks what the game tells a backend about a player's profile: the favorite song, the points and
 * the avatar picture. The fixture's handler gathers posted lines and raw bodies in `posts`, and
 * answers posts with `answer` but other requests with `board`. The profile tests go through
 * PostedInNextRun(), which acts as a new start of the game, while the avatar test starts its
 * routines itself. What was delivered is remembered per backend, so a change of the URL makes the
 * game send everything again.
 */
#include "core/config/ConfigTest.h"
#include "core/storage/BinaryFileStore.h"
#include "core/storage/ProfileStorage.h"
#include "engine/net/HttpRequest.h"
#include "online/PlayerInfoController.h"
#include "online/client/ApplicationClient.h"
#include "online/profile/CustomAvatars.h"
#include "online/profile/PlayerStatisticsSummary.h"
#include <mutex>
#include <nlohmann/json.hpp>

// A backend that notes down which lines of the profile and which pictures it is sent.
class ProfileTest : public ConfigTest {
protected:
    ProfileTest() {
        Files::Open(data / "files");
        StartRun({}, false);
        Settings::SetText("DeviceId", "me");
        HttpRequest::builtIn = [this](const BuiltInRequest& request) {
            std::lock_guard lock(guard);
            auto sent = nlohmann::json::parse(request.body, nullptr, false);
            // Profile lines are JSON and are noted as key and value. Pictures come as multipart
            // bodies, which don't parse as JSON, so they are kept as they are and a test can
            // search them.
            if (sent.contains("leaderboardKey"))
                posts += Join(std::string(sent["userKey"]), " ", int(sent["value"]), "\n");
            else if (request.method == "POST")
                posts += request.body;
            return request.method == "POST" ? answer : board;
        };
    }

    ~ProfileTest() override {
        unsetenv("ZUVO_BACKEND_URL");
        HttpRequest::Stop();
        HttpRequest::builtIn = nullptr;
    }

    std::string Posted() {
        for (int frame = 0; frame < 100; frame++) Step();
        std::lock_guard lock(guard);
        return std::exchange(posts, "");
    }

    // Destroys the client's object, so that nothing of the former run goes on, and then checks
    // twice. The second check must not send the lines again, which is why each expected line
    // stands only once.
    std::string PostedInNextRun() {
        ApplicationClient::Instance()->object->DestroyNow();
        PlayerInfoController::CheckAndUpdatePlayerInfoCloud();
        PlayerInfoController::CheckAndUpdatePlayerInfoCloud();
        return Posted();
    }

    std::mutex guard;
    std::string posts;
    BuiltInAnswer answer{200, R"({"success": true})"}, board{200, "{}"};
};

TEST_F(ProfileTest, EachBackendIsToldWhatIsNew) {
    // "a" is the first to reach two plays, but "b" was played first and wins the tie.
    for (const char* song : {"b", "a", "a", "b", "c"}) PlayerInfoController::CountTimePlaySong(song);
    EXPECT_EQ(PostedInNextRun(), "FavoriteSong_b 2\n") << "of songs that were played as often, the first one counts";
    PlayerPPSystem::Keep({"a_1", 70});
    PlayerPPSystem::Keep({"c", 40});
    // A refused post leaves the lines open, so the next run sends the same two again. The total is
    // 70 + 40 = 110, and the best song is a_1 with 70.
    answer = {200, R"({"success": false})"};
    EXPECT_EQ(PostedInNextRun(), "TotalPP_ 110\nMaxPPOfSong_a_1 70\n");
    answer = {200, R"({"success": true})"};
    EXPECT_EQ(PostedInNextRun(), "TotalPP_ 110\nMaxPPOfSong_a_1 70\n");
    EXPECT_EQ(PostedInNextRun(), "");
    // The new backend also gets the favorite song, which the first one had confirmed long before.
    setenv("ZUVO_BACKEND_URL", "builtin:/another", 1);
    EXPECT_EQ(PostedInNextRun(), "TotalPP_ 110\nMaxPPOfSong_a_1 70\nFavoriteSong_b 2\n");

    GameConfig::IS_CALL_API_REQUEST = 0;
    PlayerPPSystem::Keep({"d", 400});
    EXPECT_EQ(PostedInNextRun(), "");
}

TEST_F(ProfileTest, PointsThatOnlyTheBackendKnowsAreAddedToThoseHere) {
    PlayerInfoController::CountTimePlaySong("rain_1");
    PlayerInfoController::CountTimePlaySong("rain_1");
    // One score is written as 30.0, so reading must take fractions as well as whole numbers.
    // Together the two songs give 50 + 30 = 80.
    board.body = R"({"board": [{"playerId": "rain+1_3_90_1.5", "score": 50}, {"playerId": "neon_0_50_1", "score": 30.0}]})";
    PostedInNextRun();
    EXPECT_EQ(PlayerPPSystem::GetAllSongPPSum(), 80);
    // Play counts use the same kind of list as points, with the number of plays in pp. The list
    // has two entries although only rain_1 was played here, and its 2 is still the highest.
    EXPECT_EQ(PlayerInfoController::GetNumTimePlaySongData().listPlayerPP.size(), 2u);
    EXPECT_EQ(PlayerInfoController::GetSongPlayMost()->pp, 2);
}

TEST(PlayerStatisticsSummaryTest, TheHighestLineOfAKindCounts) {
    PlayerStatisticsSummary nothing({});
    // The text isn't a range: it is the total 0 followed by -1, the points of a best song that
    // doesn't exist.
    EXPECT_EQ(Join(nothing.totalPP, nothing.bestSong.songId, nothing.bestSong.pp), "0-1");
    // Song ids may contain underscores, so all that follows the prefix is the id. 120 beats 90 for
    // the best song, and 3 beats 2 for the favorite.
    PlayerStatisticsSummary summary({{"MaxPPOfSong_a_b", 90},
                                     {"MaxPPOfSong_c", 120},
                                     {"FavoriteSong_a_b", 3},
                                     {"FavoriteSong_c", 2},
                                     {"TotalPP_", 210},
                                     {"", 5}});
    EXPECT_EQ(Join(summary.totalPP, " ", summary.bestSong.songId, " ", summary.bestSong.pp, " ", summary.favoriteSong.songId),
              "5 c 120 a_b");
}

TEST_F(ProfileTest, APictureIsThePlayersAtOnceAndReachesEachBackend) {
    auto run = [this](Routine routine) {
        ApplicationClient::Instance()->StartRoutine(std::move(routine));
        return Posted();
    };
    // The picture is passed by value, so the routine's frame owns it; a reference would point to a
    // temporary that is gone before the routine goes on.
    auto choose = [](std::string picture) -> Routine { co_await CustomAvatars::Choose(picture); };
    run(choose("first"));
    // These bytes aren't valid UTF-8 and contain the same blank line that ends the headers of a
    // multipart section, so they show that a picture is sent unchanged.
    run(choose("\xff\r\n\r\nsecond"));
    std::string id = ProfileStorage::GetAvatarId();
    EXPECT_EQ(CustomAvatars::All().size(), 2u);
    EXPECT_EQ(CustomAvatars::All()[0], id);

    // A failed upload changes nothing on the device: the picture is sent, but the avatar keeps its
    // local id.
    answer = {500, "{}"};
    EXPECT_NE(run(CustomAvatars::Upload()), "");
    EXPECT_EQ(ProfileStorage::GetAvatarId(), id);
    answer = {200, R"({"success": true, "avatarId": "custom-7"})"};
    std::string sent = run(CustomAvatars::Upload());
    EXPECT_NE(sent.find("name=\"deviceId\"\r\n\r\nme\r\n"), sent.npos);
    EXPECT_NE(sent.find("filename=\"me_avatar_1.jpg\"\r\nContent-Type: image/jpeg\r\n\r\n\xff\r\n\r\nsecond\r\n--"), sent.npos);
    EXPECT_EQ(ProfileStorage::GetAvatarId(), "custom-7") << "the avatar has the name that this backend gives it";
    // The picture is renamed and not added a second time, so the newest stays in front and there
    // are still two.
    EXPECT_EQ(CustomAvatars::All()[0], "custom-7");
    EXPECT_EQ(CustomAvatars::All().size(), 2u);
    EXPECT_EQ(run(CustomAvatars::Upload()), "");

    // A picture that one backend has confirmed is still sent to the next. The id in this answer
    // climbs two folders up and isn't taken over.
    setenv("ZUVO_BACKEND_URL", "builtin:/another", 1);
    answer = {200, R"({"success": true, "avatarId": "custom/../../settings"})"};
    EXPECT_NE(run(CustomAvatars::Upload()), "");
    EXPECT_EQ(ProfileStorage::GetAvatarId(), "custom-7") << "the avatar takes no name that leads elsewhere";
}
