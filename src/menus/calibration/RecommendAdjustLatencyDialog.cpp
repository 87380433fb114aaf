/*
 * Goes from the question to the delay test, and ends the dialog in the first frame that finds
 * neither of them active, so the test needn't report that it has closed.
 */
#include "menus/calibration/RecommendAdjustLatencyDialog.h"

COMPONENT(RecommendAdjustLatencyDialog, Component, IStageDialog);

void RecommendAdjustLatencyDialog::Describe(Fields& fields) {
    fields(FIELD(box))(FIELD(test));
    fields.Command("OnClickYes", &RecommendAdjustLatencyDialog::OnClickYes).Command("End", &RecommendAdjustLatencyDialog::End);
}

void RecommendAdjustLatencyDialog::OnClickYes() {
    // Both change within one call, so Update doesn't find the two inactive in between.
    box->SetActive(false);
    test->SetActive(true);
}

void RecommendAdjustLatencyDialog::Update() {
    if (!box->IsActive() && !test->IsActive()) End();
}
