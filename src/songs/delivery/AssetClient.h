#pragma once
#include "core/net/Download.h"

// Downloads for which the player waits. If the server is slow, the player is asked whether to change to the second one.
namespace AssetClient {
RoutineOf<Downloaded> Download(::Download what);
}
