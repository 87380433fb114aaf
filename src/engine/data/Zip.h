#pragma once
#include "engine/data/Result.h"
#include <map>

// The unpacked files of a zip, by their paths in that zip.
using ZipFiles = std::map<std::string, std::string, std::less<>>;

// Unpacks a zip, on any thread, with bytes from anywhere. A zip that is damaged, leads out of its folder or would fill the memory
// is refused as a whole.
Result ReadZip(std::string_view bytes, ZipFiles& files);
