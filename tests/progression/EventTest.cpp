/*
 * Follows an event through its rounds by moving the clock: when it is open, which songs it shows,
 * and how its weekly rewards are won, claimed and carried over. Weeks are won directly through
 * SongSeries without playing a song, and EventProgress then reads and claims what has been stored.
 * An event must be selected before its page is loaded and before progress is made from the current
 * event, which OpenPage() does. Further tests bring in a downloaded catalogue and check the ways
 * into and out of the event's page.
 */
#include "bake/Baker.h"
#include "bake/Bundle.h"
#include "core/text/TextTranslator.h"
#include "core/ui/Toast.h"
#include "engine/data/Files.h"
#include "engine/draw/Text.h"
#include "menus/banners/LocalAdsBannerController.h"
#include "menus/hub/ModeSelectController.h"
#include "progression/MenuOfPlayer.h"
#include "progression/events/EventController.h"
#include "progression/events/EventProgress.h"
#include "progression/events/RegularEventButtonController.h"
#include "songs/Change.h"
#include "songs/LevelController.h"
#include "songs/SongSeries.h"
#include <algorithm>
#include <filesystem>
#include <fstream>

// The night market, which comes again every two weeks.
class EventTest : public MenuOfPlayer {
protected:
    // The clock is set before the level controller is made, so that it starts on a day when the
    // event is open.
    EventTest() {
        SetClock("2026-06-03 12:00");
        level = (new SceneObject("LevelController", Scenes::KeptRoot()))->Add<LevelController>();
        Step(1);
    }

    // Needs an open event, as the result is dereferenced unchecked.
    EventDataMaster Present() const { return *Catalogue::ins->eventService.GetActiveEventByType(RegularEventType::REGULAR); }

    EventController& OpenPage() {
        Catalogue::ins->eventService.SelectCurrentEvent(Present().eventId);
        Scenes::Load("EventRegular");
        Step(3);
        return *Scenes::Find<EventController>();
    }

    // The week is chosen first, since passing takes no number and goes by the current one.
    void Win(int week) {
        level->currentWeek = week;
        SongSeries::ins->StartGame(GameMode::EventMode, "");
        SongSeries::ins->PassEventWeek();
    }

    LevelController* level;
};

TEST_F(EventTest, ComesAgainWithAnIdOfItsOwn) {
    EventDataMaster now = Present();
    EXPECT_TRUE(now.eventId.starts_with("night-market-"));
    DateTime end = *DateTime::Parse(now.endTime);
    // One second before its end the event is still the same round; a week after the end the next
    // round is open under another id.
    DateTime::SetClock(end.Plus(-1));
    EXPECT_EQ(Present().eventId, now.eventId);
    DateTime::SetClock(end.Plus(7 * 86400));
    EXPECT_NE(Present().eventId, now.eventId);
    EXPECT_EQ(Catalogue::ins->eventService.GetActiveEventWeekIds().size(), 3u);
}

TEST_F(EventTest, SongsOfAClosedEventAreInFreePlayAndNotInTheStory) {
    for (bool isOpen : {true, false}) {
        SetClock(isOpen ? "2026-06-03 12:00" : "2026-06-07 12:00");
        EXPECT_EQ(Catalogue::ins->eventService.GetActiveEvents().empty(), !isOpen);
        for (GameMode mode : {GameMode::FreePlay, GameMode::StoryMode, GameMode::StoryModeNoteUp}) {
            level->SetGameMode(mode);
            level->UpdateListSong();
            // The count is compared with a bool, so the song must be there exactly once in free
            // play after the event has closed, and not at all in the other cases.
            EXPECT_EQ(std::ranges::count(level->listSong, "dumpling-steam", &Song::id), !isOpen && mode == GameMode::FreePlay)
                << NameOf(mode);
        }
    }
}

