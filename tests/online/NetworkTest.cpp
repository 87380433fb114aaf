/*
 * Checks how the game notices that it is offline and how it learns the player's country. The
 * fixture's handler counts the requests in `asked` and returns `answer`, so a test sees both the
 * outcome and whether a request was made at all.
 */
#include "core/config/ConfigTest.h"
#include "engine/net/HttpRequest.h"
#include "online/GeoCountry.h"
#include "online/NetworkConnectionStatus.h"

namespace {
class NetworkTest : public ConfigTest {
protected:
    NetworkTest() {
        StartRun({}, false);
        HttpRequest::builtIn = [this](const BuiltInRequest&) {
            asked++;
            return answer;
        };
    }

    ~NetworkTest() override {
        HttpRequest::Stop();
        HttpRequest::builtIn = nullptr;
        unsetenv("ZUVO_COUNTRY_URL");
    }

    std::atomic<int> asked = 0;
    BuiltInAnswer answer{200, ""}; // tests change it only while no request is open
};
} // namespace

TEST_F(NetworkTest, SeveralFailuresInARowMeanThatThereIsNoNetwork) {
    auto* network = Spawn(R"({"name": "a", "NetworkConnectionStatus": {"checkNetworkURL": "builtin:/", "checkNetworkTime": 1.05,
                             "checkNetworkCount": 3, "activeOnEnable": true}})")
                        ->Get<NetworkConnectionStatus>();
    auto after = [&](int status) {
        answer.status = status;
        Step(12); // asks once, and hears the answer
        return Join(asked.load(), network->isConnected ? " connected" : " none", network->isChecking ? "" : ", resting");
    };
    Step();
    EXPECT_EQ(NetworkConnectionStatus::ins, network);
    EXPECT_EQ(after(500), "1 connected");
    EXPECT_EQ(after(0), "2 connected");
    // This success clears the count of failures. Requests 2, 4 and 5 fail as well and would make
    // three if they were added up, but only 4, 5 and 6 fail in a row.
    EXPECT_EQ(after(200), "3 connected");
    EXPECT_EQ(after(0), "4 connected");
    EXPECT_EQ(after(0), "5 connected");
    EXPECT_EQ(errors, "");
    EXPECT_EQ(after(0), "6 none, resting");
    EXPECT_EQ(errors, "CHECKED NETWORK ERROR :: PING URL builtin:/\n");
    // Once it rests, the check sends nothing, so the count stays at 6 and even a working network
    // goes unnoticed until SetActive(true) starts it again.
    EXPECT_EQ(after(200), "6 none, resting");
    network->SetActive(true);
    EXPECT_EQ(after(200), "7 connected");
}

TEST_F(NetworkTest, TheCountryIsKnownOnceAServiceTellsIt) {
    auto find = [this] {
        // The question mark would remain if the routine hadn't finished, which tells that case
        // apart from an empty country.
        std::string country = "?";
        auto hear = [](std::string* heard) -> Routine { *heard = co_await GeoCountry::GetCurrentGeoCountry(); };
        auto* asker = Spawn(R"({"name": "a", "NetworkConnectionStatus": {}})")->Get<NetworkConnectionStatus>();
        asker->StartRoutine(hear(&country));
        Step(2);
        return country;
    };
    answer.body = R"({"status": "success", "countryCode": "DE"})";
    // No service is set yet, so the country stays empty and the fitting answer isn't even asked
    // for.
    EXPECT_EQ(find(), "");
    setenv("ZUVO_COUNTRY_URL", "builtin:/where", 1);
    EXPECT_EQ(find(), "DE");
    GameConfig::IS_CALL_API_REQUEST = 0;
    EXPECT_EQ(find(), "");
    // Of the three calls so far only the second sent a request: the first had no URL, and the
    // third had requests switched off.
    EXPECT_EQ(asked, 1);
    GameConfig::IS_CALL_API_REQUEST = 1;
    // An answer counts only if it reports success and names a country. The DE found before isn't
    // used in its place.
    for (const char* other : {R"({"status": "fail", "countryCode": "DE"})", R"({"status": "success"})", "<html>", ""}) {
        answer.body = other;
        EXPECT_EQ(find(), "") << other;
    }
}
