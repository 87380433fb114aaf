/*
 * Tests the battles in which the song stops at the player's next note until a touch comes, and the
 * choice of singers and songs around them. A test opens a scene with a source of touches, either a
 * Drummer or nobody, and steps the engine while it compares clock, music and voices. Drum plays a
 * whole part and checks that no note was missed. LevelContext::triedSinger is shared with the menu
 * and names the singer whose best score is kept, so it is set before the battle opens.
 */
#include "audio/MusicPlayer.h"
#include "battle/SongTest.h"
#include "core/LevelContext.h"
#include "core/storage/PlayerDataKeys.h"
#include "engine/Time.h"
#include "engine/sound/AudioSource.h"
#include "menus/songs/SongUnlock.h"
#include "modes/charactertest/CharacterConfig.h"
#include "modes/charactertest/CharacterDetailUI.h"
#include "modes/charactertest/CharacterTestSongUI.h"
#include "modes/charactertest/ListCharacterController.h"
#include "modes/charactertest/NextNoteBattle.h"
#include "modes/charactertest/SongPart.h"
#include "songs/Change.h"
#include "songs/CurrentPlay.h"
#include "stage/MapData.h"
#include "stage/cast/Character.h"
#include "stage/cosmetics/SelectedCharacterResource.h"
#include <set>

// One finger that taps evenly and looks at no note.
class Drummer : public TouchSource {
public:
    Drummer(double seconds, Vec at) : seconds(seconds), at(at) {}

    void Read(const Battle&, double until, std::vector<BattleTouch>& touches) override {
        // At most one tap a call. Adding the interval instead of setting it keeps the beat even:
        // if 0.01 is left and the frame lasts 0.02, the next tap is due in 0.07 instead of 0.08
        // seconds. The first comes after one second.
        if ((left -= Time::dt) > 0) return;
        left += seconds;
        touches.push_back({until, 0, BattleTouch::BEGAN, at});
        touches.push_back({until, 0, BattleTouch::ENDED, at});
    }

private:
    double seconds, left = 1;
    Vec at;
};

class NextNoteTest : public SongTest {
protected:
    void Open(const char* scene, std::function<std::unique_ptr<TouchSource>()> source) {
        GameController::makeTouchSource = std::move(source);
        ChoosePart(20, 36);
        Load("rooftop-relay", "normal", scene);
    }

    // The cast isn't checked, so this may be called just after one of the scenes with a
    // NextNoteBattle has been opened.
    static NextNoteBattle& Game() { return static_cast<NextNoteBattle&>(*GameController::THIS); }

    static int CountNotes() {
        return int(std::ranges::count(Game().musicController->levelData.boxes, false, &BoxBaseData::isSkip));
    }

    static int CountSounds() {
        int playing = 0;
        for (auto* source : Scenes::FindAll<AudioSource>()) playing += source->IsPlaying() && source->group != "music";
        return playing;
    }

    // Whoever drums: how long it takes, and that every note is played.
    double Drum(const char* scene, double seconds, Vec at) {
        Open(scene, [=] { return std::make_unique<Drummer>(seconds, at); });
        double time = 0;
        // A song that waits for good would hang the test, so it is given up after 200 seconds. The
        // check of gameState then fails.
        for (; time < 200 && !DirectPlay::IsOver(); time += 0.02) Engine::Step(0.02);
        EXPECT_EQ(Game().gameState, GameController::PRE_GAME_OVER);
        EXPECT_EQ(Game().Score().TotalNote(), CountNotes());
        EXPECT_EQ(Game().Score().missCount, 0);
        return time;
    }
};

