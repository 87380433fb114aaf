/*
 * Plays music and effects through AudioManager2 and SoundEffects and reads the result off the
 * mixer's last sample. The clips have a constant level, so a single sample tells how loud they
 * are, and its sign tells which music is playing. Each test advances the engine in steps of 0.02
 * seconds with HeardAfter, because volumes and fades need time to take effect. The cases cover
 * volume settings, the limit on effects, fades, and music that returns with a scene.
 */
#include "audio/AudioManager2.h"
#include "audio/MusicTest.h"
#include "core/SettingController.h"
#include "core/util/SoundEffects.h"

class AudioManagerTest : public MusicTest {
protected:
    // What is heard of a clip of full loudness, once the mixer has got there.
    float HeardAfter(double seconds) {
        // The small margin allows for rounding: five times 0.02 may add up to slightly less than
        // 0.1, which would cause a sixth step.
        for (double passed = 0; passed < seconds - 1e-6; passed += 0.02) Engine::Step(0.02);
        // The clips stand at half of the full level, so doubling gives 1 for a clip at full
        // volume.
        return Heard() * 2;
    }

    // The scene needs a file before it can be loaded; an empty object is enough. The step lets the
    // manager notice the change.
    void Open(const std::string& scene) {
        Write(Join("scenes/", scene, ".json"), "{}");
        Scenes::Load(scene);
        Engine::Step(0.02);
    }

    AudioManager2* audio = AudioManager2::Instance();
    Asset<AudioClip> menu = Level(60), battle = Level(60, -0.5f), click = Level(0.5);
};

TEST_F(AudioManagerTest, EverythingIsAsLoudAsThePlayerWantsIt) {
    // Measures after 0.1 seconds and then waits 0.5 more, so that the half-second click has ended
    // before the next measurement.
    auto loudness = [this](auto play) {
        play();
        float heard = HeardAfter(0.1);
        audio->StopBGM();
        HeardAfter(0.5);
        return heard;
    };
    auto music = [this] { audio->PlayBGMusicTemp(menu, false); };
    auto effect = [this] { SoundEffects::Play(click); };
    // These are the volumes of a player who has set nothing: 0.3 for music and 0.5 for effects.
    EXPECT_NEAR(loudness(music), 0.3f, 1e-3);
    EXPECT_NEAR(loudness(effect), 0.5f, 1e-3);

    // Level 5 halves everything: an effect volume of 0.8 is heard as 0.4.
    SettingController::VolumeLevel.Set(5);
    SettingController::ApplySetting();
    audio->ChangeSFXVolume(0.8f);
    EXPECT_NEAR(loudness(effect), 0.4f, 1e-3);
    audio->EffectOn(false);
    audio->MusicOn(false);
    EXPECT_EQ(loudness(effect), 0);
    EXPECT_EQ(loudness(music), 0);
    // Switching on goes back to the first volumes and not to the 0.8 set above, so with the level
    // still at 5 the results are 0.5 / 2 = 0.25 and 0.3 / 2 = 0.15.
    audio->EffectOn(true);
    audio->MusicOn(true);
    EXPECT_NEAR(loudness(effect), 0.25f, 1e-3);
    EXPECT_NEAR(loudness(music), 0.15f, 1e-3);

    audio->EffectOn(false);
    audio->object->DestroyNow(); // as in the next run of the game
    // The group is turned up by hand, so that the silence expected below has to come from the new
    // manager reading the stored setting.
    Sound::SetGroupVolume(SoundEffects::GROUP, 1);
    audio = AudioManager2::Instance();
    EXPECT_EQ(loudness(effect), 0);
}

TEST_F(AudioManagerTest, AnEffectCanHaveAVolumeOfItsOwn) {
    WriteLevel(folder / "Audio/missnote1.mp3", 0.5);
    // A volume given with the call holds even while effects are switched off. The tolerance is
    // wider here because MP3 doesn't keep the level exactly.
    audio->EffectOn(false);
    SoundEffects::Play("missnote1", 0.1f);
    EXPECT_NEAR(HeardAfter(0.2), 0.1f, 0.01);
    SoundEffects::Play("none");
    EXPECT_EQ(errors, "AudioClip \"Audio/none\": there is no such sound\n");
}

TEST_F(AudioManagerTest, OnlySixEffectsAreHeardAtOnce) {
    // Each click adds 0.1, so the sum tells how many are heard: 20 at once would give 2, but the
    // result stays at 0.6.
    audio->ChangeSFXVolume(0.1f);
    for (int count : {6, 7, 20}) {
        for (int i = 0; i < count; i++) SoundEffects::Play(click);
        EXPECT_NEAR(HeardAfter(0.1), 0.6f, 1e-3) << count;
        EXPECT_EQ(HeardAfter(0.6), 0);
    }
}

