#include "battle/display/HealthBar.h"
#include "battle/GameController.h"
#include "core/GameLog.h"
#include "core/config/GameConfig.h"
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
        FIELD(opHealthImage))(FIELD(txtHealth))(FIELD(timeBarTransformPosition))(FIELD(onDie));
}

void HealthBar::Wake() {
    ResetHealthIncreaseRatio();
    if (!myIcon || !opIcon) LogError("HealthBar: myIcon or opIcon is null");
    for (auto& icon : {myIcon, opIcon})
        if (icon) {
            icon->object->size = {100, 100};
            icon->keepsAspect = true;
        }
}
void HealthBar::ResetHealthIncreaseRatio() { healthGainPerHit = float(GameConfig::HEALTH_INCREASE_AMOUNT); }

// ---- the health
void HealthBar::Init() { Reset(float(GameConfig::MAX_HEALTH)); }
void HealthBar::Reset(float max) {
    MAX_HEALTH = max;
    SetPlayerHealth(max / 2);
}
void HealthBar::SetMaxHealth(float max) {
    MAX_HEALTH = std::max(0.f, max);
    SetPlayerHealth(currentHealth);
}
void HealthBar::Copy(const HealthBar& other) {
    MAX_HEALTH = other.MAX_HEALTH;
    SetPlayerHealth(other.currentHealth);
}
void HealthBar::SetPlayerHealth(float health) {
    currentHealth = std::clamp(health, 0.f, MAX_HEALTH);
    UpdateBar();
    Tell();
}
void HealthBar::Tell() {
    if (auto battle = GameController::THIS) battle->OnUpdateHealthBar();
}

void HealthBar::RefillHealth(int percent) {
    GameLog::Log("REFILL HEALTH");
    Increase(int(MAX_HEALTH * float(percent) / 100));
}
void HealthBar::Increase(int hits) { SetPlayerHealth(currentHealth + healthGainPerHit * float(hits)); }
void HealthBar::Decrease(float amount, int floor) {
    float left = std::max(currentHealth - amount, float(std::min(int(currentHealth), floor)));
    if (left > 0) return SetPlayerHealth(left);
    currentHealth = 0; // the battle shows it when it comes to that
    onDie.Raise();
    Tell();
}

// ---- what is seen
void HealthBar::UpdateBar() {
    KillTweens(this);
    Tween(
        this, [this](float part) { Slide(part); }, shown, Part(), 0.5f);
    if (txtHealth) txtHealth->text = Join(int(currentHealth));
    UpdateIcons();
}
void HealthBar::Slide(float part) {
    shown = part;
    if (fillImage) fillImage->fillAmount = 1 - part;
    if (iconSlider) iconSlider->value = part;
    if (!movement) return;
    movement->Play("Health", part);
    movement->speed = 0; // and it stays there
}

namespace {
struct Face {
    Asset<Sprite> Character::*still;
    std::vector<Asset<Sprite>> Character::*moving;
};
} // namespace
static constexpr Face USUAL{&Character::icon, &Character::iconAnimated}, LOSING{&Character::iconDie, &Character::iconDieAnimated},
    WINNING{&Character::iconFull, &Character::iconFullAnimated};

static void ShowSinger(const Ref<Character>& singer, const Face& face, const Ref<Image>& icon, const Ref<Image>& half) {
    if (!singer) return;
    if (half && singer->isCustomHealthBarColor) half->colour = singer->healthBarColor;
    const Asset<Sprite>& sprite = (*singer).*face.still ? (*singer).*face.still : singer->icon;
    if (!icon || !sprite) return;
    icon->object->SetActive(true);
    icon->colour = singer->iconColour;
    auto& frames = (*singer).*face.moving;
    if (auto* moving = icon->Get<ImageAnimate>(); !moving || frames.empty())
        icon->sprite = sprite;
    else if (moving->spriteList != frames)
        moving->UpdateSpriteList(frames);
}
void HealthBar::ShowSingers(Ref<Character> mine, Ref<Character> theirs) {
    player = mine;
    opponent = theirs;
}
void HealthBar::UpdateIcons() {
    if (auto battle = GameController::THIS; battle && battle->mapData)
        ShowSingers(battle->mapData->CurrentMyPlayer(), battle->mapData->CurrentOpPlayer());
    const Face *mine = &USUAL, *theirs = mine;
    if (Part() <= 0.25f) mine = &LOSING, theirs = &WINNING;
    if (Part() >= 0.75f) mine = &WINNING, theirs = &LOSING;
    ShowSinger(player, *mine, myIcon, myHealthImage);
    ShowSinger(opponent, *theirs, opIcon, opHealthImage);
}
