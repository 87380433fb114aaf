/*
 * Finds the band that a value lies in, and raises its trigger only if the previous value lay in
 * another band or in none.
 */
#include "stage/GameValueChangeEventHandler.h"

COMPONENT(GameValueChangeEventHandler, Component);
COMPONENT(GameAccuracyHandler, GameValueChangeEventHandler);
COMPONENT(GameHealthChangeEventHandler, GameValueChangeEventHandler);

void GameValueChangeEventHandler::Describe(Fields& fields) { fields(FIELD(listEvents)); }

int GameValueChangeEventHandler::BandOf(float value) const {
    for (std::size_t i = 0; i < listEvents.size(); i++)
        if (listEvents[i].min <= value && value < listEvents[i].max) return int(i);
    return -1;
}
void GameValueChangeEventHandler::OnGameValueChange(float value) {
    // The first value counts as its own predecessor, so it raises nothing.
    int now = BandOf(value), before = currentValue ? BandOf(*currentValue) : now;
    currentValue = value;
    if (now >= 0 && now != before) listEvents[std::size_t(now)].trigger.Raise();
}
