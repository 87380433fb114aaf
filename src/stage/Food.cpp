#include "stage/Food.h"
#include "engine/data/RecordAsset.h"
#include "engine/draw/Sprite.h"

ASSET(Food, ReadRecord<Food>);