TEST_F(NextNoteTest, TheWholeMelodyIsSungAsFastOrSlowlyAsOneFingerWants) {
    LevelContext::triedSinger = "owl";
    double slow = Drum("GameCharTestSimulator", 0.6, {1, 4}); // touches on the upper half of the screen count, too
    int notes = CountNotes();
    EXPECT_GT(notes, 30);
    EXPECT_EQ(Counts(), Join(notes, " 0 0 0 0"));
    EXPECT_TRUE(Game().HasEarnedCoins());
    double fast = Drum("GameCharTestSimulator", 0.08, {1, 4});
    EXPECT_EQ(Counts(), Join(notes, " 0 0 0 0"));
    // The taps come 7.5 times as often, but a third is enough: some time isn't shortened by
    // touches, such as the second before the first tap.
    EXPECT_LT(fast, slow / 3);
    EXPECT_FALSE(Game().HasEarnedCoins()) << "drumming earns no coins";

    // Each singer has a best score of his own.
    EXPECT_EQ(PlayerDataKeys::GetHighScore(GameMode::CharacterTest, "owl_rooftop-relay"), Game().Score().points);
    EXPECT_EQ(PlayerDataKeys::GetHighScore(GameMode::CharacterTest, "fox_rooftop-relay"), 0);
}

TEST_F(NextNoteTest, ATouchThatMakesANoteComeIsNeverBad) {
    for (double seconds : {0.1, 0.25, 0.7}) {
        Drum("GameCharTestSimulatorV2", seconds, {0, -3});
        EXPECT_EQ(Game().Score().badCount, 0) << seconds;
    }
}

TEST_F(NextNoteTest, ASongWaitsAtItsNextNoteAlsoAfterALongFrameAndAPause) {
    for (const char* scene : {"GameCharTestSimulator", "GameCharTestSimulatorV2"}) {
        SCOPED_TRACE(scene);
        Screen::Resize(900, 900);
        Open(scene, Nobody);
        NextNoteBattle& game = Game();
        EXPECT_GT(game.mapData->object->scale.x, 0) << "the stage has room on any screen";
        Wait(3);
        // One frame of half a second could carry the song past the note, yet it must stand exactly
        // at the note's start.
        Engine::Step(0.5);
        Wait(1);
        ASSERT_TRUE(game.NextNote());
        double start = game.NextNote()->boxBaseData->start_time;
        // Clock, music and note must agree on the place, and nothing but the music's own source
        // may still be playing. It is asked again after the pause, as resuming must not end the
        // wait for a touch.
        auto waits = [&] {
            EXPECT_EQ(game.gameState, GameController::PAUSE_TUTORIAL);
            EXPECT_NEAR(game.clock.songTime, start, 0.001);
            EXPECT_NEAR(game.musicController->GetCurrentTimePlay(), start, 0.001);
            EXPECT_NEAR(game.NextNote()->ahead, 0, 0.01);
            EXPECT_EQ(CountSounds(), 0);
        };
        waits();
        game.PauseGame();
        Wait(0.5);
        game.ResumeGame();
        Wait(3);
        waits();

        game.touchReader->Handle({start, 0, BattleTouch::BEGAN, {0, -3}});
        Wait(0.1);
        EXPECT_EQ(game.gameState, GameController::PLAYING);
        EXPECT_NEAR(game.musicController->GetCurrentTimePlay(), start + 0.1, 0.03) << "the song goes on from the note's start";
        EXPECT_GT(CountSounds(), 0);
    }
}

TEST_F(NextNoteTest, TheOpponentIsHeardFromEachTouchToTheNextNote) {
    Open("GameCharTestSimulatorV2", [] { return std::make_unique<Drummer>(0.5, Vec{0, -3}); });
    NextNoteBattle& game = Game();
    MusicPlayer& player = *game.musicController->musicPlayer;
    // Open asks for "normal", but this scene plays the hard chart.
    EXPECT_EQ(CurrentPlay::ins->gameDifficultMode(), DifficultMode::hard);
    int heard = 0, waited = 0;
    while (!DirectPlay::IsOver()) {
        Engine::Step(1. / 60);
        EXPECT_EQ(player.instrumentalSource->volume, 0);
        if (game.gameState == GameController::PAUSE_TUTORIAL) {
            waited++;
            EXPECT_EQ(player.voiceSource->volume, 0);
        }
        const BoxBase* next = game.NextNote();
        // The voice has to be silent shortly before the note arrives, not just once the song
        // stands still. After the last note there is no next one.
        bool isAboutToCome = next && next->ahead < 0.1f;
        if (isAboutToCome) EXPECT_EQ(player.voiceSource->volume, 0) << game.clock.songTime;
        heard += player.voiceSource->volume > 0;
    }
    // Both are counted in frames, so the voice must sound for more than a second in all. A song
    // that is silent throughout would pass the checks in the loop.
    EXPECT_GT(heard, 60);
    EXPECT_GT(waited, 20);
}

