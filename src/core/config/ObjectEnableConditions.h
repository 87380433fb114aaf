#pragma once
#include "core/GameMode.h"
#include "core/config/BaseObjectEnableCondition.h"
#include "engine/Component.h"

class ObjectEnableByGameModeCondition : public Component, public BaseObjectEnableCondition {
public:
    inline static GameMode (*currentGameMode)() = [] { return GameMode::FreePlay; }; // a higher room sets this

    std::vector<GameMode> gameModes;
    bool notInMode = false; // holds in every mode but these

    void Describe(Fields& fields) override;
    bool IsEnabled() override;
};

// Holds while all, or any, of these switches of GameConfig are on.
class ObjectEnableByMultiGameConfig : public Component, public BaseObjectEnableCondition {
public:
    enum EnableConditionMode : int { AND, OR };

    std::vector<std::string> gameConfigVariableName;
    EnableConditionMode conditionMode = AND;

    void Describe(Fields& fields) override;
    bool IsEnabled() override;
};

// Holds while a stored setting has this value.
class ObjectEnableByPlayerPref : public Component, public BaseObjectEnableCondition {
public:
    std::string key, value;

    void Describe(Fields& fields) override;
    bool IsEnabled() override;
    void SetEnable(bool isOn); // stores the value, or deletes the setting
    void SetEnable(const std::string& other);
};

class ObjectEnableByScreenOrientation : public Component, public BaseObjectEnableCondition {
public:
    enum Orientation : int { PORTRAIT, LANDSCAPE };

    std::vector<Orientation> screenOrientationAvaiables;

    void Describe(Fields& fields) override;
    bool IsEnabled() override;
};
