#pragma once
#include <map>
#include <optional>
#include <string>

// Texts by key that the makers of the game can change without a release. On a phone a service sends them, some time after the
// start or never.
class RemoteValues {
public:
    virtual ~RemoteValues() = default;
    virtual bool RemoteValuesReady() const = 0;
    virtual std::optional<std::string> RemoteValueAsText(const std::string& key) const = 0; // none: there is no such value
};

// Stands in for the service, with values from JSON files.
class SimulatedRemoteValues : public RemoteValues {
public:
    bool isReady = true;
    std::map<std::string, std::string> values;

    void Read(const std::string& file); // adds the values of a file and replaces older ones; a missing file is no error

    bool RemoteValuesReady() const override { return isReady; }
    std::optional<std::string> RemoteValueAsText(const std::string& key) const override;
};
