/*
 * Checks where a configuration value comes from: its default, what the last run stored, what the
 * service sends, or an override for the present run. A call of StartRun is one start of the game,
 * and the next call sees what the run before has saved. Results are read from the fields of
 * GameConfig, or through GetRemoteInt for a name that is no field there.
 */
#include "core/config/ConfigTest.h"
#include "engine/platform/Device.h"

class RemoteConfigTest : public ConfigTest {};

TEST_F(RemoteConfigTest, TheStrongestOfSeveralValuesCounts) {
    // From weakest to strongest: the default of 30, the last run, the service's own value, the
    // common object MULTI_CONFIG, and the override. The common object may hold numbers or texts.
    // If it can't be parsed, as with the brace left open, the service's own 50 counts, and a value
    // that is no number falls back to 30.
    struct {
        const char* name;
        std::map<std::string, std::string> last, now;
        bool isReady;
        const char* given;
        int health;
    } const cases[] = {
        {"nothing is set", {}, {}, true, "", 30},
        {"the last run's, until the service answers", {{"MAXHEL", "40"}}, {{"MAXHEL", "50"}}, false, "", 40},
        {"the service's", {{"MAXHEL", "40"}}, {{"MAXHEL", "50"}}, true, "", 50},
        {"the common object's", {}, {{"MAXHEL", "50"}, {"MULTI_CONFIG", R"({"MAXHEL": 55, "HINSAM": "2"})"}}, true, "", 55},
        {"the common object of the last run", {{"MULTI_CONFIG", R"({"MAXHEL": "55"})"}}, {}, false, "", 55},
        {"a common object without it", {}, {{"MAXHEL", "50"}, {"MULTI_CONFIG", R"({"HINSAM": 2})"}}, true, "", 50},
        {"a broken one", {}, {{"MAXHEL", "50"}, {"MULTI_CONFIG", R"({"MAXHEL": 55)"}}, true, "", 50},
        {"given for this run", {{"MAXHEL", "40"}}, {{"MULTI_CONFIG", R"({"MAXHEL": 55})"}}, true, "60", 60},
        {"no number", {}, {{"MAXHEL", "many"}}, true, "", 30},
    };

    for (auto& c : cases) {
        SCOPED_TRACE(c.name);
        // Otherwise values stored by the case before would pass for those of the last run.
        Settings::DeleteAll();
        StartRun(c.last);
        StartRun(c.now, c.isReady);
        if (*c.given) {
            RemoteConfig::Override("MAXHEL", c.given);
            // Brings the override in right here, without a step of the engine.
            RemoteConfig::LoadNewConfig();
        }
        EXPECT_EQ(GameConfig::MAX_HEALTH, c.health);
    }
    EXPECT_EQ(errors, "");
}

TEST_F(RemoteConfigTest, ValuesThatTheServiceNoLongerSendsAreForgottenUnlessItSaysOtherwise) {
    using Values = std::map<std::string, std::string>;
    for (bool isKept : {false, true}) {
        // LLRCFM sent as "1" makes stored values outlast a run in which the service no longer
        // sends them: MAX_HEALTH stays 40. Without it the second run clears them and 30 is back.
        Values rest = isKept ? Values{{"LLRCFM", "1"}} : Values{}, all = rest;
        all.insert({{"MAXHEL", "40"}, {"CREDITURL", "https://example.org/"}, {"COUNTRYNCA", ""}});
        StartRun(all);
        EXPECT_EQ(GameConfig::COUNTRY_NEED_CONTACT_ADMIN, ""); // a text can be taken away
        StartRun(rest);
        // The service is silent in this third run, so what shows is what the second one left in
        // the settings.
        StartRun({}, false);
        EXPECT_EQ(GameConfig::MAX_HEALTH, isKept ? 40 : 30);
        EXPECT_EQ(GameConfig::CREDIT_URL, isKept ? "https://example.org/" : "");
        EXPECT_EQ(GameConfig::COUNTRY_NEED_CONTACT_ADMIN, isKept ? "" : "CN");
    }
}

