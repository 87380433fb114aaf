/*
 * Reads the stored height when the screen is enabled, lets the first finger move the arrows in
 * each frame, and stores the height when the screen is disabled. Apply and the back key only
 * deactivate the object, so both save through OnDisabled. Heights are shares of the screen counted
 * from its lower edge, so they are flipped on the way from a touch and on the way to the canvas.
 */
#include "menus/calibration/AdjustTapAreaPositionController.h"
#include "core/SettingController.h"
#include "core/ui/BannerArea.h"
#include "engine/platform/Input.h"
#include "engine/platform/Screen.h"
#include "engine/ui/Canvas.h"
#include "menus/settings/SettingScreen.h"

COMPONENT(AdjustTapAreaPositionController, BackKey);

void AdjustTapAreaPositionController::Describe(Fields& fields) {
    fields(FIELD(tapArea));
    fields.Command("OnClickApply", &AdjustTapAreaPositionController::OnClickApply);
}

void AdjustTapAreaPositionController::OnEnabled() {
    BackKey::OnEnabled();
    float own = SettingController::CustomTapAreaPosition();
    // Without a height of the player's own, the arrows begin at the general setting, and isPlaced
    // stays false, so closing without a touch stores nothing.
    isPlaced = own != SettingController::NO_POSITION;
    height = isPlaced ? own : 0.5f + SettingController::TapAreaPosition() / 10;
}

void AdjustTapAreaPositionController::OnDisabled() {
    BackKey::OnDisabled();
    if (isPlaced && settingController) settingController->OnUpdateCustomTapAreaPosition(height);
}

void AdjustTapAreaPositionController::Update() {
    constexpr float ABOVE_BANNER = 125, BELOW_MIDDLE = 150; // units that the arrows keep from the banner ad and from the middle
    BackKey::Update();
    Vec screen{float(Screen::Width()), float(Screen::Height())};
    // Both become shares of the screen's height. With a ratio of 0.16 on a screen of 1000 by 2000
    // pixels, the banner takes 0.16 * 1000 / 2000 = 0.08.
    float unit = Canvas::PixelsPerUnit() / screen.y, banner = BannerArea::heightDevideWidth * screen.x / screen.y;
    if (auto& touches = Input::Touches(); !touches.empty() && touches[0].phase <= Touch::STATIONARY) {
        float touched = 1 - touches[0].at.y / screen.y;
        // A touch outside this range is ignored, not moved to its edge, so a tap on a button
        // elsewhere leaves the arrows where they are.
        if (touched >= banner + ABOVE_BANNER * unit && touched <= 0.5f - BELOW_MIDDLE * unit) {
            height = touched;
            isPlaced = true;
        }
    }
    tapArea->SetWorldAt(Canvas::ToWorld(Vec{0.5f, 1 - height} * screen));
}

void AdjustTapAreaPositionController::OnClickApply() { object->SetActive(false); }
