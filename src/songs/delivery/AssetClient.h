#pragma once
#include "core/net/Download.h"

// Downloads for which the player waits. If the first server is slow and there is a second one, the player is asked whether to use
// it.
namespace AssetClient {
RoutineOf<Downloaded> Download(::Download what);
}
