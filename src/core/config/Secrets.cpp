#include "core/config/Secrets.h"
#include "core/config/GameConfig.h"
#include "engine/Log.h"
#include <cstdlib>
#include <fstream>
#include <map>
#include <sstream>

static std::map<std::string, std::string> secrets;

static std::vector<std::string> GetList(const std::string& name) { // separated by commas
    std::vector<std::string> list;
    std::istringstream all(Secrets::Get(name));
    for (std::string one; std::getline(all, one, ',');) list.push_back(one);
    return list;
}

void Secrets::Open(const std::string& file) {
    secrets.clear();
    std::ifstream lines(file);
    int number = 1;
    for (std::string line; std::getline(lines, line); number++) {
        std::size_t sign = line.find('=');
        if (sign != line.npos && sign > 0)
            secrets[line.substr(0, sign)] = line.substr(sign + 1);
        else if (!line.empty() && line[0] != '#')
            LogError(file, ", line ", number, ": expected NAME=value"); // not what stands there
    }
    GameConfig::LIST_KEYS = GetList("LIST_KEYS");
    GameConfig::LIST_SECRETS = GetList("LIST_SECRETS");
}

std::string Secrets::Get(const std::string& name) {
    if (const char* given = std::getenv(("ZUVO_" + name).c_str())) return given;
    auto found = secrets.find(name);
    return found == secrets.end() ? "" : found->second;
}
