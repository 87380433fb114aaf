/*
 * Passes values on to the settings, with one overload per type.
 */
#include "core/storage/keys/StoredKeys.h"

void StoredKeys::Store(Text key, int value) { Settings::SetInt(key, value); }

void StoredKeys::Store(Text key, Text value) { Settings::SetText(key, value); }
