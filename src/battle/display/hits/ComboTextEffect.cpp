/*
 * Counts the player's hits turn by turn. When a turn's last note leaves play, it pops up the
 * number and starts the singer's combo animation, unless the turn was marked as broken. Code
 * outside can set that mark too.
 */
#include "battle/display/hits/ComboTextEffect.h"
#include "battle/Battle.h"
#include "core/SettingController.h"
#include "engine/Tween.h"
#include "stage/MapData.h"
#include "stage/cast/Character.h"

COMPONENT(ComboTextEffect, Component);

void ComboTextEffect::Describe(Fields& fields) { fields(FIELD(container))(FIELD(numSprites))(FIELD(numSpritesSource)); }

void ComboTextEffect::CheckAndShowComboInTurn(const BoxBase& note) {
    if (GameConfig::SHOW_COMBO_IN_TURN_ENABLE < 1 || note.isOpponent) return;
    int turn = note.boxBaseData->turnIndex;
    if (comboTurnIndex != turn) comboInTurnCount = 0;
    comboTurnIndex = turn;
    if (note.isTouched)
        comboInTurnCount++;
    else if (note.isMustTouch)
        brokenTurnIndex = turn;
    if (!note.boxBaseData->isLastNoteOfTurn || turn == brokenTurnIndex || comboInTurnCount == 0) return;
    ShowComboText(comboInTurnCount);
    if (auto player = note.battle->mapData->CurrentMyPlayer()) player->PlayAnimationByName(player->animComboName);
}

void ComboTextEffect::ShowComboText(int combo) {
    if (!SettingController::IsShowComboStatus()) return;
    // Fills the places from the right: 105 gives 5, 0, 1, while 47 gives 7, 4 and hides the places
    // further left.
    for (std::size_t place = numSprites.size(); place-- > 0; combo /= 10) {
        bool isShown = combo > 0;
        numSprites[place]->object->SetActive(isShown);
        if (isShown) numSprites[place]->sprite = numSpritesSource.at(std::size_t(combo % 10));
    }
    // Otherwise the delayed shrinking of an earlier number would hide the new one too soon.
    KillTweens(container.Get());
    ScaleTo(container, {1, 1}, 0.2f).With(Ease::OUT_BACK);
    ScaleTo(container, {}, 0.1f).After(0.7f);
}
