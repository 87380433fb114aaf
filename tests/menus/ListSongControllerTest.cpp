/*
 * Checks the list of songs as a player reads it: its views and search, the notice about unlocking,
 * promoted songs, the celebration of a new rating and the question about newly loaded songs.
 * OpenList fills the catalogue first and then builds a small screen whose list shows all songs;
 * tests change data or switch views and compare the visible rows as text. Much of the state, such
 * as ratings, configuration and the last result, lies outside the screen. It can be prepared
 * before the list opens, and the screen is switched off and on to make it look again.
 */
#include "menus/songs/ListSongController.h"
#include "core/ui/CommonPopup.h"
#include "engine/ui/Button.h"
#include "flow/SceneController.h"
#include "match/DataTransaction.h"
#include "progression/rewards/RewardSystem.h"
#include "songs/Catalogue.h"
#include "songs/LevelTest.h"
#include "songs/SongDataLoaderController.h"

namespace {
// Keeps the end of the rating animation for the test to call, so the celebration lasts exactly as
// long as the test wants.
struct TestSongCell : SongUI {
    Callback onRated;

    void DisplayRatingAnimation(Callback onEnd, RatingLevel) override { onRated = std::move(onEnd); }
};

COMPONENT(TestSongCell, SongUI);

class ListSongControllerTest : public LevelTest {
protected:
    // The promoted songs are merged into the catalogue before the screen exists, so the first load
    // already has them.
    void OpenList(const std::string& catalogue, const std::string& promoted = "") {
        Start(catalogue);
        if (!promoted.empty()) Catalogue::ins->UpdateSongDataAds(Parse(promoted));
        // The sizes decide what Rows can see: the list is 900 high, a song 300 and the notice 120.
        // The cells marked as templates are the patterns for the rows.
        SceneObject* screen = Spawn(R"({ "size": [600, 900], "ListSongController": { "scroller": "List",
            "songPrefab": "Cell", "songAdsPrefab": "Promoted",
            "textNoticeSongPrefab": "Notice", "verticalSlider": "Slider", "btnGoToTop": "Top", "informText": "Nothing",
            "ratingSongUI": "Rated", "ratingBgImg": "Shade" }, "children": [
            { "name": "List", "size": [600, 900], "VirtualList": {} },
            { "name": "Cell", "template": true, "size": [600, 300], "TestSongCell": {} },
            { "name": "Promoted", "template": true, "size": [600, 300], "TestSongCell": {} },
            { "name": "Notice", "template": true, "size": [600, 120], "CellView": {} },
            { "name": "Slider", "Slider": {} }, { "name": "Top" }, { "name": "Nothing" },
            { "name": "Shade", "Image": {}, "children": [] }, { "name": "Rated", "TestSongCell": {} }] })");
        list = screen->Get<ListSongController>();
        list->loadListSong(ListSongController::ALL_SONGS); // as a screen does when it opens
        Step();
    }

    // Covers only the visible cells. One that is no SongUI gives a null cast and is taken for the
    // notice.
    std::string Rows() const { // "1 a, 2 b" as a player reads them; the notice is "-"
        std::string rows;
        for (auto& cell : list->scroller->VisibleCells()) {
            auto* song = dynamic_cast<SongUI*>(cell.Get());
            rows += Join(rows.empty() ? "" : ", ", song ? song->info.number + " " + song->info.song->id : "-");
        }
        return rows;
    }

    bool IsShown(const char* name) const { return list->object->Find(name)->IsActive(); }

    ListSongController* list = nullptr;
};
} // namespace

