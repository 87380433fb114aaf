/*
 * Shows health as a bar with a number and the faces of two singers. Show changes number and faces
 * at once and lets a tween lead the bar to its new place by calling Slide. The singers are taken
 * from the stage if a battle has one; otherwise those last given to ShowSingers stay.
 */
#include "battle/display/HealthBar.h"
#include "battle/Battle.h"
#include "engine/Log.h"
#include "engine/Tween.h"
#include "engine/draw/Animator.h"
#include "engine/draw/Text.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "stage/MapData.h"
#include "stage/cast/Character.h"
#include "stage/scenery/ImageAnimate.h"

COMPONENT(HealthBar, Component);

void HealthBar::Describe(Fields& fields) {
    fields(FIELD(fillImage))(FIELD(iconSlider))(FIELD(movement))(FIELD(myIcon))(FIELD(opIcon))(FIELD(myHealthImage))(
        FIELD(opHealthImage))(FIELD(txtHealth))(FIELD(timeBarTransformPosition));
}

void HealthBar::Wake() {
    if (!myIcon || !opIcon) LogError("HealthBar: myIcon or opIcon is null");
    for (auto& icon : {myIcon, opIcon})
        if (icon) {
            icon->object->size = {100, 100};
            icon->keepsAspect = true;
        }
    // Kept because ShowSinger paints over these colours and needs them again for a singer without
    // a custom one.
    if (myHealthImage) myColour = myHealthImage->colour;
    if (opHealthImage) opColour = opHealthImage->colour;
}

void HealthBar::UpdateBar() {
    if (auto battle = Battle::THIS) Show(battle->health);
}

void HealthBar::Show(const Health& health) {
    // Two tweens would pull the bar to different places. The new one starts from shownPart, so a
    // change in the middle of a slide goes on from where the bar is.
    KillTweens(this);
    Tween(
        this, [this](float part) { Slide(part); }, shownPart, health.Fraction(), 0.5f);
    if (txtHealth) txtHealth->text = Join(int(health.currentHealth));
    UpdateIcons(health.Fraction());
}

void HealthBar::Slide(float part) {
    shownPart = part;
    // The image fills the part that is missing: health of 0.7 gives 0.3.
    if (fillImage) fillImage->fillAmount = 1 - part;
    if (iconSlider) iconSlider->value = part;
    if (!movement) return;
    movement->Play("Health", part);
    movement->speed = 0; // holds the pose for this health
}

namespace {
struct Face { // one of a singer's three expressions: a picture, or several that follow one another
    Asset<Sprite> Character::*still;
    std::vector<Asset<Sprite>> Character::*moving;
};
} // namespace

static constexpr Face USUAL{&Character::icon, &Character::iconAnimated}, LOSING{&Character::iconDie, &Character::iconDieAnimated},
    WINNING{&Character::iconFull, &Character::iconFullAnimated};

static void ShowSinger(const Ref<Character>& singer, const Face& face, const Ref<Image>& icon, const Ref<Image>& half,
                       Colour usual) {
    if (!singer) return;
    if (half) half->colour = singer->isCustomHealthBarColor ? singer->healthBarColor : usual;
    // A singer without a still picture for this face shows the usual icon. If that is missing too,
    // the image is left as it is, even if there are frames.
    const Asset<Sprite>& sprite = (*singer).*face.still ? (*singer).*face.still : singer->icon;
    if (!icon || !sprite) return;
    icon->object->SetActive(true);
    icon->colour = singer->iconColour;
    auto& frames = (*singer).*face.moving;
    // Frames need both an ImageAnimate on the icon and a list for this face; otherwise the still
    // picture is used. The list is handed over only if it differs, since this runs at each change
    // of health.
    if (auto* moving = icon->Get<ImageAnimate>(); !moving || frames.empty())
        icon->sprite = sprite;
    else if (moving->spriteList != frames)
        moving->UpdateSpriteList(frames);
}

void HealthBar::ShowSingers(Ref<Character> mine, Ref<Character> theirs) {
    shownPlayer = mine;
    shownOpponent = theirs;
}

void HealthBar::UpdateIcons(float part) {
    if (auto battle = Battle::THIS; battle && battle->mapData)
        ShowSingers(battle->mapData->CurrentMyPlayer(), battle->mapData->CurrentOpPlayer());
    // Both limits belong to the outer faces. The opponent is given the rest of the bar, so at 0.2
    // the player's singer is LOSING while the other, at 0.8, is WINNING.
    auto faceAt = [](float health) -> const Face& { return health <= 0.25f ? LOSING : health >= 0.75f ? WINNING : USUAL; };
    ShowSinger(shownPlayer, faceAt(part), myIcon, myHealthImage, myColour);
    ShowSinger(shownOpponent, faceAt(1 - part), opIcon, opHealthImage, opColour);
}
