/*
 * Makes the component that hosts long-lived routines known to the engine.
 */
#include "core/util/DelayedCallHost.h"

COMPONENT(DelayedCallHost, Component);
