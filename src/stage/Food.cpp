/*
 * Registers Food as an asset that is read from a record.
 */
#include "stage/Food.h"
#include "engine/data/RecordAsset.h"

ASSET(Food, ReadRecord<Food>);
