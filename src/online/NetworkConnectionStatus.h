#pragma once
#include "engine/Component.h"

// Checks the network by asking for a page again and again. After some failures in a row the network counts as missing, and the
// checks stop until they are switched on again.
class NetworkConnectionStatus : public Component {
public:
    inline static Ref<NetworkConnectionStatus> ins; // the one that was started last

    std::string checkNetworkURL; // empty: a page of the game's backend
    float checkNetworkTime = 5;  // seconds from one check to the next
    int checkNetworkCount = 3;   // failures in a row that mean no network
    bool activeOnEnable = false; // the checks begin when the object is activated
    bool isConnected = true;     // what the last checks have found
    bool isChecking = false;     // the checks are switched on

    void Describe(Fields& fields) override;
    void Start() override { ins = this; }
    void OnEnabled() override;
    void Update() override;
    void SetActive(bool isOn) { isChecking = isOn; }
    RoutineOf<bool> checkNetwork(); // checks once, without changing isConnected

protected:
    float currentTime = 0; // seconds since the last check

private:
    std::string Page() const;
    Routine Ping();

    int numberError = 0; // failures in a row
};
