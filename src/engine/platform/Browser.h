#pragma once
#include <string>

// Shows a page of the web or of the store outside the game. Addresses come from downloaded data: whatever is neither, opens
// nothing.
void OpenAddress(const std::string& address);

constexpr double NO_PAGE = -1'000;
inline double pageOpenedAt = NO_PAGE; // the last one, or that of an ad; in real seconds of the run
