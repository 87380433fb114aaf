/*
 * Opens the boards of players and songs against a backend that lives in the test and reads what a
 * player would see. Requests are answered from `answers` by the name of the board, or with
 * `status` if there is none, so a test decides by the time of its Answer whether a board loads at
 * once, later or not at all. Seen and News turn a board into plain text for comparison. Boards ask
 * and load while frames pass, which is why each look follows a number of steps.
 */
#include "core/SceneNames.h"
#include "core/ui/Sheet.h"
#include "engine/net/HttpRequest.h"
#include "menus/HomeTest.h"
#include "menus/boards/LeaderboardItemController.h"
#include "menus/boards/PlayerPPRankingController.h"
#include "menus/boards/Podium.h"
#include "menus/boards/SongLeaderboardController.h"
#include "menus/boards/SongPPRankingController.h"
#include "menus/songs/ListSongController.h"
#include <mutex>
#include <nlohmann/json.hpp>

using nlohmann::json;

namespace {
// The hub of somebody called Ada, whose backend says what the test wants.
class BoardsTest : public HomeTest {
protected:
    // The name and the device's id are set before a hub is opened: "me" is how a board recognises
    // the player's own row.
    BoardsTest() {
        Settings::SetText("PlayerNameKey", "Ada");
        Settings::SetText("DeviceId", "me");
        HttpRequest::builtIn = [this](const BuiltInRequest& request) {
            // Requests and Answer share the map, so both take the lock before they touch it.
            std::lock_guard lock(guard);
            asked++;
            auto board = request.query.find("leaderboardKey");
            auto answer = answers.find(board == request.query.end() ? "" : board->second);
            // A board without an answer gets the bare status and no body, 500 unless a test says
            // otherwise.
            return answer == answers.end() ? BuiltInAnswer{status} : BuiltInAnswer{200, answer->second.dump()};
        };
    }

    ~BoardsTest() override {
        // The answering function holds a pointer to this fixture, so requests are stopped before
        // it is taken away and before the members it uses are gone.
        HttpRequest::Stop();
        HttpRequest::builtIn = nullptr;
    }

    void Answer(const std::string& board, const json& answer) { // boards without an answer fail to load
        std::lock_guard lock(guard);
        answers[board] = answer;
    }

    static json Player(const std::string& id, const std::string& name, int score) {
        // The backend's rows have no field for the name: it travels inside the id, as in
        // "p4_Rain_".
        return {{"playerId", Join(id, "_", name, "_")}, {"score", score}};
    }

    static json Players(const std::string& name, int count, int own = 0) { // own: Ada's place
        json rows = json::array();
        // Scores fall by one with each place, from 1999 for the first, so a score tells the place:
        // 1960 is place 40. The own row bears an old name on purpose.
        for (int place = 1; place <= count; place++)
            rows.push_back(place == own ? Player("me", "Old name", 2000 - place) : Player(Join("p", place), name, 2000 - place));
        return {{"board", rows}};
    }

    void OpenHub() {
        Open(SceneNames::SCENE_MODE_SELECT().c_str());
        Step(30); // until the screen's buttons have come
    }

    // What a player can read on the board.
    static std::string Seen(const BoardView& board) {
        // The podium reads "(name score)" for each of its stands, the other rows "place name
        // score" with a line each. Cells scrolled out of view are left out, so the text depends on
        // where the list stands.
        std::string seen;
        for (auto& cell : board.scroller->VisibleCells()) {
            if (auto* row = dynamic_cast<LeaderboardItemController*>(cell.Get()))
                seen += Join(row->txtOrder->text, " ", row->txtPlayerName->text, " ", row->textPlayerScore->text, "\n");
            else if (auto* podium = dynamic_cast<Podium*>(cell.Get()))
                for (auto& stand : podium->stands)
                    seen += Join("(", stand->txtPlayerName->text, " ", stand->textPlayerScore->text, ")");
        }
        return seen;
    }

    // Hidden news counts as none, even if its text is still there.
    static std::string News(const BoardView& board) { return board.news->IsActive() ? board.since->text : ""; }

    std::mutex guard;
    std::map<std::string, json> answers;
    int asked = 0, status = 500; // asked: number of requests; status: answer for boards that `answers` lacks
};
} // namespace