TEST_F(EventTest, RewardsThatWereNotCollectedComeWithTheNextRound) {
    OpenPage();
    Win(0);
    Win(1);
    // Week 0 is collected here, so only the reward of week 1 is left over for the visits below.
    EventProgress(*Catalogue::ins->eventService.currentEvent).HandleReceiveReward(0);

    struct {
        const char* time;
        // On the 7th the event is closed and no round has followed, so nothing comes. On the 13th
        // the next round is open and brings the reward, and a minute later there is none left.
        bool isGiven;
    } const visits[] = {{"2026-06-07 12:00", false}, {"2026-06-13 12:00", true}, {"2026-06-13 12:01", false}};

    for (auto& visit : visits) {
        SetClock(visit.time);
        int before = Worth();
        EventProgress::CollectFromPastRounds(Catalogue::ins->eventService);
        EXPECT_EQ(Worth() > before, visit.isGiven) << visit.time;
    }
}

TEST_F(EventTest, AWeeksRewardsAreGivenOnceInEachRound) {
    // The same weekday two weeks apart, so the second pass meets a new round in which week 0 can
    // be won and claimed afresh.
    for (const char* time : {"2026-06-03 12:00", "2026-06-17 12:00"}) {
        SetClock(time);
        EventController* page = &OpenPage();
        EventProgress progress(*Catalogue::ins->eventService.currentEvent);
        EXPECT_FALSE(progress.HasRewardToClaim()) << time;
        // Claiming before the week is won must neither pay nor mark the reward as taken, or
        // CanClaim() below would be false.
        progress.HandleReceiveReward(0);
        Win(0);
        EXPECT_TRUE(progress.CanClaim(0));
        page = &OpenPage(); // the player comes from the result
        int before = Worth();
        page->OnClickNext();
        int worth = Worth();
        EXPECT_GT(worth, before) << "the button collects rewards before it plays";
        EXPECT_EQ(Scenes::Find<EventController>(), page);
        progress.HandleReceiveReward(0);
        // In the first pass this is the time already set. In the second it falls back into the
        // earlier round, and the reward just taken must not be paid again.
        SetClock("2026-06-03 12:00"); // the clock is set back
        Step(2);
        progress.HandleReceiveReward(0);
        EXPECT_EQ(Worth(), worth);
        page->OnClickQuit();
    }
}

TEST_F(EventTest, ADownloadedEventBringsItsOwnRewardsPicturesAndTexts) {
    // Lays out the new content as files, which are then baked into a bundle in the game's own
    // folder and loaded from there. The event has no times and is open all the same, and the file
    // for "events/None" isn't written, so the second week's reward can't be read.
    auto write = [this](const char* file, const char* text) {
        std::filesystem::path path = folder / Join("new/", file);
        std::filesystem::create_directories(path.parent_path());
        std::ofstream(path) << text;
    };
    write("songs/SongData.json", R"({ "listSong": [{ "id": "a", "weekId": "w" }, { "id": "b", "weekId": "x" }],
        "eventDataMasters": [{ "eventId": "fair", "eventName": "Fair of the fairs", "eventWeeksData": [
            { "weekId": "w", "rewards": "events/Gift" }, { "weekId": "x", "rewards": "events/None" }] }] })");
    write("progression/events/Gift.json", R"({ "listRewardData": [{ "num": 7, "icon": "events/Cup" }] })");
    write("progression/events/Cup.svg", "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 9 9'><path d='M0,0H9V9Z'/></svg>");
    write("core/TextTranslator.json", R"({ "Fair of the fairs": { "en": "The fair" }, "Play": { "en": "Pay" } })");
    std::filesystem::create_directories(Files::Folder());
    bake::BakeBundle(folder / "new", Files::Folder() + "/catalogue");
    level->PrepareListSong(SongData::LoadBundle("catalogue"));
    EXPECT_EQ(Translated(Present().eventName), "The fair");
    EXPECT_EQ(Translated("Play"), "Play") << "a catalogue changes none of the game's own texts";
    OpenPage();
    EventProgress progress(*Catalogue::ins->eventService.currentEvent);
    for (int week : {0, 1}) Win(week);
    EventController& page = OpenPage(); // the player comes from the result
    // The page has already met the unreadable reward while opening, so three more frames must add
    // nothing to the log.
    std::string told = log;
    Step(3);
    EXPECT_EQ(log, told) << "what can't be read is told once, not with each frame";
    ASSERT_EQ(progress.RewardsOf(0).size(), 1u);
    EXPECT_TRUE(progress.RewardsOf(0)[0].icon);
    int coins = PlayerDataKeys::GetPlayerCoin();
    for (int i = 0; i < 2; i++) progress.HandleReceiveReward(i);
    // The 7 coins are those of Gift; claiming the second week adds nothing and leaves it unmarked.
    EXPECT_EQ(PlayerDataKeys::GetPlayerCoin(), coins + 7);
    EXPECT_TRUE(progress.IsReceived(0));
    EXPECT_FALSE(progress.IsReceived(1)) << "the second reward can't be had";
    page.OnClickQuit();
}

