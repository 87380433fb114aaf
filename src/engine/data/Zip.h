#pragma once
#include "engine/data/Result.h"
#include <map>

// All files of a zip, by their paths in it.
using ZipFiles = std::map<std::string, std::string, std::less<>>;

// On any thread, with bytes from anywhere. A zip that is damaged, leads out of its folder or would fill the memory is refused as
// a whole.
Result ReadZip(std::string_view bytes, ZipFiles& files);