TEST_F(BoardsTest, RowsOfAnotherSongNeverStandUnderATitle) {
    OpenHub();
    Follow(R"(tap "Free play")");
    auto* board = Scenes::Root()->GetAllBelow<SongLeaderboardController>(true).at(0);
    const Song &first = *level->listSong[1], &second = *level->listSong[2];
    Answer("zuvo_FreePlay_" + first.id, Players("Rain", 1));
    board->Show(first);
    // One frame lets the request go out, and the next song is shown before the answer has been
    // displayed. Rain's row must then not appear under the second title.
    Step(1); // the first song's board has been asked for
    EXPECT_EQ(Seen(*board), "( )( )( )") << "nobody knows as yet whether the places are free";
    board->Show(second);
    Step(80);
    EXPECT_EQ(board->title->text, second.songName);
    EXPECT_EQ(Seen(*board), "( )( )( )") << "the second song's board can't be had";
    Answer("zuvo_FreePlay_" + second.id, Players("Snow", 2));
    // Nobody touches the board here: it has to ask again by itself. "Free" may stand on a place
    // once the answer is known, hence the third stand with two players.
    Step(5 * 60);
    EXPECT_EQ(Seen(*board), "(Snow 1,999)(Snow 1,998)(Free )");
    EXPECT_EQ(News(*board), "");

    board->Show(first);
    Step(1);
    EXPECT_EQ(Seen(*board), "( )( )( )");
    Step(80);
    EXPECT_EQ(Seen(*board), "(Rain 1,999)(Free )(Free )");
}

TEST_F(BoardsTest, ThePlayersOwnRowIsAtHand) {
    // A name is shown as it was typed: the tag must not colour anything, and the line break
    // becomes a space so that the row keeps one line.
    Answer("zuvo_pp10", Players("<color=red>Red\nTape", 60, 40));
    OpenHub();
    Tap("Ranking");
    Step(80);
    auto* board = Scenes::Root()->GetBelow<PlayerPPRankingController>();
    LeaderboardItemController& own = *board->myPlayerItem;
    EXPECT_TRUE(Seen(*board).starts_with("(<color=red>Red Tape 1,999 PP)(<color=red>Red Tape 1,998 PP)")) << Seen(*board);
    EXPECT_TRUE(own.object->IsActive());
    EXPECT_EQ(own.txtOrder->text + own.txtPlayerName->text + own.textPlayerScore->text, "40Ada1,960 PP")
        << "the player's row has their present name";
    // On the first visit there is no earlier place to compare with.
    EXPECT_FALSE(own.gPlacesWon->IsActive());

    // A tap on the player's row leads to its place in the list. While that place is in view the
    // separate row is hidden, and back at the top it returns.
    Tap(*own.object);
    Step(60);
    EXPECT_FALSE(own.object->IsActive());
    EXPECT_NE(Seen(*board).find("40 Ada 1,960 PP\n"), std::string::npos);
    board->scroller->SetOffset({});
    Step(2);
    EXPECT_TRUE(own.object->IsActive());

    // From place 40 to 28 are 12 places won. The sheet is closed and opened again so that the
    // board is loaded anew.
    Answer("zuvo_pp10", Players("Rain", 60, 28));
    board->object->GetAbove<Sheet>()->Close();
    Step(30);
    Tap("Ranking");
    Step(80);
    EXPECT_EQ(own.txtPlacesWon->text, "+12");
    EXPECT_TRUE(own.gPlacesWon->IsActive());
}

TEST_F(BoardsTest, AServerThatRefusesTheTokensIsNotCalledOffline) {
    // A refusal is an answer, so the board must tell it apart from the failure that it calls
    // offline.
    status = 401;
    OpenHub();
    Tap("Ranking");
    Step(80);
    auto* board = Scenes::Root()->GetBelow<PlayerPPRankingController>();
    EXPECT_EQ(News(*board), "Wrong tokens");
    EXPECT_FALSE(board->offline->IsActive());
}

TEST_F(BoardsTest, WithoutANetworkABoardKeepsItsRowsAndTriesAgain) {
    OpenHub();
    Tap("Ranking");
    Step(80);
    auto* board = Scenes::Root()->GetBelow<PlayerPPRankingController>();
    EXPECT_EQ(News(*board), "No connection");
    EXPECT_EQ(Seen(*board), "( )( )( )");
    Answer("zuvo_pp10", Players("Rain", 1));
    Step(5 * 60);
    EXPECT_EQ(News(*board), "");
    EXPECT_EQ(Seen(*board), "(Rain 1,999 PP)(Free )(Free )");

    answers.clear();
    // With no answers left the rows can come just from what was kept of the last visit, and the
    // news says from when they are.
    OpenHub(); // another day
    Tap("Ranking");
    Step(80);
    board = Scenes::Root()->GetBelow<PlayerPPRankingController>();
    EXPECT_EQ(News(*board).substr(0, 5), "From ");
    EXPECT_EQ(Seen(*board), "(Rain 1,999 PP)(Free )(Free )");
}

