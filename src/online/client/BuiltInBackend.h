#pragma once
#include <string>

// Answers what the game asks its backend, as long as nobody has given the address of another one. What was posted or moved there
// stays within reach afterwards.
void OpenBuiltInBackend(const std::string& folder); // which is made with the first request
