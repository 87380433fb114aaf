#pragma once
#include "core/config/BaseObjectEnableCondition.h"
#include "core/config/RemoteFeatureSwitch.h"
#include "engine/Component.h"

// Shows its object only while a feature is on, and checks again after each load of the remote configuration.
class ObjectEnableController : public Component {
public:
    RemoteFeatureSwitch name = RemoteFeatureSwitch::DEFAULT;
    int DEFAULT = 1;                 // the feature's value while the configuration doesn't mention the feature
    std::string defaultVariableName; // name of a GameConfig value that replaces DEFAULT; empty: none
    std::vector<Ref<BaseObjectEnableCondition>> othersObjectEnableCondition; // further conditions, which must all hold

    void Describe(Fields& fields) override;
    void Start() override;
    bool EvaluateEnabled() const;
    void ApplyEnable();

protected:
    virtual bool IsOn(int value) const { return value > 0; }
};

// Shows its object while the feature has one of certain values, for features with more states than on and off.
class GroupObjectEnableController : public ObjectEnableController {
public:
    std::vector<int> objectEnableConfigValues; // the feature's values with which the object is shown
    std::string note;                          // a remark of those who edit the scene; the game doesn't read it

    void Describe(Fields& fields) override;

protected:
    bool IsOn(int value) const override;
};
