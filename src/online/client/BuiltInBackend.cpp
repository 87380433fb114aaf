/*
 * Answers the game's requests inside its own process, by installing a handler in HttpRequest that
 * passes them to a Backend working on a local folder. OpenBuiltInBackend sets this up, while the
 * Backend itself is made when the first request arrives. ForgetBuiltInPlayers uses the folder
 * remembered from that call, so opening has to come first.
 */
#include "online/client/BuiltInBackend.h"
#include "backend/Backend.h"
#include "core/config/BackendLosses.h"
#include "engine/Log.h"
#include "engine/data/Files.h"
#include "engine/net/HttpRequest.h"

static std::string backendFolder;

static std::string HeaderOf(const BuiltInRequest& request, const char* name) {
    auto found = request.headers.find(name);
    return found == request.headers.end() ? "" : found->second;
}

void OpenBuiltInBackend(const std::string& folder, const std::string& posters) {
    backendFolder = folder;
    // Counts each time that damaged data was set aside, before a Backend opens the folder.
    if (Backend::SetDamagedAside(folder)) BACKEND_LOSSES.Set(BACKEND_LOSSES() + 1);
    // The handler captures this pointer by value, so its copies share one Backend, and the one
    // made later is seen by all of them.
    auto backend = std::make_shared<std::unique_ptr<Backend>>();
    HttpRequest::builtIn = [=](const BuiltInRequest& request) {
        try {
            // If the constructor throws, the pointer stays empty and the next request tries again.
            if (!*backend) {
                *backend = std::make_unique<Backend>(folder);
                // Failing to write the posters is logged, and the request is still answered.
                if (Result written = Files::WriteWhole(folder + "/banners.json", posters); !written) LogError(written.error);
            }
            Answer answer = (*backend)->Ask({.method = request.method,
                                             .path = request.path,
                                             .query = request.query,
                                             .type = HeaderOf(request, "Content-Type"),
                                             .body = request.body});
            return BuiltInAnswer{answer.status, std::move(answer.body)};
        } catch (const std::exception& error) {
            LogError("the built-in backend: ", error.what());
            // An exception becomes a server error, so callers handle it like any failed answer.
            return BuiltInAnswer{500};
        }
    };
}

void ForgetBuiltInPlayers() {
    try {
        Backend::ForgetPlayers(backendFolder);
    } catch (const std::exception& error) {
        LogError("the built-in backend: ", error.what());
    }
}
