#pragma once
#include "engine/Component.h"

class TabHeader;
class Text;

// A row of tabs of which one at most is on. The tabs lie below it; what they show lies elsewhere.
class TabController : public Component {
public:
    std::vector<Ref<TabHeader>> tabs;

    void Start() override { Init(); }
    void Init(); // collects the tabs, inactive ones too; again after some have been added
    void DisableAllTab();
};

// One tab: what is seen while it is on, and what while it is off.
class TabHeader : public Component {
public:
    bool active = false;
    std::vector<Ref<SceneObject>> listObjActive;
    Ref<SceneObject> objInActive; // need not be there
    Ref<Text> text;               // likewise; takes the main colour while the tab is on
    Ref<TabController> tabController;

    void Describe(Fields& fields) override;
    void Start() override;
    void setActive(bool on); // switching one on switches the others off

private:
    void Show();
};
