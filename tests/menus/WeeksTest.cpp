/*
 * Checks how weeks are listed, leafed through, opened and heard, first on the bare rows and then
 * in the story's page. The page, its list and the level each have an idea of the current week, and
 * much here makes sure that they agree after quick presses, searches and returns from songs.
 * Several tests count frames between presses, because music and stage follow with a delay once the
 * player stays on a week. Unlocked weeks and scores are set before the page that shows them is
 * opened.
 */
#include "songs/Weeks.h"
#include "audio/AudioManager2.h"
#include "core/ui/HighScore.h"
#include "engine/draw/Animator.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioSource.h"
#include "engine/ui/InputField.h"
#include "menus/HomeTest.h"
#include "menus/hub/ModeSelectController.h"
#include "menus/weeks/ModListUI.h"
#include "menus/weeks/ModRows.h"
#include "menus/weeks/WeekSelect.h"
#include "menus/weeks/WeekSelectItem.h"

// Rows as "0 1 2", weeks of one mod each as letters: "aabc" are the weeks 0 and 1 of mod a, 2 of b and 3 of c.
static std::string Told(const ModRows::Rows& rows) {
    // Gives the numbers of the weeks, not of the rows, so a folded mod shows as a gap: "0 2 3"
    // lacks week 1.
    std::string told;
    for (auto& row : rows) told += Join(told.empty() ? "" : " ", row.week);
    return told;
}

TEST(ModRowsTest, AModUnfoldsItsWeeks) {
    // A mod starts folded, as its first week. Choosing a week unfolds its mod, and choosing the
    // same week twice running folds it again: "33" and "355" end folded, while "354" stays open
    // because 4 follows 5. Several mods may be open at once, as after "30". An unknown week, 9,
    // changes nothing, and neither does a mod with a single week.
    struct {
        const char *mods, *chosen, *rows; // the weeks chosen one after another
    } cases[] = {{"aabccc", "", "0 2 3"},         {"aabccc", "3", "0 2 3 4 5"}, {"aabccc", "33", "0 2 3"},
                 {"aabccc", "5", "0 2 3 4 5"},    {"aabccc", "355", "0 2 3"},   {"aabccc", "354", "0 2 3 4 5"},
                 {"aabccc", "30", "0 1 2 3 4 5"}, {"aabccc", "9", "0 2 3"},     {"abc", "11", "0 1 2"}};

    for (auto& c : cases) {
        ModRows::Rows weeks;
        for (const char* mod = c.mods; *mod; mod++) {
            WeekInfo week;
            week.week = int(weeks.size());
            week.modId = *mod;
            weeks.push_back(week);
        }
        ModRows::Rows rows = ModRows::OfMods(weeks);
        int selected = -1;
        for (const char* chosen = c.chosen; *chosen; chosen++) {
            int week = *chosen - '0';
            // The exchange stores the new week and yields the one before, so the last argument is
            // true when the same week is chosen twice in succession. With -1 at the start the
            // first choice never counts as a repetition.
            ModRows::Choose(rows, weeks, week, week == std::exchange(selected, week));
        }
        EXPECT_EQ(Told(rows), c.rows) << c.mods << ", " << c.chosen;
    }
}

class WeeksTest : public HomeTest {
protected:
    void OpenStory() {
        Follow(R"(
            tap "Tap to start"
            tap "Story"
            wait StoryMode/Place)");
        Step(30);
    }

    static WeekSelect& Page() { return *WeekSelect::ins; }

    static std::string Title() { return Page().currentWeek->text; }

    // Lines that are switched off are passed over, as they may still hold the text of another
    // week.
    static std::string SongsShown() {
        std::string shown;
        for (auto& track : Page().currentItem->listTrack)
            if (track->object->IsActive()) shown += track->text + "; ";
        return shown;
    }
};

TEST_F(WeeksTest, PageAndListStandOnTheSameWeekHoweverQuicklyTheyAreLeafed) {
    OpenStory();
    EXPECT_EQ(Title(), "ULLA");
    for (int pressed : {1, 2, 3, 4, -1, -2}) {
        // No frame passes between these presses, so each comes while the page is still busy with
        // the one before.
        for (int i = 0; i < std::abs(pressed); i++) pressed > 0 ? Page().NextWeek() : Page().PrevWeek();
        Step(60);
        // What is expected comes from the level's own week, so the test holds wherever the presses
        // lead, even past an end of the list.
        SongList songs = level->GetWeekSong(level->currentWeek);
        std::string names;
        for (auto& song : songs) names += song->songName + "; ";
        EXPECT_EQ(SongsShown(), names) << pressed;
        EXPECT_EQ(ModListUI::ins->selectedWeek, level->currentWeek);
        // More than one child would mean that the poster of a week passed by was left behind.
        EXPECT_EQ(Page().tWeekItemHolder->Children().size(), 1u);
    }
    Follow(R"(tap "Irma")");
    EXPECT_EQ(Title(), "IRMA");
    Follow("tap Opponent/Hips");
    EXPECT_EQ(Page().currentItem->character->animator->State(), "Hey") << "the singer greets back";
}