TEST_F(NextNoteTest, APartOfASongHasWholeTurnsOfThePlayer) {
    std::vector<BoxBaseData> chart;
    for (int turn = 0; turn < 5; turn++) // each of 10 seconds: five notes of the player's, then the opponent's
        for (int i = 0; i < 10; i++) {
            BoxBaseData& note = chart.emplace_back();
            note.start_time = float(turn * 10 + i);
            note.mustHitSection = i < 5;
            note.turnIndex = turn;
        }

    // A part begins with a turn and ends with the player's last note in one. From 0, both 12 and
    // 18 seconds give two turns, up to the note at 14, without the opponent's notes from 15 to 19.
    // Place 0.3 begins one turn later, place 1 takes the last two turns, and 99 seconds take the
    // whole song.
    struct {
        float seconds, place, from, to;
    } const cases[] = {{18, 0, 0, 14}, {18, 0.3f, 10, 24}, {18, 1, 30, 44}, {12, 0, 0, 14}, {99, 0.5f, 0, 44}};

    for (auto& [seconds, place, from, to] : cases) {
        SongPart part = SongPart::Choose(chart, seconds, place);
        EXPECT_EQ(Join(part.from, " ", part.to), Join(from, " ", to)) << seconds << " " << place;
    }
    EXPECT_EQ(SongPart::Choose({}, 45, 0.5f).to, 0);
}

TEST_F(NextNoteTest, ASongIsOpenedForOneSinger) {
    GameConfig::NUMBER_ADS_TO_UNLOCK_SONG = 1;
    Scenes::Load("ModeSelect5");
    Wait(0.1);
    LevelController::ins->SetGameMode(GameMode::CharacterTest);
    auto& list = *Scenes::Root()->GetBelow<ListCharacterController>(true);
    // The list and what lies above it are switched on, up to but without the root.
    for (SceneObject* above = list.object; above != Scenes::Root(); above = above->Parent()) above->SetActive(true);
    auto isOpen = [&](const CharacterData& singer) {
        list.OnChosen(singer);
        Wait(0.1);
        return list.detail->listSongContainer->object->GetBelow<CharacterTestSongUI>()->info.isUnlocked;
    };
    const std::vector<CharacterData>& singers = CharacterConfig::All();
    EXPECT_FALSE(isOpen(singers[0]));
    PlayerDataKeys::SetPlayerCoin(500);
    // No singer is named here: the song is opened for the one chosen last, so the call of isOpen
    // for the first singer has to come before it.
    SongUnlock::Buy(*LevelController::ins->listSong[0], GameMode::CharacterTest);
    EXPECT_FALSE(isOpen(singers[1]));
    EXPECT_TRUE(isOpen(singers[0]));

    list.LoadListCharacter(); // which opens others, too
    EXPECT_EQ(LevelContext::triedSinger, singers[0].characterID);
    GameConfig::UNLOCK_CHARACTER_ID_DEFAULT = singers[1].characterID;
    PlayerDataKeys::SetCharacterOwned(singers[0].characterID, false);
    // The first singer is still the one being tried but is no longer owned, so loading the list
    // must change to the new default.
    list.LoadListCharacter();
    EXPECT_EQ(LevelContext::triedSinger, singers[1].characterID) << "nobody is tried who is still locked";
}

TEST_F(NextNoteTest, EveryoneOfTheCastCanBeTriedWithHisOwnVoice) {
    std::set<std::string> cast, tried;
    // Those whose id begins with "default-" are left out. Comparing the two sets finds a singer
    // missing from the list as well as one in it who isn't in the cast.
    for (CharacterRole role : CHARACTER_ROLES)
        for (auto& singer : SelectedCharacterResource::Instance()->GetCollection(role)->characterResources)
            if (!singer.id.starts_with("default-")) cast.insert(singer.id);
    for (auto& singer : CharacterConfig::All()) {
        tried.insert(singer.characterID);
        EXPECT_TRUE(Resources::Template("cast/" + singer.characterID)->Get<Character>()->SoundFontClip) << singer.characterID;
    }
    EXPECT_EQ(tried, cast);
}
