#pragma once
#include <string>

// Opens a page of the web or app store outside the game. Other addresses, which may come from downloads, are refused.
void OpenAddress(const std::string& address);

constexpr double NO_PAGE = -1'000;
inline double pageOpenedAt = NO_PAGE; // real time of the run at which a page or an ad last opened one