TEST_F(ListSongControllerTest, EachViewHasItsSongs) {
    // Each song is made to be found in another way: "Rain" is the name of a, part of the singer of
    // pack_b and part of the id of c-rain.
    OpenList(R"({"listSong": [{"id": "a", "songName": "Rain", "singer": "Owl", "weekId": "w1", "createdDate": "2026-05-01"},
        {"id": "pack_b", "songName": "Đem Sao", "singer": "Rain Frog", "weekId": "w2"},
        {"id": "c-rain", "songName": "Roofs", "singer": "Fox", "weekId": "w2", "modId": "pack", "createdDate": "2026-05-03"}]})");
    PlayerDataKeys::SetFavoriteSong(GameMode::FreePlay, "c-rain", true);
    GameConfig::NUM_SONGS_NEW_IN_LIST = 2;
    EXPECT_EQ(Rows(), "1 a, 2 pack_b, 3 c-rain");
    // Newest first, so c-rain stands before a; pack_b has no date and doesn't get one of the two
    // places.
    list->loadListSong(ListSongController::NEWS_SONGS);
    EXPECT_EQ(Rows(), "1 c-rain, 2 a");
    // Weeks are counted from 0, so 1 means w2.
    list->LoadListSongWeek(1);
    EXPECT_EQ(Rows(), "1 pack_b, 2 c-rain");
    // c-rain names the mod in its modId, while pack_b belongs to it only through the start of its
    // id.
    list->loadListSong(ListSongController::MOD_SONGS, "pack");
    EXPECT_EQ(Rows(), "1 pack_b, 2 c-rain");
    list->loadListSong(ListSongController::FAVOURITE_SONGS);
    EXPECT_EQ(Rows(), "1 c-rain");

    // The search goes through all songs, although the view holds just the one favourite.
    list->OnSearchSong("RAIN");
    EXPECT_EQ(Rows(), "1 a, 2 pack_b, 3 c-rain") << "songs are found by name, singer and id";
    // Neither capitals nor accents count, and Đ is equal to a plain d.
    for (const char* typed : {"Đêm", "dem", "ĐEM"}) {
        list->OnSearchSong(typed);
        EXPECT_EQ(Rows(), "1 pack_b") << typed;
    }
    EXPECT_FALSE(IsShown("Nothing"));
    list->OnSearchSong("snow");
    EXPECT_EQ(Rows(), "");
    EXPECT_TRUE(IsShown("Nothing"));
    list->OnSearchSong("");
    EXPECT_EQ(Rows(), "1 c-rain") << "the list is back where the search began";
    EXPECT_FALSE(IsShown("Nothing"));
    EXPECT_EQ(errors, "");
}

TEST_F(ListSongControllerTest, OneLineSaysHowSongsAreUnlocked) {
    GameConfig::NUMBER_ADS_TO_UNLOCK_SONG = 2;
    GameConfig::CAN_UNLOCK_SONG_WHEN_PLAY_STORY_MODE = 1;
    for (const char* open : {"a", "b"}) PlayerDataKeys::SetSongUnlocked(GameMode::FreePlay, open, true);
    OpenList(Catalogue("w: a b c d"));
    // The notice stands before the first locked song that the story can open, here c. With it the
    // rows take 300 + 300 + 120 + 300 = 1020, so d lies below the 900 of the list and is not read.
    EXPECT_EQ(Rows(), "1 a, 2 b, -, 3 c");
    level->GetSong("c")->isFreePlayOnly = true;
    list->reloadData();
    EXPECT_EQ(Rows(), "1 a, 2 b, 3 c, -") << "the story can't open it";
    GameConfig::CAN_UNLOCK_SONG_WHEN_PLAY_STORY_MODE = 0;
    // With story unlocking switched off the notice has nothing to say and goes away, which brings
    // d into view.
    list->ResetData();
    EXPECT_EQ(Rows(), "1 a, 2 b, 3 c, 4 d");
}

TEST_F(ListSongControllerTest, PromotedSongsFollowTheOthers) {
    // Of the five promoted entries two remain: a is in the catalogue already, r belongs to week x
    // of an event, and the second q is a repetition.
    OpenList(Catalogue("w: a", R"(, "eventDataMasters": [{"eventId": "fair", "eventWeeksData": [{"weekId": "x"}]}])"),
             R"({"listSong": [{"id": "a"}, {"id": "p", "weekId": "y", "isIncludeInBuild": false, "songType": "ADS"},
             {"id": "q", "weekId": "y", "songAdsUrl": "https://example.com"}, {"id": "r", "weekId": "x"}, {"id": "q"}]})");
    EXPECT_EQ(Rows(), "1 a, 2 p, 3 q");
    // Row 1 is p, which has no address itself; q, in the same week y, has one.
    auto* cell = dynamic_cast<SongUI*>(list->scroller->VisibleCells()[1].Get());
    EXPECT_TRUE(cell->info.isUnlocked);
    EXPECT_EQ(Catalogue::ins->GetSongAdsUrl(*cell->info.song), "https://example.com") << "the song takes the address of its week";
}

