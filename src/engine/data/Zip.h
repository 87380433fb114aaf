#pragma once
#include "engine/data/Result.h"
#include <map>

// All files of a zip, by their names in it.
using ZipFiles = std::map<std::string, std::string, std::less<>>;

// On any thread, of bytes from anywhere. A zip that is cut or broken, that has a name which leads out of its folder, or that
// would fill the memory, is refused as a whole.
Result ReadZip(std::string_view bytes, ZipFiles& files);
