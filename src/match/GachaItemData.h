#pragma once
#include "engine/Fields.h"

struct Sprite;

// A kind of ticket for gachas. The player's tickets are counted by `id`.
struct ItemMaster {
    std::string id;
    Asset<Sprite> icon;
    void Describe(Fields& fields) { fields(FIELD(id))(FIELD(icon)); }
};

// Several tickets of one kind.
struct GachaItemData {
    Asset<ItemMaster> itemMaster;
    int num = 0;
};
