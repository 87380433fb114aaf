/*
 * Writes the game's version and the frame rate into a text, once in each refresh interval of real
 * time while it is shown.
 */
#include "battle/display/FpsCounter.h"
#include "core/SettingController.h"
#include "engine/Log.h"
#include "engine/Time.h"
#include "engine/draw/Text.h"
#include "songs/CurrentPlay.h"

COMPONENT(FpsCounter, Component);

void FpsCounter::Describe(Fields& fields) { fields(FIELD(_fpsText))(FIELD(_hudRefreshRate)); }
void FpsCounter::Start() { ShowFPS(SettingController::IsShowFPSStatus()); }

void FpsCounter::ShowFPS(bool on) {
    isShown = on;
    SetShown(_fpsText, on);
}

void FpsCounter::Update() {
    // A frame time of 0 must not get as far as the division below.
    if (!isShown || Time::real <= nextRefresh || Time::realDt <= 0) return;
    bool isWide = CurrentPlay::ins && CurrentPlay::ins->IsPCMode();
    // The rate comes from the latest frame alone: 0.02 seconds give 50. The 0.01 keeps a value
    // just short of a whole number, such as 59.995, from being cut to 59.
    _fpsText->text = Join("v", GameConfig::GAME_VERSION_STR, isWide ? "\nFPS: " : " FPS: ", int(1 / Time::realDt + 0.01f));
    nextRefresh = Time::real + double(_hudRefreshRate);
}
