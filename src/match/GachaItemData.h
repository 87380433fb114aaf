#pragma once
#include "engine/Asset.h"

struct Sprite;

// A ticket with which gachas are played. The player's are counted by its id.
struct ItemMaster {
    std::string id;
    Asset<Sprite> icon;
};
struct GachaItemData {
    Asset<ItemMaster> itemMaster;
    int num = 0;
};
