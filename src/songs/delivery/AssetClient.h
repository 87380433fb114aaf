#pragma once
#include "core/net/Download.h"

// Downloads that the player waits for. When the first server takes long and there is another, the player may choose that one.
namespace AssetClient {
RoutineOf<Downloaded> Download(::Download what);
}
