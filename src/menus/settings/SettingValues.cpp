/*
 * Defines each setting as a table entry of plain functions, which SettingRow calls to show and
 * change it. The functions read and write SettingController and, where a change should be seen at
 * once, also pass it to the battle, the audio or the screen. Settings with a list of values go
 * round at its ends, while numbers stop at their limits. A flag is flipped by the row itself,
 * before its `change` is called.
 */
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

// Null while no song is being played, so callers test it, except where `isOffered` has already
// done so.
static GameController* Battle() { return GameController::THIS.Get(); }

// The index one step further, where the first value follows the last one. From -1, no value, a step leads to the first or the
// last.
static int Turn(int index, int step, std::size_t count) {
    int last = int(count) - 1, next = index + step;
    // With three values, 2 and a step of 1 give 0, and 0 and a step of -1 give 2. From -1, a step
    // of -1 makes -2 and so also leads to 2.
    if (next > last) return 0;
    return next < 0 ? last : next;
}

// Rounding after each step keeps the small errors of adding 0.1 as a float from piling up.
static float ToTenth(float value) { return std::nearbyint(value * 10) / 10; }
static std::string OneDecimal(float value) { return TextUtility::FormatDecimal(value, 1); }

// ---- sound
static void ChangeVolume(int by) {
    // ApplyVolume takes no level, so the new one has to be stored first.
    S::VolumeLevel.Set(std::clamp(S::VolumeLevel() + by, 0, S::MAX_VOLUME_LEVEL));
    S::ApplyVolume();
}

static void ChangeDelay(int by) {
    // Each output has its own delay, under \"\" or \"bluetooth\". It may be negative, down to the
    // same limit.
    const std::string& output = S::CurrentAudioOutputDeviceSelected;
    float most = GameConfig::MAX_LATENCY_AUDIO_TIME, step = GameConfig::ADJUST_LATENCY_TIME_STEP;
    S::SetTimeNoteDelay(std::clamp(S::GetTimeNoteDelay(output) + by * step, -most, most), output);
}

// ---- low, medium, high
static std::vector<std::string> LevelNames() { return {Translated("LOW"), Translated("MEDIUM"), Translated("HIGH")}; }

static std::string QualityText() {
    auto names = LevelNames();
    // A stored value beyond the list shows the last name. A negative one does too, since it
    // becomes a huge number as std::size_t.
    return names[std::min(std::size_t(S::Quality()), names.size() - 1)];
}

static void ChangeQuality(int by) { S::Quality.Set(Turn(S::Quality(), by, LevelNames().size())); }

// ---- the height of the receptors
static std::vector<std::string> TapAreaPositionNames() {
    std::vector<std::string> names = LevelNames();
    // The place in this list is the stored setting, so the player's own height has to stay last,
    // as entry 3, the PLACED_BY_PLAYER of SettingScreen. It is there only while a height is
    // stored: 0.254 reads \"25%\".
    if (float own = S::CustomTapAreaPosition(); own != S::NO_POSITION) names.push_back(Join(std::lround(own * 100), "%"));
    return names;
}

static std::string TapAreaPositionText() {
    auto names = TapAreaPositionNames();
    std::size_t setting = std::size_t(S::TapAreaPositionSetting());
    // Unlike the quality, a setting beyond the list falls back to the first name.
    return names[setting < names.size() ? setting : 0];
}

static void ChangeTapAreaPosition(int by) {
    // The list has three or four entries, so a step up from 2 leads to the player's own height if
    // there is one, otherwise to 0.
    S::TapAreaPositionSetting.Set(Turn(S::TapAreaPositionSetting(), by, TapAreaPositionNames().size()));
    if (Battle()) Battle()->rows.UpdateTapAreaPosition(0.5f);
}

// ---- the zoom of the stage
static void ChangeSongZoom(int by) {
    // Needs a battle with a song, which `isOffered` of \"MapZoomSetting\" ensures before the row
    // is shown. The zoom is stored per song and can't fall below 0.
    const std::string& song = Battle()->song->id;
    S::SetMapZoomSetting(song, std::max(0.f, ToTenth(S::GetMapZoomSetting(song) + float(by) / 10)));
}

// ---- language and frame rate
static std::string LanguageName() {
    std::size_t current = std::size_t(Language::Current());
    // A language without a configured name is shown by its code.
    return current < GameConfig::LANGUAGES_NAME.size() ? GameConfig::LANGUAGES_NAME[current] : Language::CurrentCode();
}

static void ChangeFPS(int by) {
    std::vector<int> options{30, 60};
    // A screen of 120 Hz adds 120 as a third choice; one of 59.94 Hz rounds to 60 and adds
    // nothing.
    if (int highest = int(std::lround(Screen::RefreshRate())); highest > 60) options.push_back(highest);
    auto now = std::ranges::find(options, S::FPS());
    // A stored rate may be missing from the options, such as 120 on a screen of 60 Hz. The index
    // is then -1, so a step up gives 30 and a step down 60.
    int index = now == options.end() ? -1 : int(now - options.begin());
    S::FPS.Set(options[Turn(index, by, options.size())]);
    S::SetFPS();
}

static bool IsDelayAdjustable() { return GameConfig::ADJUST_LATENCY_ENABLE >= 1; }

