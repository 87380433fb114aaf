#pragma once
#include "core/config/BaseObjectEnableCondition.h"
#include "core/config/RemoteFeatureSwitch.h"
#include "engine/Component.h"

// Shows its object only while a feature is on, and follows when the remote configuration is loaded anew.
class ObjectEnableController : public Component {
public:
    RemoteFeatureSwitch name = RemoteFeatureSwitch::DEFAULT;
    int DEFAULT = 1;                 // where the configuration says nothing of the feature
    std::string defaultVariableName; // a value of GameConfig that replaces DEFAULT
    std::vector<Ref<BaseObjectEnableCondition>> othersObjectEnableCondition; // all must hold as well

    void Describe(Fields& fields) override;
    void Start() override;
    bool EvaluateEnabled() const;
    void ApplyEnable();

protected:
    virtual bool IsOn(int value) const { return value > 0; }
};

// The same for a feature with several kinds: on for some of its values.
class GroupObjectEnableController : public ObjectEnableController {
public:
    std::vector<int> objectEnableConfigValues;
    std::string note; // for whoever edits the scene

    void Describe(Fields& fields) override;

protected:
    bool IsOn(int value) const override;
};
