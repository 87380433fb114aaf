/*
 * Switches one kept object on and off as a whole; calls aren't counted, so a single HideLoading()
 * ends several ShowLoading().
 */
#include "flow/loading/SmallLoadingUI.h"
#include "core/util/KeptTemplate.h"

COMPONENT(SmallLoadingUI, Component);

void SmallLoadingUI::Describe(Fields& fields) { fields(FIELD(bg)); }
SmallLoadingUI* SmallLoadingUI::Instance() { return KeptTemplate<SmallLoadingUI>("SmallLoadingCanvas"); }

void SmallLoadingUI::ShowLoading(bool withBackground) {
    SetShown(bg, withBackground);
    object->SetActive(true);
}

void SmallLoadingUI::HideLoading() { object->SetActive(false); }
