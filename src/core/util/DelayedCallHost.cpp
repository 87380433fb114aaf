#include "core/util/DelayedCallHost.h"
#include "core/util/DelayedAction.h"

COMPONENT(DelayedCallHost, Component);

void DelayedCallHost::PlayAfterTime(float seconds, Callback action) {
    Run(DelayedAction::WaitThenInvoke(seconds, std::move(action)));
}
