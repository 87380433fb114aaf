/*
 * Answers questions about the device from system files, SDL and environment variables, mostly with
 * a fallback where these tell nothing. The id comes from the settings instead.
 */
#include "engine/platform/Device.h"
#include "engine/data/Guid.h"
#include "engine/data/Settings.h"
#include <SDL2/SDL_clipboard.h>
#include <SDL2/SDL_locale.h>
#include <SDL2/SDL_stdinc.h>
#include <cstdlib>
#include <fstream>

const std::string& Device::Model() {
    // Runs at the first call only; a missing file leaves the name empty, which becomes "unknown".
    static const std::string model = [] {
        std::string name;
        std::getline(std::ifstream("/sys/devices/virtual/dmi/id/product_name"), name);
        return name.empty() ? "unknown" : name;
    }();
    return model;
}

std::string Device::Id() {
    if (!Settings::Has(ID_KEY)) Settings::SetText(ID_KEY, MakeGuid());
    return Settings::GetText(ID_KEY);
}

std::string Device::Language() {
    SDL_Locale* preferred = SDL_GetPreferredLocales();
    std::string language = preferred && preferred->language ? preferred->language : "";
    // The language was copied above, because this frees the text it points to. Null is fine here.
    SDL_free(preferred);
    return language;
}

// The desktop stores the folder in a line like XDG_PICTURES_DIR="$HOME/Pictures".
std::string Device::PicturesFolder() {
    auto valueOf = [](const char* variable) { return std::string(std::getenv(variable) ? std::getenv(variable) : ""); };
    const std::string home = valueOf("HOME"), config = valueOf("XDG_CONFIG_HOME");
    const std::string key = "XDG_PICTURES_DIR=\"", homeMark = "$HOME";
    std::ifstream folders((config.empty() ? home + "/.config" : config) + "/user-dirs.dirs");
    for (std::string line; std::getline(folders, line);) {
        if (!line.starts_with(key)) continue;
        // For the line above, the key has 18 characters and the last quote is at 32, so the 14
        // characters of $HOME/Pictures remain. Without a closing quote, rfind finds the key's own
        // at 17, and the length wraps round to mean the rest of the line.
        std::string folder = line.substr(key.size(), line.rfind('"') - key.size());
        return folder.starts_with(homeMark) ? home + folder.substr(homeMark.size()) : folder;
    }
    return home + "/Pictures";
}

std::string Device::Clipboard() {
    char* copied = SDL_GetClipboardText();
    std::string text = copied ? copied : "";
    SDL_free(copied);
    return text;
}

void Device::SetClipboard(const std::string& text) { SDL_SetClipboardText(text.c_str()); }
