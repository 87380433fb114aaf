#pragma once
#include "engine/Fields.h"

struct Sprite;

// A ticket for playing gachas. The player's tickets are counted by its id.
struct ItemMaster {
    std::string id;
    Asset<Sprite> icon;
    void Describe(Fields& fields) { fields(FIELD(id))(FIELD(icon)); }
};
struct GachaItemData {
    Asset<ItemMaster> itemMaster;
    int num = 0;
};
