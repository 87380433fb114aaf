#include "menus/settings/SettingValues.h"
#include "audio/AudioManager2.h"
#include "battle/GameController.h"
#include "battle/MusicController.h"
#include "core/SceneNames.h"
#include "core/text/Language.h"
#include "core/text/TextTranslator.h"
#include "core/util/TextUtility.h"
#include "engine/Log.h"
#include "engine/Scenes.h"
#include "engine/platform/Haptics.h"
#include "engine/platform/Screen.h"
#include <algorithm>
#include <cmath>

using S = SettingController;

static GameController* Battle() { return GameController::THIS.Get(); }

// The next index in a circle of values. From -1, none of them, a step leads to the first or the last.
static int Turn(int index, int by, std::size_t count) {
    int last = int(count) - 1, next = index + by;
    return next > last || (index < 0 && by > 0) ? 0 : next < 0 ? last : next;
}

static float ToTenth(float value) { return std::nearbyint(value * 10) / 10; }
static std::string OneDecimal(float value) { return TextUtility::FormatDecimal(value, 1); }

// ---- sound
static void ChangeVolume(int by) {
    S::VolumeLevel.Set(std::clamp(S::VolumeLevel() + by, 0, S::MAX_VOLUME_LEVEL));
    S::ApplyVolume();
}

static void ChangeDelay(int by) {
    const std::string& output = S::CurrentAudioOutputDeviceSelected;
    float most = GameConfig::MAX_LATENCY_AUDIO_TIME, step = GameConfig::ADJUST_LATENCY_TIME_STEP;
    S::SetTimeNoteDelay(std::clamp(S::GetTimeNoteDelay(output) + by * step, -most, most), output);
}

// ---- low, medium, high
static std::vector<std::string> LevelNames() { return {Translated("LOW"), Translated("MEDIUM"), Translated("HIGH")}; }

static std::string QualityText() {
    auto names = LevelNames();
    return names[std::min(std::size_t(S::Quality()), names.size() - 1)];
}

static void ChangeQuality(int by) { S::Quality.Set(Turn(S::Quality(), by, LevelNames().size())); }

// ---- the height of the arrows
static std::vector<std::string> TapAreaPositionNames() {
    std::vector<std::string> names = LevelNames();
    if (float own = S::CustomTapAreaPosition(); own != S::NO_POSITION) names.push_back(Join(std::lround(own * 100), "%"));
    return names;
}

static std::string TapAreaPositionText() {
    auto names = TapAreaPositionNames();
    std::size_t setting = std::size_t(S::TapAreaPositionSetting());
    return names[setting < names.size() ? setting : 0];
}

static void ChangeTapAreaPosition(int by) {
    S::TapAreaPositionSetting.Set(Turn(S::TapAreaPositionSetting(), by, TapAreaPositionNames().size()));
    if (Battle()) Battle()->rows.UpdateTapAreaPosition(0.5f);
}

// ---- the zoom of the stage
static void ChangeSongZoom(int by) {
    const std::string& song = Battle()->song->id;
    S::SetMapZoomSetting(song, std::max(0.f, ToTenth(S::GetMapZoomSetting(song) + float(by) / 10)));
}

// ---- language and frame rate
static std::string LanguageName() {
    std::size_t current = std::size_t(Language::Current());
    return current < GameConfig::LANGUAGES_NAME.size() ? GameConfig::LANGUAGES_NAME[current] : Language::CurrentCode();
}

static void ChangeFPS(int by) {
    std::vector<int> options{30, 60};
    if (int highest = int(std::lround(Screen::RefreshRate())); highest > 60) options.push_back(highest);
    auto now = std::ranges::find(options, S::FPS());
    S::FPS.Set(options[Turn(now == options.end() ? -1 : int(now - options.begin()), by, options.size())]);
    S::SetFPS();
}

static bool IsDelayAdjustable() { return GameConfig::ADJUST_LATENCY_ENABLE >= 1; }

