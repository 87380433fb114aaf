#pragma once
#include "core/GameMode.h"
#include "core/config/BaseObjectEnableCondition.h"
#include "engine/Component.h"

// Holds in certain game modes.
class ObjectEnableByGameModeCondition : public Component, public BaseObjectEnableCondition {
public:
    inline static GameMode (*currentGameMode)() = [] { return GameMode::FreePlay; }; // the room that knows the mode sets this

    std::vector<GameMode> gameModes;
    bool notInMode = false; // true: the condition holds in all modes except gameModes

    void Describe(Fields& fields) override;
    bool IsEnabled() override;
};

// Holds while all of certain switches of GameConfig are on, or any of them.
class ObjectEnableByMultiGameConfig : public Component, public BaseObjectEnableCondition {
public:
    enum EnableConditionMode : int { AND, OR };

    std::vector<std::string> gameConfigVariableName;
    EnableConditionMode conditionMode = AND;

    void Describe(Fields& fields) override;
    bool IsEnabled() override;
};

// Holds while a stored text has a certain value.
class ObjectEnableByPlayerPref : public Component, public BaseObjectEnableCondition {
public:
    std::string key, value;

    void Describe(Fields& fields) override;
    bool IsEnabled() override;
    void SetEnable(bool isOn);                // makes the condition hold, or deletes what is stored under the key
    void SetEnable(const std::string& other); // stores another text under the key
};

// Holds while the screen is upright, or on its side.
class ObjectEnableByScreenOrientation : public Component, public BaseObjectEnableCondition {
public:
    enum Orientation : int { PORTRAIT, LANDSCAPE };

    std::vector<Orientation> screenOrientationAvaiables;

    void Describe(Fields& fields) override;
    bool IsEnabled() override;
};
