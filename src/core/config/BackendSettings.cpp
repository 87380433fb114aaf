#include "core/config/BackendSettings.h"
#include "core/config/Secrets.h"
#include "engine/Log.h"
#include "engine/data/Hash.h"

bool BackendSettings::IsBuiltIn() { return Secrets::Get("BACKEND_URL").empty(); }

std::string BackendSettings::Address() {
    std::string address = Secrets::Get("BACKEND_URL");
    while (address.ends_with('/')) address.pop_back();
    return IsBuiltIn() ? "builtin:" : address;
}

std::string BackendSettings::KeyHere(const std::string& key) { return IsBuiltIn() ? key : Join(key, "@", HashOf(Address())); }
