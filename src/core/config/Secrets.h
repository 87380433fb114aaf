#pragma once
#include <string>

// Keys and tokens of the game's services. Whoever runs the game sets them: as ZUVO_NAME in the environment, or else in a line
// NAME=value of a file beside the settings. None is built in, and without them the services stay off. They are never written, and
// no log line may hold one.
namespace Secrets {
void Open(const std::string& file);       // also fills GameConfig's lists of keys and secrets
std::string Get(const std::string& name); // empty if nobody has set it
} // namespace Secrets
