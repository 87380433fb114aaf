#pragma once
#include "engine/ui/ListOf.h"
#include "menus/freeplay/FreePlayTabs.h"

class Image;
class Text;

// A tab of free play. It looks another way while it is on.
class FreePlayTabHeaderNew : public CellOf<FreePlayTabHeaderData> {
public:
    std::vector<Ref<SceneObject>> listObjectsEnable, listObjectsDisable; // shown while it is on, and while it is off
    Ref<Image> icon;                                                     // these two are a mod's, and its name
    Ref<Text> label;

    void Describe(Fields& fields) override;
    void Show() override;
};

// The card of the player at the start of the tabs: his name, and beside it his coins.
class FreePlayPlayerInfo : public FreePlayTabHeaderNew {
public:
    void Show() override;
};
