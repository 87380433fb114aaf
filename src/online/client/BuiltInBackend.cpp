#include "online/client/BuiltInBackend.h"
#include "backend/Backend.h"
#include "engine/Log.h"
#include "engine/net/HttpRequest.h"

static std::string HeaderOf(const BuiltInRequest& request, const char* name) {
    auto found = request.headers.find(name);
    return found == request.headers.end() ? "" : found->second;
}

void OpenBuiltInBackend(const std::string& folder) {
    HttpRequest::builtIn = [folder, backend = std::shared_ptr<Backend>()](const BuiltInRequest& request) mutable {
        try {
            if (!backend) backend = std::make_shared<Backend>(folder);
            Answer answer = backend->Ask({request.method, request.path, request.query, "", HeaderOf(request, "Content-Type"), request.body});
            return BuiltInAnswer{answer.status, std::move(answer.body)};
        } catch (const std::exception& error) {
            LogError("the built-in backend: ", error.what());
            return BuiltInAnswer{500};
        }
    };
}
