#include "core/config/BackendSettings.h"
#include "online/NetworkConnectionStatus.h"

// Says on a screen that the backend can't be reached, as long as that is so.
class ConnectionNote : public NetworkConnectionStatus {
public:
    Ref<SceneObject> label;

    void Describe(Fields& fields) override {
        NetworkConnectionStatus::Describe(fields);
        fields(FIELD(label));
    }
    void OnEnabled() override { currentTime = checkNetworkTime; } // it asks at once
    void Update() override {
        SetActive(!BackendSettings::IsBuiltIn()); // that one is always there
        SetShown(label, !isConnected);
        NetworkConnectionStatus::Update();
    }
};
COMPONENT(ConnectionNote, NetworkConnectionStatus);
