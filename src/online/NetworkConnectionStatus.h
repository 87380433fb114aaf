#pragma once
#include "engine/Component.h"

// Whether there is a network, by asking for a page again and again. After some failures in a row there is none, and it asks no
// more until it is switched on anew.
class NetworkConnectionStatus : public Component {
public:
    inline static Ref<NetworkConnectionStatus> ins; // the last one that has started

    std::string checkNetworkURL; // empty: of the game's backend
    float checkNetworkTime = 5;  // seconds from one question to the next
    int checkNetworkCount = 3;   // failures
    bool activeOnEnable = false; // it begins by itself
    bool isConnected = true, isChecking = false;

    void Describe(Fields& fields) override;
    void Start() override { ins = this; }
    void OnEnabled() override;
    void Update() override;
    void SetActive(bool isOn) { isChecking = isOn; }
    RoutineOf<bool> checkNetwork(); // once, beside all of that

protected:
    float currentTime = 0; // since the last question

private:
    std::string Page() const;
    Routine Ping();

    int numberError = 0; // in a row
};
