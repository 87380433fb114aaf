/*
 * Shows the verdict on a hit: one of four words, the combo in digit sprites, and a timing text.
 * Each part that is shown widens a common span, and the container is shifted at the end so that
 * this span is centred, whatever the settings have hidden.
 */
#include "battle/TextScoreBonusEffect.h"
#include "audio/SettingController.h"
#include "engine/draw/Animator.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Text.h"
#include <cstdio>

COMPONENT(TextScoreBonusEffect, Component);

void TextScoreBonusEffect::Describe(Fields& fields) {
    fields(FIELD(animator))(FIELD(container))(FIELD(gTextPerfect))(FIELD(gTextGood))(FIELD(gTextCool))(FIELD(gTextBad))(
        FIELD(numSprites))(FIELD(numSpritesSource))(FIELD(mainText));
}

void TextScoreBonusEffect::PlayEffectByState(Judgement judgement, int combo, const std::string& timing) {
    object->SetActive(true);
    animator->Play("Show");
    // Starts inside out, so that the first part shown sets both ends. With nothing shown the sum
    // is 0 and the container rests at x 0.
    float left = 100, right = -100;
    auto show = [&](SpriteRenderer& part, bool isShown) {
        part.object->SetActive(isShown);
        if (!isShown) return;
        Rect place = part.LocalBounds();
        left = std::min(left, part.object->at.x + place.low.x);
        right = std::max(right, part.object->at.x + place.high.x);
    };

    const Ref<SpriteRenderer> words[] = {gTextPerfect, gTextGood, gTextCool, gTextBad};
    for (std::size_t i = 0; i < std::size(words); i++)
        show(*words[i], i == std::size_t(judgement) && SettingController::IsShowRatingStatus());

    char digits[16];
    // A combo of 7 becomes "007" and takes three sprites. A count of 0 hides every digit.
    std::size_t count = std::size_t(std::snprintf(digits, sizeof digits, "%03d", combo));
    if (combo <= 0 || !SettingController::IsShowComboStatus()) count = 0;
    for (std::size_t i = 0; i < numSprites.size(); i++) {
        if (i < count) numSprites[i]->sprite = numSpritesSource.at(std::size_t(digits[i] - '0'));
        show(*numSprites[i], i < count);
    }
    SetShown(mainText, SettingController::IsShowHUD());
    mainText->text = timing;
    // Parts from -20 to 60 have their middle at 20, so the container goes to -20.
    container->at.x = -(left + right) / 2;
}
