/*
 * Adds up the time of the frames and, when checkNetworkTime has passed, starts a Ping, which asks
 * for the page and updates isConnected. Ping switches the checks off when the network counts as
 * missing, and SetActive or a new activation with activeOnEnable switches them on again.
 */
#include "online/NetworkConnectionStatus.h"
#include "core/config/BackendSettings.h"
#include "engine/Log.h"
#include "engine/Time.h"
#include "engine/net/HttpRequest.h"

COMPONENT(NetworkConnectionStatus, Component);

void NetworkConnectionStatus::Describe(Fields& fields) {
    fields(FIELD(checkNetworkURL))(FIELD(checkNetworkTime))(FIELD(checkNetworkCount))(FIELD(activeOnEnable));
    fields.Command("SetActive", &NetworkConnectionStatus::SetActive);
}

void NetworkConnectionStatus::OnEnabled() {
    if (activeOnEnable) isChecking = true;
}

void NetworkConnectionStatus::Update() {
    if (!isChecking) return;
    currentTime += Time::dt;
    if (currentTime <= checkNetworkTime) return;
    currentTime = 0;
    StartRoutine(Ping());
}

Routine NetworkConnectionStatus::Ping() {
    // One success clears the count. With a checkNetworkCount of 3, two failures leave isConnected
    // true and the third makes it false.
    numberError = co_await checkNetwork() ? 0 : numberError + 1;
    bool wasConnected = isConnected;
    isConnected = numberError < checkNetworkCount;
    if (isConnected) co_return;
    // Logged just on the change from connected to missing.
    if (wasConnected) LogError("CHECKED NETWORK ERROR :: PING URL ", Page());
    isChecking = false;
}

std::string NetworkConnectionStatus::Page() const {
    return checkNetworkURL.empty() ? BackendSettings::Address() + "/" : checkNetworkURL;
}

RoutineOf<bool> NetworkConnectionStatus::checkNetwork() {
    HttpRequest request = HttpRequest::Get(Page());
    co_yield request;
    co_return bool(request);
}
