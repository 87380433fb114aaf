#pragma once
#include "engine/Component.h"
#include "engine/PerRun.h"
#include "engine/platform/RemoteValues.h"
#include <map>

// Changes the game's configuration without a new release. Values from the remote service replace the built-in ones of GameConfig,
// and are stored, so that the next run starts with them until the service has answered again. Where a key has several values, the
// first of these counts:
//
//   1. the value in `overrides`
//   2. the one in the JSON object that is the value of the key "MULTI_CONFIG"
//   3. the service's value
//   4. the value stored by the last run
//   5. the caller's default
class RemoteConfig : public Component {
public:
    inline static Ref<RemoteConfig> ins;
    inline static std::shared_ptr<const RemoteValues> service = PerRun(service);
    inline static std::map<std::string, std::string> overrides = PerRun(overrides); // values for this run only, by key

    bool isLoad = false; // the service's values of this run are loaded
    Event<> onRemoteConfigLoad;

    // ---- values of any key, whether GameConfig has the key or not
    static std::string GetRemoteString(const std::string& key, const std::string& otherwise = {});
    static int GetRemoteInt(const std::string& key, int otherwise);
    static float GetRemoteFloat(const std::string& key, float otherwise);

    static bool IsRemoteConfigsReady() { return service && service->RemoteValuesReady(); }
    static void LoadNewConfig(); // reads all values of GameConfig anew

    // ---- values from options and files, by their key or their name in GameConfig
    // Sets a value for this run. Logs an error if there is no such value, or if the text doesn't fit.
    static void Override(const std::string& name, const std::string& text);
    // Sets a value until the next LoadNewConfig, and returns the value's key; empty: it has none. If there is no such value, or
    // if the text doesn't fit, logs an error that begins with `source`, and returns none.
    static std::optional<std::string> SetUntilLoad(const std::string& name, const std::string& text,
                                                   const std::string& source = "");

    void Wake() override;
    void Update() override;
};
