/*
 * Takes over the text of a condition at each call, but changes mark and colour only when the state
 * differs from the one shown before.
 */
#include "progression/challenges/ConditionLine.h"
#include "engine/Tween.h"
#include "engine/draw/Text.h"
#include "engine/ui/Image.h"
#include "progression/challenges/ChallengeAchievement.h"

COMPONENT(ConditionLine, Component);

void ConditionLine::Describe(Fields& fields) { fields(FIELD(mark))(FIELD(words))(FIELD(marks))(FIELD(colours))(FIELD(room)); }

void ConditionLine::Show(const ConditionStatus& status) {
    words->text = status.text;
    constexpr float ABOVE_AND_BELOW = 8;
    object->size = words->PreferredSize() + Vec{room, ABOVE_AND_BELOW};
    int before = shownState;
    shownState = int(status.state);
    if (before == shownState) return;
    mark->sprite = marks.at(std::size_t(shownState));
    words->colour = colours.at(std::size_t(shownState));
    // The first call has no earlier state to compare with, so it sets the look without a bounce.
    if (before < 0) return;
    KillTweens(object, true);
    Punch(object, object->scale, object->scale * 0.4f, 0.5f, 3);
}
