/*
 * Fetches a small JSON answer and returns the country code in it. Each failure on the way, from a
 * missing address to an unreadable answer, ends in an empty text.
 */
#include "online/GeoCountry.h"
#include "core/config/Secrets.h"
#include "engine/Log.h"
#include "online/client/BackendService.h"

RoutineOf<std::string> GeoCountry::GetCurrentGeoCountry() {
    struct {
        std::string status, countryCode;

        void Describe(Fields& fields) { fields(FIELD(status))(FIELD(countryCode)); }
    } answer;

    std::string service = Secrets::Get("COUNTRY_URL");
    if (service.empty() || !BackendService::IsSwitchedOn()) co_return "";
    HttpRequest request = HttpRequest::Get(service + "/json");
    co_yield request;
    if (!request) {
        LogError(request.Error());
        co_return "";
    }
    Result read = FromJson(request.Body(), answer);
    if (!read) LogError("the country: ", read.error);
    // A readable answer can still report a failure in `status`.
    co_return read&& answer.status == "success" ? answer.countryCode : "";
}
