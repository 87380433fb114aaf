/*
 * Settings are read through SettingController with nothing stored, with texts of the wrong kind,
 * and after a change. The fixture keeps them in a folder of its own and afterwards puts back what
 * ApplySetting changes outside of them. Some values follow from others, such as the HUD's parts
 * from the HUD, or from the configuration, the device's language or the height of the screen, and
 * the later tests go through these one by one.
 */
#include "core/SettingController.h"
#include "TestFolder.h"
#include "core/text/Language.h"
#include "engine/PerRun.h"
#include "engine/draw/Camera.h"
#include "engine/platform/Haptics.h"
#include "engine/ui/MenuTest.h"

class SettingsTest : public MenuTest {
protected:
    SettingsTest() { Settings::Open(data / "settings"); }

    ~SettingsTest() override {
        Settings::Open("");
        ForgetRun();
        // A test below switches the haptics off through ApplySetting, and this flag would stay off
        // for the tests that follow.
        Haptics::isOn = true;
    }

    // Every setting by its key, as another version of the game would have written it.
    static void StoreTexts() {
        // The value is text even where a number or a flag is expected. It must not be taken for 0
        // or false, so the defaults have to come out as if nothing were stored.
        for (const char* key : {"isSfxOn",
                                "isBgMusicOn",
                                "isVibration",
                                "isDisplayOpNote",
                                "is_show_rating",
                                "is_show_combo",
                                "is_show_note_splash",
                                "IsFlashLightEnable",
                                "IsCameraEffectEnable",
                                "is_show_fps",
                                "is_show_song_length",
                                "is_show_hud",
                                "isGunSFXOn",
                                "is_combine_note",
                                "tap_area_transparent",
                                "multi_note_hit_effect",
                                "is_touch_effect_repeating",
                                "is_use_main_server",
                                "volume_level",
                                "setting_quality",
                                "setting_fps",
                                "tap_area_position",
                                "custom_tap_area_position2",
                                "player_sensitivity",
                                "common_map_zoom",
                                "map_zoom_rain",
                                "timeNoteDelay",
                                "timeNoteDelaybluetooth",
                                "currentNoteDirection"})
            Settings::SetText(key, "0");
    }

    TestFolder data;
    using S = SettingController;
};

TEST_F(SettingsTest, BeginWithTheirDefaults) {
    // The first round has an empty store, the second has text under the keys; both must give the
    // same answers.
    for (bool areUnreadable : {false, true}) {
        if (areUnreadable) StoreTexts();
        for (auto* flag : {&S::isSfxOn, &S::isBgMusicOn, &S::isVibration, &S::isDisplayOpNote, &S::IsShowRating, &S::IsShowCombo,
                           &S::IsShowNoteSplash, &S::isFlashLightEnable, &S::IsCameraEffectEnable, &S::IsShowFPS,
                           &S::IsShowSongLength, &S::IsShowHUD, &S::IsGunSFXOn, &S::IsCombineNote, &S::TapAreaTransparentEnabled,
                           &S::MultiNoteHitEffectEnable, &S::IsTouchEffectRepeatingEnable, &S::IsUseMainServer})
            EXPECT_TRUE((*flag)());
        EXPECT_EQ(S::CurrentVolume(), 1);
        EXPECT_EQ(S::Quality(), 2);
        EXPECT_EQ(S::FPS(), 60); // the rate of this screen
        EXPECT_EQ(S::TapAreaPositionSetting(), 1);
        // This value says that the player hasn't chosen a place, so it can't be used as a height.
        EXPECT_EQ(S::CustomTapAreaPosition(), S::NO_POSITION);
        EXPECT_EQ(S::PlayerSensitivity(), 2.7f);
        EXPECT_EQ(S::GetMapZoomSetting("rain"), 1);
        EXPECT_EQ(S::GetTimeNoteDelay(""), 0);
        // The delay is stored for each kind of sound output, whose name is added to the key:
        // "timeNoteDelay" and "timeNoteDelaybluetooth".
        EXPECT_EQ(S::GetTimeNoteDelay("bluetooth"), 400);
    }
}

