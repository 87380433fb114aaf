#pragma once
#include "engine/Component.h"
#include "engine/draw/Sprite.h"

// The pictures of one movement.
struct SpriteListData {
    std::vector<Asset<Sprite>> sprites;

    void Describe(Fields& fields) { fields(FIELD(sprites)); }
};

// On the template of an animated note: the pictures that the ImageAnimate of each part shows, by lane.
class NoteSpriteList : public Component {
public:
    using Lanes = std::vector<SpriteListData>;

    Lanes iconSpriteList, lineSpriteList, lineEndSpriteList;
    Lanes iconSpriteListOpponent, lineSpriteListOpponent, lineEndSpriteListOpponent;

    void Describe(Fields& fields) override {
        fields(FIELD(iconSpriteList))(FIELD(iconSpriteListOpponent))(FIELD(lineSpriteList))(FIELD(lineSpriteListOpponent))(
            FIELD(lineEndSpriteList))(FIELD(lineEndSpriteListOpponent));
    }
};