static const SettingValue SETTINGS[] = {
    {"VolumeLevel", nullptr, [] { return Join(S::VolumeLevel()); }, ChangeVolume},
    {"isBgMusicOn", &S::isBgMusicOn, nullptr, [](int) { AudioManager2::Instance()->MusicOn(S::isBgMusicOn()); }},
    {"isSfxOn", &S::isSfxOn, nullptr, [](int) { AudioManager2::Instance()->EffectOn(S::isSfxOn()); }},
    {"AudioOutput", nullptr, [] { return Translated(S::CurrentAudioOutputDeviceSelected.empty() ? "Speaker" : "Bluetooth"); },
     [](int) { S::CurrentAudioOutputDeviceSelected = S::CurrentAudioOutputDeviceSelected.empty() ? "bluetooth" : ""; },
     IsDelayAdjustable},
    {"TimeNoteDelay", nullptr,
     [] { return TextUtility::FormatDecimal(S::GetTimeNoteDelay(S::CurrentAudioOutputDeviceSelected)) + "ms"; }, ChangeDelay,
     IsDelayAdjustable},
    {"IsGunSFXOn", &S::IsGunSFXOn, nullptr, nullptr, [] { return Scenes::Exists(SceneNames::SCENE_GAME_SHOTTING_GAME); }},
    {"isVibration", &S::isVibration, nullptr, [](int) { Haptics::isOn = S::isVibration(); },
     [] { return Haptics::lightImpact || Haptics::mediumImpact; }},

    {"TapAreaPositionSetting", nullptr, TapAreaPositionText, ChangeTapAreaPosition},
    {"TapAreaTransparentEnabled", &S::TapAreaTransparentEnabled, nullptr,
     [](int) {
         if (Battle()) Battle()->rows.SetTapAreaTransparent();
     }},
    {"PlayerSensitivity", nullptr, [] { return OneDecimal(S::PlayerSensitivity()); },
     [](int by) { S::PlayerSensitivity.Set(std::clamp(ToTenth(S::PlayerSensitivity() + float(by) / 10), 0.5f, 10.f)); },
     [] { return Scenes::Exists(SceneNames::SCENE_GAME_PEBBLEHOP); }},
    {"isDisplayOpNote", &S::isDisplayOpNote},
    {"IsCombineNote", &S::IsCombineNote},
    {"MultiNoteHitEffectEnable", &S::MultiNoteHitEffectEnable, nullptr,
     [](int) {
         if (Battle()) Battle()->musicController->levelData.SetupNoteMainOrSub();
     }},
    {"IsShowNoteSplash", &S::IsShowNoteSplash},
    {"IsTouchEffectRepeatingEnable", &S::IsTouchEffectRepeatingEnable},

    {"IsShowHUD", &S::IsShowHUD},
    {"IsShowRating", &S::IsShowRating},
    {"IsShowCombo", &S::IsShowCombo},
    {"IsShowSongLength", &S::IsShowSongLength},
    {"IsShowFPS", &S::IsShowFPS},
    {"isFlashLightEnable", &S::isFlashLightEnable},
    {"IsCameraEffectEnable", &S::IsCameraEffectEnable},
    {"CommonMapZoom", nullptr, [] { return OneDecimal(S::CommonMapZoom()); },
     [](int by) { S::CommonMapZoom.Set(std::max(0.f, ToTenth(S::CommonMapZoom() + float(by) / 10))); }},
    {"MapZoomSetting", nullptr, [] { return OneDecimal(S::GetMapZoomSetting(Battle()->song->id)); }, ChangeSongZoom,
     [] { return Battle() && Battle()->song; }},

    {"CurrentLanguage", nullptr, LanguageName,
     [](int by) { Language::SetCurrent(Turn(Language::Current(), by, GameConfig::LANGUAGES_CODE.size())); },
     [] { return GameConfig::SETTING_LANGUAGE_ENABLE >= 1; }},
    {"Quality", nullptr, QualityText, ChangeQuality},
    {"FPS", nullptr, [] { return Join(S::FPS()); }, ChangeFPS},
    {"IsUseMainServer", nullptr, [] { return std::string(S::IsUseMainServer() ? "S1" : "S2"); },
     [](int) { S::IsUseMainServer.Set(!S::IsUseMainServer()); }},
};

const SettingValue* SettingValue::Find(const std::string& name) {
    auto found = std::ranges::find_if(SETTINGS, [&](auto& s) { return s.name == name; });
    return found == std::end(SETTINGS) ? nullptr : &*found;
}
