// Stands in until there are instruments.
#include "bake/Score.h"
bool BakeScore(const std::string& scoreFile, const std::string&, std::string& error) {
    error = scoreFile + ": nothing can play scores yet";
    return false;
}
