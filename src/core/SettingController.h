#pragma once
#include "core/config/GameConfig.h"
#include "core/storage/StoredValue.h"
#include "engine/Event.h"

// What the player has set up on the settings screen. The language is set by Language, the volumes of music and effects by
// AudioManager2.
struct SettingController {
    using Flag = StoredValue<bool>;
    using Number = StoredValue<int>;
    using Measure = StoredValue<float>;

    // ---- sound and touch
    inline static const Flag isSfxOn{"isSfxOn", true};
    inline static const Flag isBgMusicOn{"isBgMusicOn", true};
    inline static const Flag IsGunSFXOn{"isGunSFXOn", true};
    inline static const Flag isVibration{"isVibration", true};
    static constexpr int MAX_VOLUME_LEVEL = 10;
    inline static const Number VolumeLevel{"volume_level", MAX_VOLUME_LEVEL}; // of everything
    static float CurrentVolume() { return float(VolumeLevel()) / MAX_VOLUME_LEVEL; }

    // Milliseconds by which the sound comes late, so that notes wait for it. It is kept for each way in which sound leaves the
    // device: "" is its speaker, the other one "bluetooth".
    static float GetTimeNoteDelay(const std::string& output);
    static void SetTimeNoteDelay(float milliseconds, const std::string& output);
    static std::string AudioOutputInUse();
    inline static std::string CurrentAudioOutputDeviceSelected; // whose delay the settings screen shows

    // ---- what is seen in a battle
    inline static const Flag isDisplayOpNote{"isDisplayOpNote", true};
    inline static const Flag isFlashLightEnable{"IsFlashLightEnable", true};
    inline static const Flag IsCameraEffectEnable{"IsCameraEffectEnable", true};
    inline static const Flag IsShowNoteSplash{"is_show_note_splash", true};
    inline static const Flag IsTouchEffectRepeatingEnable{"is_touch_effect_repeating", true}; // while a long note is held
    inline static const Flag TapAreaTransparentEnabled{"tap_area_transparent", true};

    inline static const Flag IsShowHUD{"is_show_hud", true}; // without it none of the next four is shown
    inline static const Flag IsShowRating{"is_show_rating", true};
    inline static const Flag IsShowCombo{"is_show_combo", true};
    inline static const Flag IsShowFPS{"is_show_fps", true};
    inline static const Flag IsShowSongLength{"is_show_song_length", true};
    static bool IsShowRatingStatus() { return IsShowHUD() && IsShowRating(); }
    static bool IsShowComboStatus() { return IsShowHUD() && IsShowCombo(); }
    static bool IsShowFPSStatus() { return IsShowHUD() && IsShowFPS(); }
    static bool IsShowSongLengthStatus() { return IsShowHUD() && IsShowSongLength(); }

    inline static const Measure CommonMapZoom{"common_map_zoom", 1}; // of the stage, for songs that have none of their own
    static float GetMapZoomSetting(const std::string& song);
    static void SetMapZoomSetting(const std::string& song, float zoom);

    // ---- how it plays
    inline static const Flag IsCombineNote{"is_combine_note", true};                  // on easy and normal
    inline static const Flag MultiNoteHitEffectEnable{"multi_note_hit_effect", true}; // notes hit together fade as one
    inline static const Measure PlayerSensitivity{"player_sensitivity", 2.7f};        // of the ball that hops over tiles

    // The line's height: 0 low, 1 medium, 2 high, 3 where the player has put it himself.
    inline static const Number TapAreaPositionSetting{"tap_area_position", [] { return GameConfig::TAP_AREA_POS_SETTING; }};
    static constexpr float NO_POSITION = -999;
    static float CustomTapAreaPosition(); // the part of the screen's height that lies below
    static void SetCustomTapAreaPosition(float part);
    static float TapAreaPosition(); // units above the middle of a screen that is 10 units high

    // ---- the device
    inline static const Number Quality{"setting_quality", [] { return GameConfig::DEFAULT_QUALITY_LEVEL; }};
    static int DefaultFPS(); // no more than the screen shows
    inline static const Number FPS{"setting_fps", DefaultFPS};
    inline static const Flag IsUseMainServer{"is_use_main_server", true}; // else the backup server comes first

    static void ApplySetting(); // to the device and to all that sounds
    static void ApplyVolume() { onVolumeChanged.Raise(); }
    inline static Event<> onVolumeChanged; // for music, ads and whatever else has a volume
    static void SetFPS();
    static void SettingDefaultLanguage(); // that of the device, until the player has chosen one
};
