#pragma once

// How often this thread has asked for memory so far. Tests hold it against a settled frame, which must not ask.
long Allocations();
