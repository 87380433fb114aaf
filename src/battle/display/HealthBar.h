#pragma once
#include "engine/Component.h"

class Animator;
class Character;
class Health;
class Image;
class Slider;
class Text;

// Shows the player's health: the two singers share the bar and push one another along.
class HealthBar : public Component {
public:
    // ---- What a template looks like. All but the two icons may be missing.
    Ref<Image> fillImage;                    // the opponent's part of the bar: shows what is missing
    Ref<Slider> iconSlider;                  // carries the icons
    Ref<Image> myIcon, opIcon;               // shown once they have a face
    Ref<Animator> movement;                  // its state "Health" leads from an empty bar to a full one
    Ref<Image> myHealthImage, opHealthImage; // take the colours of singers who have one
    Ref<Text> txtHealth;
    Ref<SceneObject> timeBarTransformPosition; // where the time bar goes; none: it stays

    void Describe(Fields& fields) override;
    void Wake() override;

    void UpdateBar(); // to the battle's health
    // Without a battle:
    void Show(const Health& health);
    void ShowSingers(Ref<Character> mine, Ref<Character> theirs);

private:
    void Slide(float part);
    void UpdateIcons(float part);

    Ref<Character> player, opponent; // where there is no battle
    Colour myColour, opColour;       // of the two halves, for singers who have none
    float shown = 0.5f;              // part of the bar, on its way to the present one
};
