/*
 * Turns stored settings into values that the device and the battle can use. ApplySetting passes
 * language, vibration, frame rate and volume on, while the other methods are asked when needed.
 * Latency and stage zoom are kept under keys built from the output or the song, each with its own
 * default.
 */
#include "core/SettingController.h"
#include "core/text/Language.h"
#include "engine/platform/BluetoothAudioDetector.h"
#include "engine/platform/Device.h"
#include "engine/platform/FramePacer.h"
#include "engine/platform/Haptics.h"
#include "engine/platform/Screen.h"
#include <algorithm>
#include <cmath>

void SettingController::ApplySetting() {
    SettingDefaultLanguage();
    Haptics::isOn = isVibration();
    SetFPS();
    ApplyVolume();
}

void SettingController::SetFPS() { FramePacer::targetRate = FPS(); }

void SettingController::SettingDefaultLanguage() {
    if (Settings::Has("CurrentLanguage")) return;
    std::string language = Device::Language();
    auto& codes = GameConfig::LANGUAGES_CODE;
    // The device's "zh" is looked up as "zh-CN". The place in the list is the language's number,
    // so the order of the codes matters.
    auto found = std::ranges::find(codes, language == "zh" ? "zh-CN" : language);
    Language::SetCurrent(found == codes.end() ? Language::ENGLISH : int(found - codes.begin()));
}

// Rounded, not cut off: a screen with 59.94 Hz counts as 60.
int SettingController::DefaultFPS() { return std::min(GameConfig::DEFAULT_FPS, int(std::lround(Screen::RefreshRate()))); }

static StoredValue<float> NoteDelay(const std::string& output) {
    return {"timeNoteDelay" + output,
            output.empty() ? GameConfig::DEFAULT_LATENCY_TIME : GameConfig::DEFAULT_LATENCY_BLUETOOTH_TIME};
}

float SettingController::GetTimeNoteDelay(const std::string& output) { return NoteDelay(output)(); }
void SettingController::SetTimeNoteDelay(float milliseconds, const std::string& output) { NoteDelay(output).Set(milliseconds); }

std::string SettingController::AudioOutputInUse() {
    return GameConfig::ADJUST_LATENCY_ENABLE >= 1 && BluetoothAudioDetector::IsBluetoothOutput() ? "bluetooth" : "";
}

static StoredValue<float> MapZoom(const std::string& song) { return {"map_zoom_" + song, SettingController::CommonMapZoom()}; }
float SettingController::GetMapZoomSetting(const std::string& song) { return MapZoom(song)(); }
void SettingController::SetMapZoomSetting(const std::string& song, float zoom) { MapZoom(song).Set(zoom); }

// ---- the receptors' height
static const StoredValue<float> OWN_POSITION{"custom_tap_area_position2", SettingController::NO_POSITION};

float SettingController::CustomTapAreaPosition() {
    constexpr float HIGHEST = 0.5f;
    float own = OWN_POSITION();
    // Shares of the height never exceed 1, so a larger value must be pixels: 480 on a screen 1920
    // high becomes 0.25. Storing the result makes this happen once. NO_POSITION is negative and
    // passes through unchanged.
    if (own > 1) { // an older version of the game has stored it in pixels
        own = std::min(own / float(Screen::Height()), HIGHEST);
        OWN_POSITION.Set(own);
    }
    return GameConfig::CUSTOM_TAP_AREA_POSITION_ENABLE >= 1 ? own : NO_POSITION;
}

void SettingController::SetCustomTapAreaPosition(float part) { OWN_POSITION.Set(part); }

float SettingController::TapAreaPosition() {
    int setting = TapAreaPositionSetting();
    float own = CustomTapAreaPosition();
    // Measured from the middle and cut to hundredths of a unit: 0.25 gives -2.5, and 0.5 gives 0.
    // Setting 3 without a position of the player's own ends at the low height below.
    if (setting == 3 && own != NO_POSITION) return std::trunc((own - 0.5f) * 1000) / 100;
    if (setting == 2) return GameConfig::LINE_POS_Y_HIGH;
    return setting == 1 ? GameConfig::LINE_POS_Y : GameConfig::LINE_POS_Y_LOW;
}