TEST_F(AudioManagerTest, MusicFadesFromOnePieceToTheNext) {
    audio->ChangeBGMusicVolume(1);
    audio->PlayBGMusicTemp(menu, false);
    EXPECT_NEAR(HeardAfter(0.1), 1, 1e-3);
    audio->PlayBGMusicTemp(menu, true); // this piece plays already
    EXPECT_NEAR(HeardAfter(0.1), 1, 1e-3);

    audio->PlayBGMusicTemp(battle, true); // the battle's music is below zero, so that the two can be told apart
    float last = HeardAfter(0.06);
    EXPECT_NEAR(last, 0.26f, 0.03);
    // The level goes from 1 through 0 to -1 and must never rise on the way. A rise would mean that
    // the old piece came back or the new one jumped.
    for (int frame = 0; frame < 29; frame++) {
        float heard = HeardAfter(0.02);
        EXPECT_LE(heard, last + 1e-3) << frame;
        last = heard;
    }
    EXPECT_NEAR(HeardAfter(0.1), -1, 1e-3);
}

TEST_F(AudioManagerTest, TheLastRequestForMusicCounts) {
    // In `heard`, 1 stands for the menu's music, -1 for the battle's and 0 for silence.
    struct {
        const char* what;
        std::function<void()> wish; // what is asked for while the menu's music fades into the battle's
        float heard;
    } const cases[] = {
        {"stopped", [this] { audio->StopBGM(); }, 0},
        {"back", [this] { audio->PlayBGMusicTemp(menu, true); }, 1},
        {"at once", [this] { audio->PlayBGMusicTemp(menu, false); }, 1},
        {"once more", [this] { audio->PlayBGMusicTemp(battle, true); }, -1},
        {"nothing", [this] { audio->PlayBGMusicTemp(nullptr, true); }, 0},
        {"paused", [this] { audio->PauseBGM(); }, 0},
        {"paused and on", [this] { audio->PauseBGM(), audio->PlayBGM(); }, -1},
        {"held back", [this] { audio->PauseBGM(), audio->isHeldBack = true, audio->PlayBGMusic(menu, true); }, 0},
    };

    audio->ChangeBGMusicVolume(1);
    for (double after : {0.1, 0.4}) // while the old piece fades out, and while the new one fades in
        for (auto& c : cases) {
            // The last case leaves this flag set, and it would silence the music of the next
            // round.
            audio->isHeldBack = false;
            audio->PlayBGMusicTemp(menu, false);
            HeardAfter(0.1);
            audio->PlayBGMusicTemp(battle, true);
            HeardAfter(after);
            c.wish();
            // One second is enough for any fade to finish, so this is the level that remains.
            EXPECT_NEAR(HeardAfter(1), c.heard, 1e-3) << c.what << " after " << after;
            audio->StopBGM();
        }
}

TEST_F(AudioManagerTest, TheMenusHaveTheirMusicBack) {
    audio->ChangeBGMusicVolume(1);
    // PlayBGMusic sets the piece that menus return to, while PlayBGMusicTemp leaves it alone. If
    // the battle's music had replaced it, the level at the end would be -1.
    audio->PlayBGMusic(menu, false);
    audio->PlayBGMusicTemp(battle, false);
    audio->StopBGM();
    Open("Game");
    EXPECT_EQ(HeardAfter(1.5), 0);
    Open("ModeSelect5");
    // The music returns about a second after the scene has opened, not with its first frame.
    EXPECT_EQ(HeardAfter(0.9), 0);
    EXPECT_NEAR(HeardAfter(0.2), 1, 1e-3);

    audio->StopBGM();
    // The return is already waiting when StopBGM is called, and that call has to cancel it too.
    Open("Leaderboard");
    HeardAfter(0.5);
    audio->StopBGM(); // a song is started at once
    EXPECT_EQ(HeardAfter(1), 0);
}

TEST_F(AudioManagerTest, ObjectsSoundWhenTheyAreShownOrHidden) {
    WriteLevel(folder / "Audio/cheer.mp3", 0.3);
    WriteLevel(folder / "Audio/song.mp3", 11);
    audio->ChangeBGMusicVolume(1);
    audio->ChangeSFXVolume(1);
    SceneObject* object = Spawn(R"({ "active": false, "PlayOnActivate": { "soundFx": "cheer" },
        "PlaySoundOnActivate": { "timeDelay": 0.5, "listAudioClip": [ "Audio/song" ] },
        "PlaySoundOnDeactivate": { "listAudioClip": [ "Audio/cheer" ] } })");
    object->SetActive(true);
    EXPECT_NEAR(HeardAfter(0.2), 1, 0.05);
    // At 0.46 seconds the cheer of 0.3 seconds is over and the song with its delay of 0.5 hasn't
    // begun. The steps below go to 0.52, just past that delay.
    EXPECT_NEAR(HeardAfter(0.26), 0, 0.05);
    EXPECT_FALSE(audio->IsPlayingBGM());
    HeardAfter(0.06);
    EXPECT_TRUE(audio->IsPlayingBGM()); // long ones are music
    audio->StopBGM();
    object->SetActive(false);
    EXPECT_NEAR(HeardAfter(0.2), 1, 0.05);
    EXPECT_EQ(errors, "");
}
