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
    inline static const Number VolumeLevel{"volume_level", MAX_VOLUME_LEVEL}; // master volume, 0 to MAX_VOLUME_LEVEL
    static float CurrentVolume() { return float(VolumeLevel()) / MAX_VOLUME_LEVEL; }

    // Milliseconds by which sound comes late; notes wait for it. Each output has its own delay: "" is the device's speaker, the
    // other one is "bluetooth".
    static float GetTimeNoteDelay(const std::string& output);
    static void SetTimeNoteDelay(float milliseconds, const std::string& output);
    static std::string AudioOutputInUse();
    inline static std::string CurrentAudioOutputDeviceSelected; // the output whose delay the settings screen shows

    // ---- what is seen in a battle
    inline static const Flag isDisplayOpNote{"isDisplayOpNote", true};
    inline static const Flag isFlashLightEnable{"IsFlashLightEnable", true};
    inline static const Flag IsCameraEffectEnable{"IsCameraEffectEnable", true};
    inline static const Flag IsShowNoteSplash{"is_show_note_splash", true};
    // The touch effect repeats while a long note is held.
    inline static const Flag IsTouchEffectRepeatingEnable{"is_touch_effect_repeating", true};
    inline static const Flag TapAreaTransparentEnabled{"tap_area_transparent", true};

    inline static const Flag IsShowHUD{"is_show_hud", true}; // off hides rating, combo, frame rate and song length, too
    inline static const Flag IsShowRating{"is_show_rating", true};
    inline static const Flag IsShowCombo{"is_show_combo", true};
    inline static const Flag IsShowFPS{"is_show_fps", true};
    inline static const Flag IsShowSongLength{"is_show_song_length", true};
    static bool IsShowRatingStatus() { return IsShowHUD() && IsShowRating(); }
    static bool IsShowComboStatus() { return IsShowHUD() && IsShowCombo(); }
    static bool IsShowFPSStatus() { return IsShowHUD() && IsShowFPS(); }
    static bool IsShowSongLengthStatus() { return IsShowHUD() && IsShowSongLength(); }

    inline static const Measure CommonMapZoom{"common_map_zoom", 1}; // stage zoom for songs without their own
    static float GetMapZoomSetting(const std::string& song);
    static void SetMapZoomSetting(const std::string& song, float zoom);

    // ---- how it plays
    inline static const Flag IsCombineNote{"is_combine_note", true}; // notes that are close together, on easy and normal
    inline static const Flag MultiNoteHitEffectEnable{"multi_note_hit_effect", true}; // notes hit together fade as one
    // Tile hop: how far the ball moves, as a factor of the finger's way.
    inline static const Measure PlayerSensitivity{"player_sensitivity", 2.7f};

    // Height of the receptors: 0 low, 1 medium, 2 high, 3 where the player has put them.
    inline static const Number TapAreaPositionSetting{"tap_area_position", [] { return GameConfig::TAP_AREA_POS_SETTING; }};
    static constexpr float NO_POSITION = -999;
    static float CustomTapAreaPosition(); // share of the screen's height below the receptors
    static void SetCustomTapAreaPosition(float part);
    static float TapAreaPosition(); // the receptors' height above the middle of a screen that is 10 units high

    // ---- the device
    inline static const Number Quality{"setting_quality", [] { return GameConfig::DEFAULT_QUALITY_LEVEL; }};
    static int DefaultFPS(); // at most the screen's refresh rate
    inline static const Number FPS{"setting_fps", DefaultFPS};
    inline static const Flag IsUseMainServer{"is_use_main_server", true}; // off: the backup server is asked first

    static void ApplySetting(); // to the device and to all sounds
    static void ApplyVolume() { onVolumeChanged.Raise(); }
    inline static Event<> onVolumeChanged;
    static void SetFPS();
    static void SettingDefaultLanguage(); // takes the device's language, unless the player has chosen another
};
