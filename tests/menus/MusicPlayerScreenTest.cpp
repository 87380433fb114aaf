/*
 * Drives the music player of the hub through whole engine frames, and checks which song follows
 * which and when the menus' own music gives way to it. Nothing moves unless a test steps the
 * engine, so loading, playing and fading all happen inside Step. A song loads over several frames;
 * a test that needs its sound therefore starts it, calls AwaitSong, and only then seeks, pauses or
 * leaves. Ends of songs are reached by moving the progress slider rather than by waiting for the
 * whole song.
 */
#include "menus/musicplayer/MusicPlayerScreen.h"
#include "audio/AudioManager2.h"
#include "audio/MusicPlayer.h"
#include "battle/SongTest.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/ui/Toast.h"
#include "engine/debug/Script.h"
#include "engine/platform/Input.h"
#include "engine/ui/Slider.h"
#include "flow/Interstitial.h"
#include "songs/Catalogue.h"

class MusicPlayerScreenTest : public SongTest {
protected:
    MusicPlayerScreenTest() {
        Interstitial::Show = [](bool) -> RoutineOf<bool> {
            ads++;
            co_return false;
        };
        // The counter is static and outlives each test, so it starts again from zero here.
        ads = 0;
        PlayerDataKeys::isLoginBonusShown = true; // the calendar doesn't come in between
        Scenes::Load("ModeSelect5");
        // 90 frames of 1/60 s give the hub one and a half seconds to settle before a test touches
        // it.
        Step(90);
    }

    ~MusicPlayerScreenTest() override { Interstitial::Show = before; }

    static void Step(int frames) {
        while (frames-- > 0) Engine::Step(1. / 60);
    }

    // Valid only while the hub is loaded: ins is empty once another scene has replaced it.
    static MusicPlayerScreen& Player() { return *MusicPlayerScreen::ins; }

    // Waits at most 2000 frames, about 33 seconds of game time. The assertion needs a void
    // function, and its failure ends this helper, not the calling test.
    static void AwaitSong() {
        for (int frame = 0; frame < 2000 && !Player().IsPlaying(); frame++) Step(1);
        ASSERT_TRUE(Player().IsPlaying());
    }

    static bool IsMenuHeard() { return AudioManager2::Instance()->IsPlayingBGM(); }

    inline static int ads = 0;
    // Member initialisers run before the constructor's body, so this still takes the hook that was
    // there before the counting one replaced it.
    decltype(Interstitial::Show) before = Interstitial::Show;
};

TEST_F(MusicPlayerScreenTest, TheSongsStandInARingOrComeByChance) {
    const SongList& songs = Catalogue::ins->listAllSong;
    // With three songs or more, the second and the last are different, so a step forwards can't be
    // mistaken for a step backwards.
    ASSERT_GT(songs.size(), 2u);
    SongRef first = songs.front(), last = songs.back();
    using M = MusicPlayerScreen;
    // Without a current song, a step forwards begins at the front of the list and a step backwards
    // at its end.
    EXPECT_EQ(M::Choose({}, 1, false), first);
    EXPECT_EQ(M::Choose({}, -1, false), last);
    EXPECT_EQ(M::Choose(first, 1, false), songs[1]);
    EXPECT_EQ(M::Choose(first, -1, false), last);
    EXPECT_EQ(M::Choose(last, 1, false), first);
    // A draw by chance must leave out the current song. With three songs, a draw that could repeat
    // it would pass all 50 rounds only about once in 600 million runs.
    for (int draw = 0; draw < 50; draw++) EXPECT_NE(M::Choose(first, 1, true), first);
}

TEST_F(MusicPlayerScreenTest, ASongLeadsToTheNextOrIsRepeated) {
    SongRef first = Catalogue::ins->listAllSong.front(), last = Catalogue::ins->listAllSong.back();
    Player().Play(last);
    AwaitSong();
    double length = Player().musicPlayer->GetLength();
    Player().songPlayProgress->SetValue(float(length)); // as if a finger moved the slider to its end
    Step(2);
    // The slider's end doesn't mean the song's very end: the player stops about 0.4 s before it,
    // so the song still finishes by itself.
    EXPECT_NEAR(Player().musicPlayer->GetTime(), length - 0.4, 0.1);
    // Half a second is longer than the 0.4 s that are left, so the song runs out and the ring
    // leads from the last one to the first.
    Step(30);
    EXPECT_EQ(Player().currentSong, first);
    // Passing on by itself shows no ad, while the press on the button below asks for one.
    EXPECT_EQ(ads, 0);
    Player().OnClickButtonPrevious();
    EXPECT_EQ(Player().currentSong, last);
    EXPECT_EQ(ads, 1);

    // The button goes from all to none and then to one, hence two presses.
    for (int i = 0; i < 2; i++) Player().OnClickButtonRepeatMusic(); // from repeating all songs to repeating one
    AwaitSong();
    // The length measured above still holds, because the previous button has brought back the same
    // song.
    Player().songPlayProgress->SetValue(float(length));
    Step(60);
    EXPECT_EQ(Player().currentSong, last);
    EXPECT_TRUE(Player().IsPlaying());
    // Of the 60 frames about 24 finish the old round, so a repeated song can't have got beyond two
    // seconds.
    EXPECT_LT(Player().musicPlayer->GetTime(), 2);
}

