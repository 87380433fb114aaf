#pragma once
#include <string>

// The file of the data folder that keeps what a web address holds, for Download and ImageLoader. Empty where the text is no such
// address.
std::string GetLocalCachePathForUrl(std::string_view address, const std::string& folder);
