#pragma once
#include "engine/Component.h"
#include "stage/cast/Character.h"

class Image;
class Text;

// The button that shows for which place on a stage a singer is chosen. A touch goes on to the next place.
class SingerPlace : public Component {
public:
    std::vector<Asset<Sprite>> spritesIcon; // pictures of the places, in the order of CHARACTER_ROLES
    Ref<Image> imgIconType;
    Ref<Text> txtIconType;
    Event<> onChanged;

    void Describe(Fields& fields) override;
    void Wake() override { Show(); }
    void Next();

    CharacterRole Role() const { return CHARACTER_ROLES[index]; }
    std::string Name() const; // name of the place, in the player's language

private:
    void Show() const;
    std::size_t index = 0; // index of the place in CHARACTER_ROLES
};
