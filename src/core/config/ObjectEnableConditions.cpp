/*
 * Answers whether an object may be shown, from the game mode, GameConfig, a stored setting or the
 * screen's shape. Describe names the fields that a scene can fill in, and IsEnabled compares them
 * with the present state. Results aren't kept and changes aren't announced, so whoever uses a
 * condition has to ask again.
 */
#include "core/config/ObjectEnableConditions.h"
#include "core/config/GameConfig.h"
#include "engine/data/Settings.h"
#include "engine/platform/Screen.h"
#include <algorithm>

COMPONENT(ObjectEnableByGameModeCondition, Component, BaseObjectEnableCondition);
COMPONENT(ObjectEnableByMultiGameConfig, Component, BaseObjectEnableCondition);
COMPONENT(ObjectEnableByPlayerPref, Component, BaseObjectEnableCondition);
COMPONENT(ObjectEnableByScreenOrientation, Component, BaseObjectEnableCondition);

static bool Holds(const auto& list, auto value) { return std::ranges::find(list, value) != list.end(); }

void ObjectEnableByGameModeCondition::Describe(Fields& fields) { fields(FIELD(gameModes))(FIELD(notInMode)); }
// "!=" flips the answer when notInMode is set. With no modes listed, the condition holds only if
// notInMode is true.
bool ObjectEnableByGameModeCondition::IsEnabled() { return Holds(gameModes, currentGameMode()) != notInMode; }

void ObjectEnableByMultiGameConfig::Describe(Fields& fields) { fields(FIELD(gameConfigVariableName))(FIELD(conditionMode)); }

bool ObjectEnableByMultiGameConfig::IsEnabled() {
    for (auto& name : gameConfigVariableName) {
        std::optional<int> value = GameConfig::FindNumber(name);
        // The first value that settles the matter ends the loop: one above 0 for OR, one of 0 or
        // less for AND. With AND and the values 1 and 0, the 1 decides nothing and the 0 returns
        // false. Names without a number are skipped.
        if (value && (*value > 0) == (conditionMode == OR)) return conditionMode == OR;
    }
    // Nothing has decided, so AND holds and OR doesn't, also for an empty list.
    return conditionMode == AND;
}

void ObjectEnableByPlayerPref::Describe(Fields& fields) {
    fields(FIELD(key))(FIELD(value));
    // Both commands have the same name; the template's argument type picks the overload.
    fields.Command<ObjectEnableByPlayerPref, bool>("SetEnable", &ObjectEnableByPlayerPref::SetEnable);
    fields.Command<ObjectEnableByPlayerPref, const std::string&>("SetEnable", &ObjectEnableByPlayerPref::SetEnable);
}

bool ObjectEnableByPlayerPref::IsEnabled() { return Settings::GetText(key) == value; }

void ObjectEnableByPlayerPref::SetEnable(bool isOn) {
    if (isOn)
        Settings::SetText(key, value);
    else
        Settings::Delete(key);
}

void ObjectEnableByPlayerPref::SetEnable(const std::string& other) { Settings::SetText(key, other); }

void ObjectEnableByScreenOrientation::Describe(Fields& fields) { fields(FIELD(screenOrientationAvaiables)); }

bool ObjectEnableByScreenOrientation::IsEnabled() {
    // A square screen counts as PORTRAIT.
    return Holds(screenOrientationAvaiables, Screen::Width() > Screen::Height() ? LANDSCAPE : PORTRAIT);
}
