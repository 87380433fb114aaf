#pragma once
#include <string>

// Opens a page of the web or app store outside the game. Other addresses, which may come from downloads, are refused.
void OpenAddress(const std::string& address);

constexpr double NO_PAGE = -1'000;    // seconds; longer ago than anybody asks for
inline double pageOpenedAt = NO_PAGE; // value of Time::real when the game or a clicked ad last opened a page
