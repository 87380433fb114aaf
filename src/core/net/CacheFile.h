#pragma once
#include <string>

// The path in the data folder that keeps what is downloaded from this web address. Empty if the text isn't the address of a file.
std::string GetLocalCachePathForUrl(std::string_view address, const std::string& folder);