TEST_F(EventTest, OpensItsWeeksOneAfterAnotherAndKeepsThemOpen) {
    OpenPage();
    EventProgress progress(*Catalogue::ins->eventService.currentEvent);
    // Weeks 0 and 1 are won twice, out of order. Repeats neither add to the 3 finished weeks nor
    // take the later ones back.
    for (int week : {0, 1, 0, 2, 1}) Win(week);
    EXPECT_EQ(progress.FinishedWeeks(), 3);
    Change(&PlayChoices::isBotPlay, true);
    EXPECT_EQ(level->GetWeekSong(2).size(), 1u);
}

TEST_F(EventTest, ThePlayersOwnDifficultyComesBackAfterAnEvent) {
    CurrentPlay::ins->ChooseDifficulty(DifficultMode::hell);
    OpenPage().OnClickNext();
    // The play starts some time after the click, so wait for the scene, but at most 600 frames.
    for (int i = 0; i < 600 && Scenes::ActiveName() != "Game"; i++) Step(1);
    EXPECT_EQ(CurrentPlay::ins->gameDifficultMode(), DifficultMode::easy);
    EXPECT_EQ(level->GetCurrentSong()->id, "paper-lanterns");
    OpenPage();
    // The event plays its song on easy without losing the player's choice of hell, which is back
    // once the page is opened again.
    EXPECT_EQ(CurrentPlay::ins->gameDifficultMode(), DifficultMode::hell);
}

TEST_F(EventTest, ThePosterOfAnEndedEventSaysSo) {
    GameConfig::LOCAL_ADS_BANNER_ENABLE = 1;
    OpenPage(); // the player has been on the event's page before
    Scenes::Load("ModeSelect5");
    Step(3);
    // The event ends while the hub is already on the screen, so its poster and buttons were made
    // for an open event and have to ask again when clicked.
    SetClock("2026-06-07 12:00");
    Scenes::Find<LocalAdsBannerItemController>()->OnClick();
    Scenes::Find<RegularEventButtonController>(true)->OnClick();
    Scenes::Find<ModeSelectController>()->OnClickRegularEvent();
    // Long enough for a wrongly started change of scene to happen before the name is checked.
    Step(120);
    EXPECT_EQ(Scenes::ActiveName(), "ModeSelect5");
    std::string told;
    for (Toast* toast : Scenes::KeptRoot()->GetAllBelow<Toast>()) told += toast->label->text;
    EXPECT_TRUE(told.starts_with("This event has ended")) << told;
}

TEST_F(EventTest, WithoutAnEventItsPageLeadsToTheHub) {
    // Loaded without OpenPage(), so no event has been selected, although one is open by the clock.
    Scenes::Load("EventRegular");
    Step(5);
    EXPECT_EQ(Scenes::ActiveName(), "ModeSelect5");
    EXPECT_TRUE(log.find("error: Event data null error") != log.npos) << log;
}
