#pragma once
#include "engine/Component.h"
#include "engine/PerRun.h"
#include "engine/platform/RemoteValues.h"
#include <map>

// Changes the game's configuration without a new release: what the remote service sends goes over the built-in values of
// GameConfig, and is kept for the start of the next run, until the service has answered there. Of several values for one key the
// first of these counts: the one given for this run, the one in the JSON object under "MULTI_CONFIG", the service's, the last
// run's, the caller's own.
class RemoteConfig : public Component {
public:
    inline static Ref<RemoteConfig> ins;
    inline static std::shared_ptr<const RemoteValues> service = PerRun(service);
    inline static std::map<std::string, std::string> overrides = PerRun(overrides); // for this run alone, by key; never stored

    bool isLoad = false;        // what the service sent in this run holds
    Event<> onRemoteConfigLoad; // after each load

    // For keys of the table and for any others. A text that is no such value gives the caller's own.
    static std::string GetRemoteString(const std::string& key, const std::string& otherwise = {});
    static int GetRemoteInt(const std::string& key, int otherwise);
    static float GetRemoteFloat(const std::string& key, float otherwise);
    static bool IsRemoteConfigsReady() { return service && service->RemoteValuesReady(); }

    static void LoadNewConfig();
    // By the key of a value or by its name. One that isn't there, or can't be this text, is told.
    static void Override(const std::string& name, const std::string& text);
    // Sets it likewise, but until the next load only: gives the key under which the caller may keep the text. `giver` begins what
    // is told.
    static std::optional<std::string> Take(const std::string& name, const std::string& text, const std::string& giver = "");

    void Wake() override;
    void Update() override;
};