TEST_F(WeeksTest, AWeekSaysWhetherItIsOpenAndHowWellItWent) {
    // The second week gets a score while it is still locked, so lock and score must show side by
    // side, and the first week must show neither score nor an old one.
    PlayerDataKeys::SaveHighScore(GameMode::StoryMode, "week-badger", 12480);
    OpenStory();
    EXPECT_FALSE(Page().highScore->object->IsActive());
    Page().NextWeek();
    EXPECT_TRUE(Page().gLockWeek->IsActive());
    EXPECT_TRUE(Page().highScore->object->IsActive());
    Follow(R"(tap "Rooftop Relay")");
    // Enough frames for a song to start, if the tap had wrongly been accepted.
    Step(120);
    EXPECT_TRUE(Page().IsActive()) << "the week is locked";
    Weeks::UnlockWeek(1, GameMode::StoryMode);
    // The page is left and opened again so that it takes notice of the unlocked week.
    Follow(R"(
        back
        tap "Story"
        tap "Tin Roof Thunder")");
    Step(120);
    EXPECT_TRUE(Page().IsActive()) << "a week doesn't begin with its second song";
    Follow(R"(
        tap "Rooftop Relay"
        wait Pause)");
    EXPECT_EQ(level->GetCurrentSong()->id, "rooftop-relay") << "a week begins with its first song";
}

TEST_F(WeeksTest, AStoryReopensWhereItWasLeftUnlessASongHasLedElsewhere) {
    GameConfig::CUSTOM_SONG_OPTION_ENABLE = 1;
    for (int week : {1, 2}) Weeks::UnlockWeek(week, GameMode::StoryMode);
    OpenStory();
    EXPECT_EQ(Title(), "IRMA") << "the story opens at its furthest open week";
    // Bodo is chosen, then a song of the free play is begun and left. Its way home leads to the
    // free play's list, and the story must still remember Bodo rather than its furthest week.
    Follow(R"(
        tap "Bodo"
        back
        tap "Free play"
        tap "Sound Check"
        tap Pause
        tap PauseMenu/Home
        wait FreePlay/Songs
        back
        tap "Story"
        wait StoryMode/Place)");
    EXPECT_EQ(Title(), "BODO");
    Follow(R"(
        back
        tap "Free play"
        tap Open/Options
        tap SongOptions/Story
        wait StoryMode/Place)");
    EXPECT_EQ(Title(), "ULLA") << "the story opens at the singer of the list's first song";
    Follow(R"(
        back
        tap "Story")"); // nothing lies over the poster
}

TEST_F(WeeksTest, EachStoryHasItsOwnWeeks) {
    // With no song for rising notes week 1 has nothing to offer in that story. The rows then read
    // "0 2": the weeks that remain keep their numbers.
    for (auto& song : level->GetWeekSong(1)) song->hasNoteUpMode = false;
    OpenStory();
    EXPECT_EQ(Told(ModListUI::ins->items), "0 1 2");
    Follow("back");
    Step(30);
    ModeSelectController::ins->OnClickMode("StoryModeNoteUp");
    EXPECT_EQ(Told(ModListUI::ins->items), "0 2");
}