// An entry needs either `flag` or `text`, because SettingRow calls `text` without a check whenever
// there is no flag. Names have to be unique, as Find returns the first match. Lambdas here can't
// capture anything, since the fields are plain function pointers. Settings with just two values
// may ignore the direction of the step.
static const SettingValue SETTINGS[] = {
    {.name = "VolumeLevel", .text = [] { return Join(S::VolumeLevel()); }, .change = ChangeVolume},
    {.name = "isBgMusicOn", .flag = &S::isBgMusicOn, .change = [](int) { AudioManager2::Instance()->MusicOn(S::isBgMusicOn()); }},
    {.name = "isSfxOn", .flag = &S::isSfxOn, .change = [](int) { AudioManager2::Instance()->EffectOn(S::isSfxOn()); }},
    {.name = "AudioOutput",
     .text = [] { return Translated(S::CurrentAudioOutputDeviceSelected.empty() ? "Speaker" : "Bluetooth"); },
     .change = [](int) { S::CurrentAudioOutputDeviceSelected = S::CurrentAudioOutputDeviceSelected.empty() ? "bluetooth" : ""; },
     .isOffered = IsDelayAdjustable},
    {.name = "TimeNoteDelay",
     .text = [] { return TextUtility::FormatDecimal(S::GetTimeNoteDelay(S::CurrentAudioOutputDeviceSelected)) + "ms"; },
     .change = ChangeDelay,
     .isOffered = IsDelayAdjustable},
    {.name = "IsGunSFXOn",
     .flag = &S::IsGunSFXOn,
     .isOffered = [] { return Scenes::Exists(SceneNames::SCENE_GAME_SHOTTING_GAME); }},
    {.name = "isVibration",
     .flag = &S::isVibration,
     .change = [](int) { Haptics::isOn = S::isVibration(); },
     .isOffered = [] { return Haptics::lightImpact || Haptics::mediumImpact; }},

    {.name = "TapAreaPositionSetting", .text = TapAreaPositionText, .change = ChangeTapAreaPosition},
    {.name = "TapAreaTransparentEnabled",
     .flag = &S::TapAreaTransparentEnabled,
     .change =
         [](int) {
             if (Battle()) Battle()->rows.SetTapAreaTransparent();
         }},
    {.name = "PlayerSensitivity",
     .text = [] { return OneDecimal(S::PlayerSensitivity()); },
     .change = [](int by) { S::PlayerSensitivity.Set(std::clamp(ToTenth(S::PlayerSensitivity() + float(by) / 10), 0.5f, 10.f)); },
     .isOffered = [] { return Scenes::Exists(SceneNames::SCENE_GAME_PEBBLEHOP); }},
    {.name = "isDisplayOpNote", .flag = &S::isDisplayOpNote},
    {.name = "IsCombineNote", .flag = &S::IsCombineNote},
    {.name = "MultiNoteHitEffectEnable",
     .flag = &S::MultiNoteHitEffectEnable,
     .change =
         [](int) {
             if (Battle()) Battle()->musicController->levelData.SetupNoteMainOrSub();
         }},
    {.name = "IsShowNoteSplash", .flag = &S::IsShowNoteSplash},
    {.name = "IsTouchEffectRepeatingEnable", .flag = &S::IsTouchEffectRepeatingEnable},

    {.name = "IsShowHUD", .flag = &S::IsShowHUD},
    {.name = "IsShowRating", .flag = &S::IsShowRating},
    {.name = "IsShowCombo", .flag = &S::IsShowCombo},
    {.name = "IsShowSongLength", .flag = &S::IsShowSongLength},
    {.name = "IsShowFPS", .flag = &S::IsShowFPS},
    {.name = "isFlashLightEnable", .flag = &S::isFlashLightEnable},
    {.name = "IsCameraEffectEnable", .flag = &S::IsCameraEffectEnable},
    {.name = "CommonMapZoom",
     .text = [] { return OneDecimal(S::CommonMapZoom()); },
     .change = [](int by) { S::CommonMapZoom.Set(std::max(0.f, ToTenth(S::CommonMapZoom() + float(by) / 10))); }},
    {.name = "MapZoomSetting",
     .text = [] { return OneDecimal(S::GetMapZoomSetting(Battle()->song->id)); },
     .change = ChangeSongZoom,
     .isOffered = [] { return Battle() && Battle()->song; }},

    {.name = "CurrentLanguage",
     .text = LanguageName,
     .change = [](int by) { Language::SetCurrent(Turn(Language::Current(), by, GameConfig::LANGUAGES_CODE.size())); },
     .isOffered = [] { return GameConfig::SETTING_LANGUAGE_ENABLE >= 1; }},
    {.name = "Quality", .text = QualityText, .change = ChangeQuality},
    {.name = "FPS", .text = [] { return Join(S::FPS()); }, .change = ChangeFPS},
    {.name = "IsUseMainServer",
     .text = [] { return std::string(S::IsUseMainServer() ? "S1" : "S2"); },
     .change = [](int) { S::IsUseMainServer.Set(!S::IsUseMainServer()); }},
};

// The result points into the static table, so a row can keep it for good. An unknown name gives
// null.
const SettingValue* SettingValue::Find(const std::string& name) {
    auto found = std::ranges::find_if(SETTINGS, [&](auto& s) { return s.name == name; });
    return found == std::end(SETTINGS) ? nullptr : &*found;
}