TEST_F(ListSongControllerTest, ANewBestRatingIsShownOnce) {
    DataTransaction& last = *DataTransaction::Instance();
    // Leaves a rating the way a finished song does: saved under its mode, and noted as the last
    // result. The list needs both to agree, so a result saved for another mode starts no
    // celebration.
    auto rate = [&last](const char* song, RatingLevel rating, GameMode mode) {
        PlayerDataKeys::SaveSongRating(song, DifficultMode::normal, int(rating), mode);
        last.ratingLevelFreePlay = rating;
        last.songIdNewRatingFreePlay = song;
    };
    rate("b", RatingLevel::Great, GameMode::FreePlayNoteUp);
    OpenList(Catalogue("w: a b"));
    EXPECT_FALSE(IsShown("Shade") || IsShown("Rated")) << "the rating was won in another mode";
    rate("b", RatingLevel::Great, GameMode::FreePlay);
    auto& rewards = RewardSystem::Instance()->pendingRewards;
    // A waiting reward holds the celebration back. It isn't lost, for it starts once the rewards
    // are empty, without the list being opened again.
    rewards.emplace_back();
    // Off and on again is how the screen sees a player who comes back to it.
    list->object->SetActive(false);
    list->object->SetActive(true);
    Step(12);
    EXPECT_FALSE(IsShown("Shade") || IsShown("Rated")) << "what has been won is shown first";
    rewards.clear();
    Step();
    auto* cell = static_cast<TestSongCell*>(list->ratingSongUI.Get());
    EXPECT_EQ(cell->info.song->id, "b");
    Step(12);
    // Has to be an ASSERT, as the callback is called right below.
    ASSERT_TRUE(cell->onRated);
    EXPECT_TRUE(IsShown("Shade"));
    cell->onRated();
    Step(25);
    EXPECT_FALSE(IsShown("Shade") || IsShown("Rated"));
    // The celebration is used up, so coming back to the list doesn't repeat it.
    list->object->SetActive(false);
    list->object->SetActive(true);
    EXPECT_FALSE(IsShown("Rated"));

    rate("a", RatingLevel::Bad, GameMode::FreePlay);
    list->object->SetActive(false);
    list->object->SetActive(true);
    EXPECT_TRUE(IsShown("Shade") && IsShown("Rated"));
    // Skipping must also undo what the animation did to the cell; its scale has to be 1 again or
    // the next celebration would begin from a wrong size.
    list->EndRatingCelebration(); // the player skips the celebration
    Step(6);
    EXPECT_FALSE(IsShown("Shade") || IsShown("Rated"));
    EXPECT_EQ(cell->object->scale.x, 1);
}

TEST_F(ListSongControllerTest, NewSongsComeWhenThePlayerWantsThem) {
    (new SceneObject("Loader", Scenes::KeptRoot()))->Add<SongDataLoaderController>();
    OpenList(Catalogue("w: a"));
    Resources::Open(CONTENT_FOLDER);
    auto* scene = (new SceneObject("Scene", Scenes::Root()))->Add<SceneController>();
    // The numbers are places in the popup's buttons. After a no the rows stay as they are although
    // the level already knows b, and the next download asks again; only the yes lets b in.
    for (int answer : {1, 0}) { // no, then yes
        level->PrepareListSong(Parse(Catalogue("w: a b")));
        SongDataLoaderController::ins->onDownloadedSongData.Raise();
        Step();
        EXPECT_EQ(Rows(), "1 a");
        CommonPopup::ins()->buttons[answer]->Click();
        Step(10); // the popup closes
        EXPECT_FALSE(CommonPopup::ins()->container->IsActive());
    }
    EXPECT_EQ(Rows(), "1 a, 2 b");
    scene->LoadScene("Home");
    // Raised in the same frame in which the change of scene begins, before any step, so the
    // question must be held back as soon as leaving has started.
    SongDataLoaderController::ins->onDownloadedSongData.Raise();
    EXPECT_FALSE(CommonPopup::ins()->IsOpen()) << "the player is leaving";
}
