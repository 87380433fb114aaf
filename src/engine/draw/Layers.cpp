/*
 * Keeps layer names in one list, where a name's position is its id. Names are only ever added, so
 * ids stay valid.
 */
#include "engine/draw/Layers.h"
#include <algorithm>
#include <vector>

static std::vector<std::string>& Names() {
    static std::vector<std::string> names{"Default"};
    return names;
}

std::uint8_t Layers::Id(std::string_view name) {
    auto& names = Names();
    auto found = std::find(names.begin(), names.end(), name);
    // Ids must stay below 64 to fit a camera's bit mask.
    if (found == names.end() && names.size() == 64) return 0;
    if (found == names.end()) found = names.insert(names.end(), std::string(name));
    return std::uint8_t(found - names.begin());
}

const std::string& Layers::Name(std::uint8_t id) { return Names()[id]; }
