/*
 * Links tabs to a controller so that switching one on first switches off those in the controller's
 * list. The controller collects its tabs from below its object, and a tab looks for its controller
 * above itself. Each tab shows and hides its own objects. A tab added after Init isn't switched
 * off by the others until Init runs again.
 */
#include "core/ui/TabController.h"
#include "core/config/GameConfig.h"
#include "engine/draw/Text.h"

COMPONENT(TabController, Component);
COMPONENT(TabHeader, Component);

void TabController::Init() {
    tabs.clear();
    for (TabHeader* tab : object->GetAllBelow<TabHeader>(true)) tabs.push_back(tab);
}

void TabController::DisableAllTab() {
    for (auto& tab : tabs)
        if (tab) tab->setActive(false);
}

void TabHeader::Describe(Fields& fields) {
    fields(FIELD(active))(FIELD(listObjActive))(FIELD(objInActive))(FIELD(text));
    fields.Command("setActive", &TabHeader::setActive);
}

void TabHeader::Start() {
    tabController = object->GetAbove<TabController>();
    Show();
}

void TabHeader::setActive(bool on) {
    if (!tabController) tabController = object->GetAbove<TabController>(); // Start() may not have run yet
    // Has to come before `active` is set, since DisableAllTab switches off this tab too. Those
    // calls pass false, so they don't come back here. A tab that is already on leaves the others
    // alone.
    if (tabController && on && !active) tabController->DisableAllTab();
    active = on;
    Show();
}

void TabHeader::Show() {
    for (auto& shown : listObjActive) SetShown(shown, active);
    SetShown(objInActive, !active);
    if (text) text->colour = active ? GameConfig::mainColor : Colour();
}