TEST_F(WeeksTest, AWeekIsHeardOnceThePlayerStaysOnIt) {
    AudioManager2& audio = *AudioManager2::Instance();
    std::string heard; // one piece after another
    auto listen = [&](int frames) {
        for (int i = 0; i < frames; i++) {
            Step(1);
            std::string now = audio.IsPlayingBGM() ? audio.bgmSource->clip->name : "-";
            // A piece is added when it differs from the last one heard, and silence counts as a
            // piece called "-". Each piece has a space before it, hence the leading space in what
            // is expected.
            if (!heard.ends_with(now)) heard += " " + now;
        }
    };
    OpenStory();
    SceneObject& next = *Scenes::FindObject("StoryMode")->Find("Panel/Next");
    listen(120);
    // Four presses, 30 frames apart, are too quick for any of these weeks to be heard.
    for (int press = 0; press < 4; press++) {
        Tap(next);
        listen(30);
    }
    EXPECT_EQ(heard, " homeLoop tutorial_Inst") << "leafing alone begins nothing";
    listen(240);
    EXPECT_NEAR(Page().currentItem->character->animator->GetFloat("IdleSpeed"), 128 / 60., 0.1)
        << "the singer dances to what is heard";
    // The next week is left at once, so its music must be missing between the last piece and the
    // hub's.
    Tap(next);
    Follow("back");
    listen(240);
    EXPECT_EQ(heard, " homeLoop tutorial_Inst rooftop-relay_Inst homeLoop");

    Follow(R"(tap "Story")");
    level->currentWeek = 0;
    Page().ShowCurrentWeek();
    // Play is tapped after 55 frames, so that music still waiting for its turn would fall into the
    // frames listened to below.
    Step(55);
    Follow("tap StoryMode/Play");
    heard.clear();
    listen(100);
    EXPECT_EQ(heard, " -") << "nothing begins on the way into a song";
}

TEST_F(WeeksTest, TheStageOfTheShownWeekIsReadAhead) {
    OpenStory();
    // After two presses 100 frames have passed since the first, yet nothing is read: each press
    // starts the wait anew. It ends between 50 and 70 frames after the last one.
    for (int press = 0; press < 2; press++) {
        Page().NextWeek();
        Step(50);
        EXPECT_EQ(Page().mapPreload, nullptr) << "the player looks on";
    }
    Step(20);
    auto read = Page().mapPreload;
    EXPECT_TRUE(read);
    // Showing the same week again must keep what is being read instead of beginning anew.
    Page().ShowCurrentWeek();
    EXPECT_EQ(Page().mapPreload, read);
}

TEST_F(WeeksTest, AWeekIsFoundByItsSongs) {
    OpenStory();
    ModListUI& list = *ModListUI::ins;
    list.OpenSearch();
    // The song is written "Rooftop Relay", so capitals must make no difference.
    list.searchInputField->SetValue("RELAY");
    EXPECT_EQ(Told(list.items), "1");
    list.searchInputField->SetValue("no such song");
    EXPECT_TRUE(list.informText->IsActive());
    Follow("back\nback"); // the first one takes the keyboard away, the second one ends the search alone
    EXPECT_EQ(Told(list.items), "0 1 2");
    EXPECT_FALSE(list.informText->IsActive());
    EXPECT_TRUE(Page().IsActive());
}

TEST_F(WeeksTest, SkippingTheLessonLeadsToTheNextWeek) {
    OpenStory();
    // The first Skip ends the conversation, the second the lesson itself. Leaving the lesson this
    // way also opens the next week.
    Follow(R"(
        tap StoryMode/Play
        wait "What are you looking for down here?"
        tap "Skip"
        tap SafeArea/SkipTutorial
        wait StoryMode/Play)");
    EXPECT_EQ(Title(), "BODO");
    EXPECT_TRUE(Weeks::IsWeekUnlocked(GameMode::StoryMode, 1));
}

// The week is his with the last note of its last song.
TEST_F(WeeksTest, AClearedWeekOpensTheNext) {
    // Both halves matter: the week is marked as done, and the one after it is open.
    auto isCleared = [&] {
        return PlayerDataKeys::IsWeekCompleted(GameMode::StoryMode, "tutorial") && Weeks::IsWeekUnlocked(GameMode::StoryMode, 1);
    };
    OpenStory();
    Follow(R"(
        tap StoryMode/Play
        wait "What are you looking for down here?"
        tap "Skip"
        wait SafeArea/SkipTutorial
        wait SafeArea/Pause)");
    EXPECT_FALSE(isCleared());
    // Switched on after the check above, so that the song is then played to its end without
    // fingers.
    GameConfig::AUTO_PLAY = true;
    Follow("wait Result/Song");
    // Asked while the result is still showing, so the next week doesn't depend on the taps that
    // follow.
    EXPECT_TRUE(isCleared());
    EXPECT_EQ(Scenes::FindObject("Owl")->Get<Animator>()->State(), "Hey") << "a beaten singer joins the band";
    Follow(R"(
        tap Result/Next
        tap WeekClear/Next
        wait Pause)");
    EXPECT_EQ(level->GetCurrentSong()->id, "rooftop-relay");
    Follow(R"(
        tap Pause
        tap PauseMenu/Home
        wait StoryMode/Play)");
    EXPECT_EQ(Title(), "BODO");
}
