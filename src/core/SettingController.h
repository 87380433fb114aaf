#pragma once
#include "core/config/GameConfig.h"
#include "core/storage/StoredValue.h"
#include "engine/Event.h"

// What the player has set up on the settings screen. Language has the language, and AudioManager2 the volumes of music and
// effects.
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

    // Milliseconds by which sound comes late from an output, so that notes wait for it. Outputs: "" (the device's speaker) and
    // "bluetooth".
    static float GetTimeNoteDelay(const std::string& output);
    static void SetTimeNoteDelay(float milliseconds, const std::string& output);
    static std::string AudioOutputInUse();                      // "" or "bluetooth"
    inline static std::string CurrentAudioOutputDeviceSelected; // the output whose delay the settings screen shows

    // ---- what is seen in a battle
    inline static const Flag isDisplayOpNote{"isDisplayOpNote", true}; // shows the opponent's notes
    inline static const Flag isFlashLightEnable{"IsFlashLightEnable", true};
    inline static const Flag IsCameraEffectEnable{"IsCameraEffectEnable", true};
    inline static const Flag IsShowNoteSplash{"is_show_note_splash", true};
    // The touch effect repeats while a long note is held.
    inline static const Flag IsTouchEffectRepeatingEnable{"is_touch_effect_repeating", true};
    inline static const Flag TapAreaTransparentEnabled{"tap_area_transparent", true};

    // Off: rating, combo, frame rate and song length are hidden as well, whatever their own settings say.
    inline static const Flag IsShowHUD{"is_show_hud", true};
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

    // ---- playing
    // On easy and normal, notes that are close together become one.
    inline static const Flag IsCombineNote{"is_combine_note", true};
    inline static const Flag MultiNoteHitEffectEnable{"multi_note_hit_effect", true}; // notes hit together fade as one
    // Tile hop: how far the ball moves, as a factor of the finger's way.
    inline static const Measure PlayerSensitivity{"player_sensitivity", 2.7f};

    // Height of the receptors: 0 low, 1 medium, 2 high, 3 where the player has put them.
    inline static const Number TapAreaPositionSetting{"tap_area_position", [] { return GameConfig::TAP_AREA_POS_SETTING; }};
    static constexpr float NO_POSITION = -999;
    // Where the player has put the receptors: the part of the screen's height that lies below them. NO_POSITION: nowhere yet.
    static float CustomTapAreaPosition();
    static void SetCustomTapAreaPosition(float part);
    static float TapAreaPosition(); // the receptors' height above the middle of a screen that is 10 units high

    // ---- the device
    inline static const Number Quality{"setting_quality", [] { return GameConfig::DEFAULT_QUALITY_LEVEL; }};
    static int DefaultFPS(); // frames a second; at most the screen's refresh rate
    inline static const Number FPS{"setting_fps", DefaultFPS};
    inline static const Flag IsUseMainServer{"is_use_main_server", true}; // off: the backup server is asked first

    static void ApplySetting(); // passes the settings on to the device and to all sounds
    static void ApplyVolume() { onVolumeChanged.Raise(); }
    inline static Event<> onVolumeChanged;
    static void SetFPS();                 // passes the frame rate on to the device
    static void SettingDefaultLanguage(); // chooses the device's language, unless the player has chosen one
};
