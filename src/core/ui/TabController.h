#pragma once
#include "engine/Component.h"

class TabHeader;
class Text;

// A row of tabs of which at most one is on. The tabs lie below its object; what they show lies elsewhere.
class TabController : public Component {
public:
    std::vector<Ref<TabHeader>> tabs;

    void Start() override { Init(); }
    void Init(); // collects all tabs; call again after adding some
    void DisableAllTab();
};

// One tab, with objects that are shown while it is on, or while it is off.
class TabHeader : public Component {
public:
    bool active = false;                         // the tab is on
    std::vector<Ref<SceneObject>> listObjActive; // shown while the tab is on
    Ref<SceneObject> objInActive;                // shown while the tab is off; may be missing
    Ref<Text> text;                              // has the main colour while the tab is on; may be missing
    Ref<TabController> tabController;

    void Describe(Fields& fields) override;
    void Start() override;
    void setActive(bool on); // switching a tab on switches the others off

private:
    void Show();
};
