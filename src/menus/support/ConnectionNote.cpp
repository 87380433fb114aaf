#include "core/config/BackendSettings.h"
#include "online/NetworkConnectionStatus.h"

// Shows a note as long as the backend can't be reached.
class ConnectionNote : public NetworkConnectionStatus {
public:
    Ref<SceneObject> label;

    void Describe(Fields& fields) override {
        NetworkConnectionStatus::Describe(fields);
        fields(FIELD(label));
    }

    void OnEnabled() override { currentTime = checkNetworkTime; } // checks the connection at once

    void Update() override {
        SetActive(!BackendSettings::IsBuiltIn()); // the built-in backend can always be reached
        SetShown(label, !isConnected);
        NetworkConnectionStatus::Update();
    }
};

COMPONENT(ConnectionNote, NetworkConnectionStatus);
