#pragma once
#include "engine/ui/ListOf.h"
#include "menus/freeplay/FreePlayTabs.h"

class Image;
class Text;

// A tab of free play, which looks different while it is selected.
class FreePlayTabHeaderNew : public CellOf<FreePlayTabHeaderData> {
public:
    std::vector<Ref<SceneObject>> listObjectsEnable, listObjectsDisable; // shown while the tab is selected, or while it isn't
    Ref<Image> icon;                                                     // icon and label: picture and name of a mod
    Ref<Text> label;

    void Describe(Fields& fields) override;
    void Show() override;
};

// The player's card at the start of the tabs, with name and coins.
class FreePlayPlayerInfo : public FreePlayTabHeaderNew {
public:
    void Show() override;
};
