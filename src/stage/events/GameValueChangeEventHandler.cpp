/*
 * Looks up a number in a list of bands and raises the trigger of the band that holds it. The base
 * handler does so for each value it gets. The battle handlers keep the last value and act only if
 * the new one lies in another band. Their Start() takes the battle's accuracy or health as the
 * first value, unless one has come before.
 */
#include "stage/events/GameValueChangeEventHandler.h"
#include "core/GameStatic.h"
#include "stage/IStageBattle.h"
#include <algorithm>

COMPONENT(GameValueChangeEventHandler, Component);
COMPONENT(GameAccuracyHandler, GameValueChangeEventHandler);
COMPONENT(GameHealthChangeEventHandler, GameValueChangeEventHandler);

void GameValueChangeEventHandler::Describe(Fields& fields) {
    fields(FIELD(listEvents));
    fields.Command("OnGameValueChange", &GameValueChangeEventHandler::OnGameValueChange);
}

GameValueChangeEventData* GameValueChangeEventHandler::BandOf(float value) {
    auto band = std::ranges::find_if(listEvents, [value](auto& known) { return known.min <= value && value < known.max; });
    return band == listEvents.end() ? nullptr : &*band;
}

void GameValueChangeEventHandler::TriggerEvent() {
    if (auto* band = BandOf(currentValue)) band->trigger.Raise();
}

void GameValueChangeEventHandler::OnGameValueChange(float value) {
    currentValue = value;
    TriggerEvent();
}

void BattleValueHandler::OnGameValueChange(float value) {
    // A first value is compared with its own band, so it raises nothing. With bands 0 to 50 and 50
    // to 100, going from 40 to 50 raises the second, and from 50 to 60 nothing.
    auto* before = BandOf(hasValue ? currentValue : value);
    hasValue = true;
    currentValue = value;
    if (BandOf(value) != before) TriggerEvent();
}

void GameAccuracyHandler::Start() {
    if (auto battle = GameStatic::Battle<IStageBattle>(); battle && !hasValue) OnGameValueChange(battle->GetAccuracy());
}

void GameHealthChangeEventHandler::Start() {
    if (auto battle = GameStatic::Battle<IStageBattle>(); battle && !hasValue) OnGameValueChange(battle->GetHealth());
}
