#pragma once
#include <string>

// Keys, tokens and addresses of the game's services. Whoever runs the game sets a secret as ZUVO_NAME in the environment, or else
// in a line NAME=value of a file beside the settings. No secret is built in, and without its secrets a service stays off. The
// game never writes secrets anywhere, and no log line may contain one.
namespace Secrets {
void Open(const std::string& file);       // also sets GameConfig::LIST_KEYS and LIST_SECRETS
std::string Get(const std::string& name); // empty if nobody has set it
} // namespace Secrets