TEST_F(RemoteConfigTest, ReadsValuesOfEveryKind) {
    // Unreadable values leave the default. An int takes blanks and a plus sign, but "2.5" isn't
    // rounded and 99999999999, beyond 32 bits, isn't clamped. In a float the comma separates
    // thousands, and "nan" is refused. "#f80" doubles its digits to ff8800, and the last two of
    // eight digits are the opacity, here 0x80 or 128 of 255.
    StartRun({{"MAXHEL", " +35 "},
              {"HINSAM", "2.5"},
              {"HDCSAM", "99999999999"},
              {"DBSPEED", "-1,250.5"},
              {"DBSIZE", "2e-1"},
              {"LINEPOSY", "nan"},
              {"maColor", "red"},
              {"disColor", "#f80"},
              {"buColor", "#ff6f6180"},
              {"daColor", "coral"},
              {"brColor", "#ff"},
              {"LCOINBRBA", "1, 2.5,3"}});
    EXPECT_EQ(GameConfig::MAX_HEALTH, 35);
    EXPECT_EQ(GameConfig::HEALTH_INCREASE_AMOUNT, 1);
    EXPECT_EQ(GameConfig::HEALTH_DESCREASE_AMOUNT, 1);
    EXPECT_FLOAT_EQ(GameConfig::DEFAULT_BOX_SPEED, -1250.5f);
    EXPECT_FLOAT_EQ(GameConfig::DEFAULT_BOX_SIZE, 0.2f);
    EXPECT_FLOAT_EQ(GameConfig::LINE_POS_Y, -2.9f);
    EXPECT_EQ(GameConfig::mainColor, Colour::Hex(0xff0000));
    EXPECT_EQ(GameConfig::disableColor, Colour::Hex(0xff8800));
    EXPECT_EQ(GameConfig::buttonColor, Colour::Hex(0xff6f61).Faded(128 / 255.f));
    EXPECT_EQ(GameConfig::darkerColor, Colour::Hex(0xff6f61));
    // Hex digits reach 1 at most, so a channel above 1 shows that "#ff" was refused.
    EXPECT_FLOAT_EQ(GameConfig::brighterColor.r, 1.1764706f);
    EXPECT_EQ(GameConfig::LIST_COIN_BOOST_RATE_BY_ADS, (std::vector<float>{1, 2.5f, 3}));

    // One empty entry refuses the whole list. The 13 entries are the default's, not the three of
    // the run before.
    StartRun({{"LCOINBRBA", "1,,3"}});
    EXPECT_EQ(GameConfig::LIST_COIN_BOOST_RATE_BY_ADS.size(), 13u);
}

TEST_F(RemoteConfigTest, LatencyMayDependOnTheDevice) {
    // An opened JSON object with this device's model as its key; the cases add the value and close
    // it.
    std::string own = Join("{\"", Device::Model(), "\": ");

    struct {
        std::string table;
        // An entry for this device replaces the plain 70, be it a number or a text. An entry that
        // is no number gives 0, not 70. A table for another device, one that is no object, or an
        // empty one leaves 70.
        float latency;
    } const cases[] = {{own + "120}", 120},
                       {own + "\"120.5\"}", 120.5f},
                       {own + "\"long\"}", 0},
                       {R"({"another device": 120})", 70},
                       {"120", 70},
                       {"", 70}};

    for (auto& c : cases) {
        StartRun({{"DLATENCYT", "70"}, {"DLATENCYBT", "70"}, {"ADJLATIMED", c.table}, {"ADJLABTIMED", c.table}});
        EXPECT_EQ(GameConfig::DEFAULT_LATENCY_TIME, c.latency) << c.table;
        EXPECT_EQ(GameConfig::DEFAULT_LATENCY_BLUETOOTH_TIME, c.latency) << c.table;
    }
}

