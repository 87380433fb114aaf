#pragma once
#include "engine/Component.h"

class Animator;
class Character;
class Health;
class Image;
class Slider;
class Text;

// Shows the player's health as a bar that two singers share: each one's icon pushes the other's along.
class HealthBar : public Component {
public:
    // ---- parts of the template. All but the two icons may be missing.
    Ref<Image> fillImage;                    // the opponent's part of the bar: the health that the player lacks
    Ref<Slider> iconSlider;                  // carries the icons
    Ref<Image> myIcon, opIcon;               // the singers' faces; hidden until they have a picture
    Ref<Animator> movement;                  // the state "Health" leads from an empty bar to a full one
    Ref<Image> myHealthImage, opHealthImage; // take the colours of singers who have their own
    Ref<Text> txtHealth;
    Ref<SceneObject> timeBarTransformPosition; // new place for the time bar; none: it isn't moved

    void Describe(Fields& fields) override;
    void Wake() override;

    void UpdateBar(); // shows the health of the running battle
    void Show(const Health& health);
    void ShowSingers(Ref<Character> mine, Ref<Character> theirs); // sets whose faces are shown while there is no stage

private:
    void Slide(float part);
    void UpdateIcons(float part);

    Ref<Character> shownPlayer, shownOpponent;
    Colour myColour, opColour; // colours of the bar's halves for singers without their own
    float shownPart = 0.5f;    // the part of the bar that is filled, 0 to 1, on its way to the present health
};
