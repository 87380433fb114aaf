#pragma once
#include "core/storage/CacheTimeStorage.h"
namespace StorageCenter {
inline CacheTimeStorage& GetCacheTimeStorage() { static CacheTimeStorage s; return s; }
}
