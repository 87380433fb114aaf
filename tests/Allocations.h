#pragma once

// How often memory has been asked for so far. Tests hold it against a settled frame, which must not ask.
long Allocations();
