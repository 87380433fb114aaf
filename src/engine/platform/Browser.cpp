/*
 * Hands web and app store addresses to the system; an empty address is ignored silently, other
 * kinds are logged as errors.
 */
#include "engine/platform/Browser.h"
#include "engine/Log.h"
#include "engine/Time.h"
#include <SDL2/SDL.h>

void OpenAddress(const std::string& address) {
    if (address.empty()) return;
    bool isPage = address.starts_with("https://") || address.starts_with("http://") || address.starts_with("market://");
    if (!isPage) return LogError("not the address of a page: ", address);
    // Set before the attempt, so a failed one counts too.
    pageOpenedAt = Time::real;
    if (SDL_OpenURL(address.c_str()) != 0) // doesn't use a shell
        LogError(address, " can't be opened: ", SDL_GetError());
}
