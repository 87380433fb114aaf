#include "menus/calibration/AdjustTapAreaPositionController.h"
#include "audio/SettingController.h"
#include "core/ui/BannerArea.h"
#include "engine/platform/Input.h"
#include "engine/platform/Screen.h"
#include "engine/ui/Canvas.h"
#include "menus/settings/SettingScreen.h"
#include <cmath>

COMPONENT(AdjustTapAreaPositionController, BackKey);

void AdjustTapAreaPositionController::Describe(Fields& fields) {
    fields(FIELD(tapArea));
    fields.Command("OnClickApply", &AdjustTapAreaPositionController::OnClickApply);
}
void AdjustTapAreaPositionController::OnEnabled() {
    BackKey::OnEnabled();
    float own = SettingController::CustomTapAreaPosition();
    height = own == SettingController::NO_POSITION ? 300 : own;
}
void AdjustTapAreaPositionController::OnDisabled() {
    BackKey::OnDisabled();
    if (settingController) settingController->OnUpdateCustomTapAreaPosition(std::trunc(height));
}
void AdjustTapAreaPositionController::Update() {
    BackKey::Update();
    float banner = BannerArea::heightDevideWidth * float(Screen::Width());
    float lowest = banner + 125, highest = float(Screen::Height()) / 2 - 150;
    if (auto& touches = Input::Touches(); !touches.empty() && touches[0].phase <= Touch::STATIONARY) {
        float y = float(Screen::Height()) - touches[0].at.y;
        if (y >= lowest && y <= highest) height = y;
    }
    tapArea->SetWorldAt(Canvas::ToWorld({float(Screen::Width()) / 2, float(Screen::Height()) - height}));
}
void AdjustTapAreaPositionController::OnClickApply() { object->SetActive(false); }
