#pragma once
#include "engine/Component.h"
#include "engine/PerRun.h"
#include "engine/platform/RemoteValues.h"
#include <map>

// Changes the game's configuration without a new release. Values from the remote service replace the built-in ones of GameConfig,
// and are stored: the next run starts with them, until the service has answered again. A key can have several values; the first
// of these counts: the one given for this run, the one in the JSON object under "MULTI_CONFIG", the service's, the last run's,
// the caller's default.
class RemoteConfig : public Component {
public:
    inline static Ref<RemoteConfig> ins;
    inline static std::shared_ptr<const RemoteValues> service = PerRun(service);
    inline static std::map<std::string, std::string> overrides = PerRun(overrides); // for this run only, by key; never stored

    bool isLoad = false; // the service's values of this run are loaded
    Event<> onRemoteConfigLoad;

    // Read any key, whether GameConfig has it or not. The caller's default counts if the value is missing or can't be read.
    static std::string GetRemoteString(const std::string& key, const std::string& otherwise = {});
    static int GetRemoteInt(const std::string& key, int otherwise);
    static float GetRemoteFloat(const std::string& key, float otherwise);
    static bool IsRemoteConfigsReady() { return service && service->RemoteValuesReady(); }

    static void LoadNewConfig();
    // Sets a value for this run, by its key or its name. Logs an error if there is no such value, or if it can't be this text.
    static void Override(const std::string& name, const std::string& text);
    // Sets a value until the next load, by its key or its name. Returns the key under which the caller may store the text. Logs
    // an error, which begins with `giver`, and returns none if there is no such value, or if it can't be this text.
    static std::optional<std::string> Take(const std::string& name, const std::string& text, const std::string& giver = "");

    void Wake() override;
    void Update() override;
};