TEST_F(RemoteConfigTest, ValuesForOneRunAreGoneInTheNext) {
    StartRun({{"MAXHEL", "40"}});
    // Override takes the name of a field as well as the service's key for it, as CREDITURL below.
    RemoteConfig::Override("MAX_HEALTH", "60");
    RemoteConfig::Override("CREDITURL", "https://example.org/");
    RemoteConfig::Override("SCORE_STAR_1", "7"); // has no key
    RemoteConfig::Override("AUTO_PLAY", "1");
    RemoteConfig::Override("ONOTEUP", "0"); // switches a feature, and is no value of GameConfig
    Step();
    EXPECT_EQ(GameConfig::MAX_HEALTH, 60);
    EXPECT_EQ(GameConfig::CREDIT_URL, "https://example.org/");
    EXPECT_EQ(GameConfig::SCORE_STAR_1, 7);
    EXPECT_TRUE(GameConfig::AUTO_PLAY);
    EXPECT_EQ(RemoteConfig::GetRemoteInt("ONOTEUP", 1), 0);

    // With the service silent, stored values count: 40 is what the service sent, so the override
    // of 60 was never saved.
    StartRun({}, false);
    EXPECT_EQ(GameConfig::MAX_HEALTH, 40);
    EXPECT_EQ(GameConfig::CREDIT_URL, "");
    EXPECT_EQ(RemoteConfig::GetRemoteInt("ONOTEUP", 1), 1);
    EXPECT_EQ(errors, "");

    // An unknown name or an unreadable value is reported and changes nothing.
    RemoteConfig::Override("MAX_HELTH", "60");
    RemoteConfig::Override("MAX_HEALTH", "a lot");
    EXPECT_EQ(errors, "the configuration has no value \"MAX_HELTH\"\nthe configuration's MAX_HEALTH can't be \"a lot\"\n");
    EXPECT_EQ(GameConfig::MAX_HEALTH, 40);
}

TEST_F(RemoteConfigTest, LoadsOnceMoreWhenTheServiceAnswers) {
    StartRun({{"MAXHEL", "40"}}, false);
    int loads = 0;
    RemoteConfig* config = RemoteConfig::ins.Get();
    // StartRun has already loaded once without the service, before this listener was there, so the
    // count holds just what comes later: a single load, though three steps follow the answer.
    config->onRemoteConfigLoad.Add(config, [&] { loads++; });
    (new SceneObject("Another", Scenes::Root()))->Add<RemoteConfig>();
    Step(3);
    EXPECT_FALSE(config->isLoad);
    // The second RemoteConfig is gone together with its object, and ins still points to the first.
    EXPECT_FALSE(Scenes::FindObject("Another"));
    EXPECT_EQ(RemoteConfig::ins, config);
    service->isReady = true;
    Step(3);
    EXPECT_TRUE(config->isLoad);
    EXPECT_EQ(loads, 1);
    EXPECT_EQ(GameConfig::MAX_HEALTH, 40);
}

TEST_F(RemoteConfigTest, TheServiceStandInReadsWhatIsWellInItsFiles) {
    SimulatedRemoteValues values;
    Write("first.json", R"({"MAXHEL": "40", "HINSAM": "2", "HDCSAM": 3})");
    Write("second.json", R"({"MAXHEL": "50"})");
    Write("third.json", "{");
    // A later file wins, so MAXHEL ends as "50". The number for HDCSAM costs that entry alone, a
    // file that can't be parsed adds nothing, and one that doesn't exist isn't even reported.
    for (const char* file : {"first.json", "second.json", "third.json", "none.json"}) values.Read(folder / file);
    EXPECT_EQ(values.values, (std::map<std::string, std::string>{{"MAXHEL", "50"}, {"HINSAM", "2"}}));
    EXPECT_NE(errors.find("first.json, HDCSAM: expected a text, found 3"), std::string::npos) << errors;
    EXPECT_NE(errors.find("third.json: parse error"), std::string::npos) << errors;
    EXPECT_EQ(errors.find("none.json"), std::string::npos) << errors;
}