TEST_F(SettingsTest, OneSettingFollowsFromAnother) {
    // The four parts keep their own settings, which are on by default, but none is shown while the
    // whole HUD is off.
    S::IsShowHUD.Set(false);
    EXPECT_FALSE(S::IsShowRatingStatus() || S::IsShowComboStatus() || S::IsShowFPSStatus() || S::IsShowSongLengthStatus());
    S::CommonMapZoom.Set(1.5f);
    // A map with a zoom of its own uses that, 0.8 for "rain"; "neon" has none and gets the common
    // 1.5.
    S::SetMapZoomSetting("rain", 0.8f);
    EXPECT_EQ(S::GetMapZoomSetting("rain"), 0.8f);
    EXPECT_EQ(S::GetMapZoomSetting("neon"), 1.5f);
    // A delay may be negative, and a change for one output leaves the other at its default.
    S::SetTimeNoteDelay(-30, "");
    EXPECT_EQ(S::GetTimeNoteDelay(""), -30);
    EXPECT_EQ(S::GetTimeNoteDelay("bluetooth"), 400);
    // The player hasn't chosen a quality, so the default is looked up in the configuration at the
    // time of asking and follows a later change.
    GameConfig::DEFAULT_QUALITY_LEVEL = 1;
    EXPECT_EQ(S::Quality(), 1);
    S::isVibration.Set(false);
    S::ApplySetting();
    EXPECT_FALSE(Haptics::isOn);
}

TEST_F(SettingsTest, ANewPlayerReadsInTheLanguageOfTheDevice) {
    const char* before = std::getenv("LANG");
    // A copy, because setenv may make the pointer from getenv invalid.
    std::string old = before ? before : "";

    // A language is matched by its first part if need be: zh_TW gets the Chinese that there is,
    // and Dutch, which isn't offered, falls back to English.
    constexpr struct {
        const char *device, *shown;
    } CASES[] = {{"es_ES.UTF-8", "es"}, {"zh_TW.UTF-8", "zh-CN"}, {"nl_NL.UTF-8", "en"}};

    for (auto& c : CASES) {
        // Each round needs a player without a stored language, since a stored one wins over the
        // device's, as the check after the loop shows.
        Settings::DeleteAll();
        setenv("LANG", c.device, 1);
        S::ApplySetting();
        EXPECT_EQ(Language::CurrentCode(), c.shown);
    }
    // LANG is still Dutch here, which would give English if the choice were overruled.
    Language::SetCurrent(5);
    S::ApplySetting();
    EXPECT_EQ(Language::Current(), 5) << "the player has chosen";
    Language::SetCurrent(Language::ENGLISH);
    // A variable that wasn't set is removed again, not left behind empty.
    before ? setenv("LANG", old.c_str(), 1) : unsetenv("LANG");
}

TEST_F(SettingsTest, TheLineLiesWhereThePlayerWantsIt) {
    // Stores the choice and reads the height that follows from it, so the calls below depend on
    // their order and on what else is stored by then.
    auto heightAt = [&](int setting) {
        S::TapAreaPositionSetting.Set(setting);
        return S::TapAreaPosition();
    };
    EXPECT_EQ(heightAt(0), -4.5f);
    EXPECT_EQ(heightAt(1), -2.9f);
    EXPECT_EQ(heightAt(2), -2);
    EXPECT_EQ(heightAt(3), -4.5f);                        // the player hasn't chosen a place yet
    Settings::SetFloat("custom_tap_area_position2", 300); // older versions stored pixels of the screen, which is 1280 high here
    EXPECT_NEAR(heightAt(3), -2.65f, 1e-4);
    // On a screen of half the height 300 pixels would be 300 / 640, about 0.47 of it, instead of
    // 300 / 1280, about 0.23. The line must stay where it was all the same.
    Screen::Resize(360, 640);
    EXPECT_NEAR(heightAt(3), -2.65f, 1e-4);
    Screen::Resize(720, 1280);
    // With places of the player's own switched off, the stored one is passed over and the height
    // is that of a player who hasn't chosen.
    GameConfig::CUSTOM_TAP_AREA_POSITION_ENABLE = 0;
    EXPECT_EQ(heightAt(3), -4.5f);
}