TEST_F(BoardsTest, APlayerHasHisBestSongsAndEachLeadsToWhereItIsPlayed) {
    Answer("zuvo_pp10", Players("Rain", 4));
    // The first row has all its fields, with a comma in the speed. The second names an unknown
    // song and has a tag where the speed belongs, which falls back to 1. The third is a bare id
    // without any further fields.
    json songs{{{"playerId", "rooftop-relay_3_120_1,5"}, {"score", 57.3}},
               {{"playerId", "gone+song_1_0_<color=red>"}, {"score", 57.3}},
               {{"playerId", "neon-canal"}, {"score", 10}}};
    Answer("zuvo_pp10_p4", {{"board", songs}});
    OpenHub();
    Tap("Ranking");
    Step(80);
    auto* ranking = Scenes::Root()->GetBelow<PlayerPPRankingController>();
    // The podium is the first cell and holds three players, so the second cell is place 4, whose
    // songs are answered above.
    Tap(*ranking->scroller->VisibleCells().at(1)->object);
    Step(80);
    auto* board = Scenes::Root()->GetBelow<SongPPRankingController>();
    // The lower a song stands, the less of its points counts: all of the first, 55 of 57.3 for the
    // second, 9 of 10 for the third. The unknown song is named after its id.
    EXPECT_EQ(Seen(*board), "1 Rooftop Relay 57.3 of 57.3 PP\n2 gone_song 55 of 57.3 PP\n3 Neon Canal 9 of 10 PP\n");
    auto rowAt = [board](std::size_t place) {
        return dynamic_cast<LeaderboardItemController*>(board->scroller->VisibleCells().at(place).Get());
    };
    EXPECT_EQ(rowAt(0)->songInfoTxt->text, "<color=coral>HELL</color>, speed x1.5");
    EXPECT_EQ(rowAt(0)->completedTxt->text, "47.75% of maximum");
    EXPECT_EQ(rowAt(1)->songInfoTxt->text, "<color=amber>NORMAL</color>, speed x1");
    EXPECT_EQ(rowAt(1)->completedTxt->text, "0.00% of maximum");

    Tap(*rowAt(0)->object);
    Step(60);
    EXPECT_FALSE(ranking->IsActive());
    auto* list = Scenes::Root()->GetBelow<ListSongController>();
    ASSERT_TRUE(list);
    ASSERT_EQ(list->listSongs.size(), 1u);
    EXPECT_EQ(list->listSongs[0]->id, "rooftop-relay");
}

TEST_F(BoardsTest, WithoutTheBackendThereAreNoButtonsAndNoQuestions) {
    // One song has a score, so exactly one row of the list may have a button to its board.
    PlayerDataKeys::SaveHighScore(GameMode::FreePlay, "rooftop-relay", 10);
    // The order matters: `asked` keeps counting through both rounds, so the round without a
    // backend has to come first to find it at 0.
    for (bool isOn : {false, true}) {
        GameConfig::IS_CALL_API_REQUEST = isOn;
        OpenHub();
        EXPECT_EQ(Scenes::FindObject("Hud")->Find("Ranking")->IsActive(), isOn);
        Follow(R"(tap "Free play")");
        Step(30);
        int buttons = 0;
        for (auto& cell : Scenes::Root()->GetBelow<ListSongController>()->scroller->VisibleCells())
            buttons += cell->object->Find("Board") && cell->object->Find("Board")->IsActive();
        EXPECT_EQ(buttons, int(isOn)) << "the song that has been sung leads to its board";
        EXPECT_EQ(Scenes::FindObject("Hud")->Find("FreePlay/Panel/Head/Board")->IsActive(), isOn);
        EXPECT_EQ(asked > 0, isOn);
        // Forgets that the free play was open, so the next round starts from the bare hub.
        Settings::SetText("ModeSelect5subScene", "");
    }
}

TEST_F(BoardsTest, TheBoardOfAWayToPlayLeadsBackToWhereItWasOpened) {
    OpenHub();
    // The board lies in a scene of its own, so going back has to bring both the hub and the opened
    // list.
    Follow("tap \"Free play\"\ntap Head/Board\nwait Leaderboard/Hud/Board/Panel/List");
    EXPECT_EQ(Scenes::Root()->GetBelow<BoardView>()->title->text, "Free play");
    Follow("back\nwait FreePlay/Panel/Songs");
    EXPECT_EQ(Scenes::ActiveName(), SceneNames::SCENE_MODE_SELECT());
}
