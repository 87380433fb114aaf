/*
 * Shows the word, the combo and the timing of a hit, each under its own setting. PlayEffectByState
 * restarts the animation and turns the combo into digits; ShowLine picks the sprites and centres
 * whatever is visible.
 */
#include "battle/display/hits/TextScoreBonusEffect.h"
#include "core/SettingController.h"
#include "engine/draw/Animator.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Text.h"
#include <cstdio>

COMPONENT(TextScoreBonusEffect, PooledSceneObject);

void TextScoreBonusEffect::Describe(Fields& fields) {
    fields(FIELD(animator))(FIELD(container))(FIELD(gTextPerfect))(FIELD(gTextGood))(FIELD(gTextCool))(FIELD(gTextBad))(
        FIELD(numSprites))(FIELD(numSpritesSource))(FIELD(mainText));
    fields.Command("Release", &TextScoreBonusEffect::Release);
}

void TextScoreBonusEffect::PlayEffectByState(Judgement judgement, int combo, const std::string& timing) {
    object->SetActive(true);
    animator->Play("Show");
    char digits[16];
    // A combo of 7 becomes "007". A count of 0 makes the view below empty, so the unset buffer
    // isn't read.
    int count = combo > 0 && SettingController::IsShowComboStatus() ? std::snprintf(digits, sizeof digits, "%03d", combo) : 0;
    ShowLine(judgement, SettingController::IsShowRatingStatus(), {digits, std::size_t(count)});
    SetShown(mainText, SettingController::IsShowHUD());
    mainText->text = timing;
}

void TextScoreBonusEffect::ShowLine(Judgement judgement, bool isWordShown, std::string_view digits) {
    // The limits start the wrong way round so that the first visible part replaces both. If
    // nothing is visible, they add up to 0 and the container stays centred.
    float left = 100, right = -100;
    auto show = [&](SpriteRenderer& part, bool isShown) {
        part.object->SetActive(isShown);
        if (!isShown) return;
        Rect place = part.LocalBounds();
        left = std::min(left, part.object->at.x + place.low.x);
        right = std::max(right, part.object->at.x + place.high.x);
    };
    const Ref<SpriteRenderer> words[] = {gTextPerfect, gTextGood, gTextCool, gTextBad};
    for (std::size_t i = 0; i < std::size(words); i++) show(*words[i], isWordShown && i == std::size_t(judgement));
    for (std::size_t i = 0; i < numSprites.size(); i++) {
        // The sprite has to be set before `show` measures its bounds.
        if (i < digits.size()) numSprites[i]->sprite = numSpritesSource.at(std::size_t(digits[i] - '0'));
        show(*numSprites[i], i < digits.size());
    }
    // Parts that reach from -1 to 3 move the container to -1.
    container->at.x = -(left + right) / 2;
}

void TextScoreBonusEffect::Release() {
    if (pool)
        pool->Release(object, false);
    else
        object->SetActive(false);
}
