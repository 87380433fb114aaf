#pragma once
#include "engine/ui/ListOf.h"
#include "menus/freeplay/FreePlayTabs.h"

class Image;
class Text;

// A tab of free play, which looks different while it is selected.
class FreePlayTabHeaderNew : public CellOf<FreePlayTabHeaderData> {
public:
    std::vector<Ref<SceneObject>> listObjectsEnable;  // shown while the tab is selected
    std::vector<Ref<SceneObject>> listObjectsDisable; // shown while the tab isn't selected
    Ref<Image> icon;                                  // the mod's picture; null: this tab is for no mod
    Ref<Text> label;                                  // the mod's name; null: this tab has no text

    void Describe(Fields& fields) override;
    void Show() override;
};

// The player's card at the start of the tabs, with name and coins.
class FreePlayPlayerInfo : public FreePlayTabHeaderNew {
public:
    void Show() override;
};
