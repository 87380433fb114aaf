#pragma once
#include "engine/ui/ListOf.h"
#include "menus/boards/BoardRow.h"

class LeaderboardItemController;
class Text;

// The list that all boards share: the best three on a podium, the others below, the player's own row always within reach. Shows
// the last known answer at once, then asks the backend until it answers or the board is closed.
class BoardView : public ListOf<BoardRow> {
public:
    Ref<Text> title;
    Ref<CellView> podium;        // template of the podium's row, which is the first; null: this board has no podium
    Ref<SceneObject> floor;      // stands below the podium and scrolls with it; optional
    Ref<SceneObject> invitation; // shown while the podium has free places
    Ref<LeaderboardItemController> myPlayerItem; // the player's own row while it is out of sight; null: this board has none
    Ref<SceneObject> setNameBtn;                 // replaces the own row of players without a name

    // ---- shown while the rows may be out of date
    Ref<SceneObject> news;    // sign that holds `since`, `busy`, `offline` and `refused`
    Ref<Text> since;          // says when the rows were received, or why there are none
    Ref<SceneObject> busy;    // shown while the backend is asked
    Ref<SceneObject> offline; // shown if the backend can't be reached
    Ref<SceneObject> refused; // shown if the backend rejects the game's tokens

    void OnScrollToMyPlayerIndex();

    void Describe(Fields& fields) override;
    void Wake() override;
    void OnEnabled() override { Look(); }
    void LateUpdate() override { ShowOwnRow(); }

protected:
    struct Page {
        BoardRows rows = {};
        std::string since = {}; // when the rows were received; empty: not shown
    };
    static std::string Now(); // the present time in the form of `since`

    enum class Answer { AWAITED, RECEIVED, OUT_OF_REACH, REFUSED }; // what has come of asking the backend
    static Answer AnswerOf(const auto& board) {
        if (board) return Answer::RECEIVED;
        return board.isRefused ? Answer::REFUSED : Answer::OUT_OF_REACH;
    }

    virtual std::string BoardName() const { return {}; } // part of the key under which the player's place on this board is stored
    virtual Page Known() const { return {}; }            // the rows that the backend sent last; empty: none
    virtual RoutineOf<Answer> Ask() { co_return Answer::OUT_OF_REACH; } // asks the backend, and stores its rows for Known

    void OpenSheet(); // opens the sheet around this list, and asks the backend
    void Look();      // shows the known rows, and asks the backend for new ones

    Ref<CellView> TemplateFor(int row) override { return items[row].place ? cellView : podium; }

private:
    Routine LookRoutine();
    Routine AskName();
    void Show(Answer answer);
    void ShowRows(BoardRows rows);
    void ShowOwnRow();

    RoutineHandle looking;
    std::string shownBoard;         // BoardName of the board on the screen
    std::optional<BoardRows> shown; // rows of `shownBoard` that are on the screen; none: nothing was shown yet
    int ownRow = -1;                // index of the player's own row; -1: the player isn't on the board
    int placeBefore = 0;            // the player's place when they last looked at the board; 0: none
};
