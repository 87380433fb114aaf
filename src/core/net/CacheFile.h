#pragma once
#include <string>

// The path in the data folder under which a file from this web address is kept. Empty if the text isn't the address of a file.
std::string GetLocalCachePathForUrl(std::string_view address, const std::string& folder);
