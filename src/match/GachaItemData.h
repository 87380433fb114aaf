#pragma once
#include "engine/Fields.h"

struct Sprite;

// A ticket with which gachas are played. The player's are counted by its id.
struct ItemMaster {
    std::string id;
    Asset<Sprite> icon;
    void Describe(Fields& fields) { fields(FIELD(id))(FIELD(icon)); }
};
struct GachaItemData {
    Asset<ItemMaster> itemMaster;
    int num = 0;
};
