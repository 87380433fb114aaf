/*
 * Chooses between built-in and remote backend by whether an address is set, and gives player data
 * separate keys for each backend.
 */
#include "core/config/BackendSettings.h"
#include "core/config/BackendLosses.h"
#include "core/config/Secrets.h"
#include "engine/Log.h"
#include "engine/data/Hash.h"
#include "engine/data/Settings.h"

bool BackendSettings::IsBuiltIn() { return Secrets::Get("BACKEND_URL").empty(); }

std::string BackendSettings::Address() {
    // Slashes are cut off so that they don't change the hash in the keys.
    std::string address = Secrets::Get("BACKEND_URL");
    while (address.ends_with('/')) address.pop_back();
    return IsBuiltIn() ? "builtin:" : address;
}

std::string BackendSettings::KeyForBackend(const std::string& key) {
    int losses = BACKEND_LOSSES();
    // After two losses "key" becomes "key#2", so nothing counts as sent.
    if (IsBuiltIn()) return losses ? Join(key, "#", losses) : key;
    std::string token = Secrets::Get("BACKEND_TOKEN");
    // A token outranks the address: keys survive a move to another address.
    return Join(key, "#", HashOf(token.empty() ? Address() : token));
}

void BackendSettings::RenameLegacyKeys() {
    if (IsBuiltIn()) return;
    std::string ending = Join("@", HashOf(Address()));
    for (auto& key : Settings::Keys())
        if (key.ends_with(ending)) Settings::Rename(key, KeyForBackend(key.substr(0, key.size() - ending.size())));
}
