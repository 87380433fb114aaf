/*
 * Turns a path, a query or a body into an HTTP request to the backend, with the token of the
 * service in a header, and judges the answer. The templates in the header start requests through
 * Ask or Send, wait for them, and let Read pass the result to CheckAnswer.
 */
#include "online/client/BackendService.h"
#include "core/GameLog.h"
#include "core/config/BackendSettings.h"
#include "core/config/GameConfig.h"
#include "core/config/Secrets.h"
#include "engine/Log.h"
#include "engine/platform/Device.h"
#include "online/client/ApplicationClient.h"

COMPONENT(ApplicationClient, Component);

static constexpr double PATIENCE = 15; // seconds without a byte after which a request fails

ExtendedRequest::ExtendedRequest() : deviceId(Device::Id()), gamePackageId(GameConfig::APPLICATION_ID) {}

bool BackendService::IsSwitchedOn() {
    // The setting can switch everything off. Otherwise a built-in address also needs the handler
    // that OpenBuiltInBackend installs; another address doesn't.
    return GameConfig::IS_CALL_API_REQUEST > 0 && (!BackendSettings::IsBuiltIn() || HttpRequest::builtIn);
}

HttpRequest BackendService::Ask(const std::string& path, const Query& query) const {
    std::string address = Join(BackendSettings::Address(), function, path);
    GameLog::Log("GET ", address); // the query isn't logged, since it may have the code of a backup
    // The first pair follows "?" and later ones "&", as in "?top=10&before=3". Values are escaped,
    // names are not, so names must be plain.
    char sign = '?';
    for (auto& [name, value] : query) {
        address += Join(sign, name, "=", HttpRequest::Escaped(value));
        sign = '&';
    }
    return HttpRequest::Get(address, {.headers = {{"cloudToken", Secrets::Get(token)}}, .idleLimit = PATIENCE});
}

HttpRequest BackendService::Send(const std::string& path, std::string body, const std::string& type) const {
    std::string address = Join(BackendSettings::Address(), function, path);
    LogInfo("POST ", address);
    return HttpRequest::Post(address, std::move(body),
                             {.headers = {{"cloudToken", Secrets::Get(token)}, {"Content-Type", type}}, .idleLimit = PATIENCE});
}

bool BackendService::CheckAnswer(const HttpRequest& request, const Result& read) {
    struct Refusal {
        // Starts as true, so it takes a false in the body to make a refusal.
        bool success = true;

        void Describe(Fields& fields) { fields(FIELD(success)); }
    } refusal;

    // The body is read a second time, because the caller's record may have no `success` field.
    if (request && read && FromJson(request.Body(), refusal) && refusal.success) return true;
    // Checked from the cause outwards: after a failed request, the reading error would merely be a
    // consequence.
    if (!request)
        LogError(request.Error());
    else if (!read)
        LogError("the backend's answer: ", read.error);
    else
        LogError("the backend has refused a request");
    return false;
}