TEST_F(MusicPlayerScreenTest, TheMenusAreSilentForAsLongAsTheirPlayerIsHeard) {
    EXPECT_TRUE(IsMenuHeard());
    Player().OnClickButtonShow();
    // The key has to go down and up again to count as a press. It must close the panel alone and
    // not reach the hub behind it.
    for (bool isDown : {true, false}) Input::PutKey(Input::BACK, isDown);
    Step(60);
    EXPECT_FALSE(Player().backKey->IsActive());
    EXPECT_TRUE(MusicPlayerScreen::ins) << "the hub was left";
    EXPECT_TRUE(IsMenuHeard()) << "nothing was played";
    Player().OnClickButtonPlay();
    EXPECT_FALSE(IsMenuHeard());
    // Hiding the panel must not cancel the loading: the song is expected to start all the same.
    Player().OnClickButtonHide(); // the song is still loading
    AwaitSong();
    // A menu may ask for its music at any time; while the player is heard, that request must stay
    // without effect.
    AudioManager2::Instance()->PlayBGMusic(Resources::Load<AudioClip>("Audio/homeLoop"), true);
    Step(60);
    EXPECT_FALSE(IsMenuHeard());
    Player().OnClickButtonShow();
    Player().OnClickButtonPause();
    Step(30);
    // A pause isn't enough to bring the menus' music back while the panel is open, since the
    // player may go on at once. It returns when the panel closes over a paused song.
    EXPECT_FALSE(IsMenuHeard());
    Input::Put({0, Touch::BEGAN, {270, 40}, 0}); // a touch beside the panel
    Step(2);
    EXPECT_TRUE(IsMenuHeard());
}

TEST_F(MusicPlayerScreenTest, TheMenusAreHeardAgainOnceTheSongHasEndedOrTheHubIsLeft) {
    Player().OnClickButtonPlay();
    // The pause has to be remembered until the loading is over, or the song would start by itself
    // within the next 60 frames.
    Player().OnClickButtonPause(); // before the song is loaded
    Step(60);
    EXPECT_FALSE(Player().IsPlaying());
    Player().OnClickButtonPlay();
    AwaitSong();
    Player().OnClickButtonRepeatMusic(); // from repeating all songs to repeating none
    Player().songPlayProgress->SetValue(float(Player().musicPlayer->GetLength()));
    Step(60);
    EXPECT_TRUE(IsMenuHeard()) << "the song has ended, and nobody sees the panel";

    Player().OnClickButtonPlay();
    AwaitSong();
    // The song is playing when the hub goes. Its screen must hand the sound back to the menus on
    // the way out, as nothing is left to do it later.
    Scenes::Load("Home");
    Step(60);
    EXPECT_TRUE(IsMenuHeard());
    EXPECT_FALSE(MusicPlayerScreen::ins);
}

TEST_F(MusicPlayerScreenTest, WithTheMenusMusicOffASongIsHeardButNotInADelayTest) {
    auto follow = [](const char* script) {
        Result followed = Script(script).Run();
        EXPECT_TRUE(followed) << followed.error;
    };
    // The highest absolute sample of two seconds of output, so it measures what is really mixed
    // and not what a volume setting says.
    auto loudest = [] {
        float peak = 0;
        for (int frame = 0; frame < 120; frame++) {
            Step(1);
            for (float sample : Sound::LastFrame()) peak = std::max(peak, std::abs(sample));
        }
        return peak;
    };
    follow("tap Settings\ntap SettingScreen/Music\ntap SettingScreen/Close");
    ASSERT_EQ(AudioManager2::musicVolume(), 0);
    Player().Play(LevelController::ins->GetSong("rooftop-relay"));
    AwaitSong();
    Player().musicPlayer->ChangeTime(30);
    // The menus' music volume is zero here; a song scaled by it would give a peak of zero.
    EXPECT_GT(loudest(), 0.3f);
    // Both kinds of delay test need silence around them: the song stops while one runs and goes on
    // after the settings are closed.
    for (const char* test : {"Measure it with a bell", "Measure it with a song"}) {
        follow(Join("tap Settings\ntap \"", test, "\"\n+2 wait Done").c_str());
        EXPECT_FALSE(Player().IsPlaying()) << test;
        follow("tap Done\ntap SettingScreen/Close");
        EXPECT_TRUE(Player().IsPlaying()) << test;
    }
}

TEST_F(MusicPlayerScreenTest, APreviewThatCannotBeHadIsAskedForAgain) {
    SongRef song = Catalogue::ins->listAllSong.front();
    // An address on the own machine where a connection is expected to fail, so the test needs no
    // network.
    song->musicPreviewAssetUrl = "http://127.0.0.1:1/preview.mp3";
    ISongPreview::ins->Preview(song);
    auto awaitError = [this] {
        for (int frame = 0; frame < 2000 && errors.empty(); frame++) Step(1);
        // Reads the errors and empties them in one step, so the second call can only succeed
        // through a new failure.
        return std::exchange(errors, "").find("preview.mp3") != errors.npos;
    };
    EXPECT_TRUE(awaitError());
    EXPECT_FALSE(Player().IsPlaying());
    EXPECT_TRUE(Scenes::Find<Toast>());
    // The failed preview must not be remembered as final: pressing play sends the request again,
    // which shows in a second error.
    Player().OnClickButtonPlay();
    EXPECT_TRUE(awaitError());
    Player().OnClickButtonHide();
    EXPECT_TRUE(IsMenuHeard());
}
