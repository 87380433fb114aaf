#pragma once
#include "engine/Component.h"

class Animator;
class Character;
class Image;
class Slider;
class Text;

// The player's health, and the bar that shows it: the two singers share it and push one another along.
class HealthBar : public Component {
public:
    // ---- What a template looks like. All but the two icons may be missing.
    Ref<Image> fillImage;                    // the opponent's part of the bar: shows what is missing
    Ref<Slider> iconSlider;                  // carries the icons
    Ref<Image> myIcon, opIcon;               // shown once they have a face
    Ref<Animator> movement;                  // its state "Health" leads from an empty bar to a full one
    Ref<Image> myHealthImage, opHealthImage; // take the colours of singers who have their own
    Ref<Text> txtHealth;
    Ref<SceneObject> timeBarTransformPosition; // where the time bar goes; none: it stays
    Event<> onDie;

    float currentHealth = 0, MAX_HEALTH = 0;

    void Describe(Fields& fields) override;
    void Wake() override;

    // For a bar without a battle.
    void Init();
    void ShowSingers(Ref<Character> mine, Ref<Character> theirs);

    void Reset(float max); // a battle begins, at half of it
    void SetMaxHealth(float max);
    void SetPlayerHealth(float health);
    void RefillFull() { SetPlayerHealth(MAX_HEALTH); }
    void Copy(const HealthBar& other);
    float Part() const { return MAX_HEALTH > 0 ? currentHealth / MAX_HEALTH : 0; } // 0 to 1

    virtual void RefillHealth(int percent); // of the bar; each of its points counts as a hit
    virtual void Increase(int hits);
    // The damage stops at the floor; one above the present health doesn't raise it. A negative amount heals.
    virtual void Decrease(float amount, int floor = 0);
    virtual void UpdateBar();

    void ChangeHealthIncreaseRatio(float gain) { healthGainPerHit = gain; }
    void ResetHealthIncreaseRatio();

private:
    void Tell();
    void Slide(float part);
    void UpdateIcons();

    Ref<Character> player, opponent; // where there is no battle
    float healthGainPerHit = 1;
    float shown = 0.5f; // part of the bar, on its way to the present one
};
