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
    Ref<CellView> podium;                        // template of the first row; null: this board has no podium
    Ref<SceneObject> floor;                      // stands below the podium and scrolls with it; optional
    Ref<SceneObject> invitation;                 // shown while the podium has free places
    Ref<LeaderboardItemController> myPlayerItem; // the player's own row while it is out of sight; null: this board has none
    Ref<SceneObject> setNameBtn;                 // replaces the own row of players without a name

    // ---- shown while the rows may be out of date
    Ref<SceneObject> news;
    Ref<Text> since;                         // when the rows were received
    Ref<SceneObject> busy, offline, refused; // asking the backend; it can't be reached; it rejects the game's tokens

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

    enum class News { AWAITED, HERE, OUT_OF_REACH, REFUSED };
    static News NewsOf(const auto& answer) { return answer ? News::HERE : answer.isRefused ? News::REFUSED : News::OUT_OF_REACH; }

    virtual std::string BoardName() const { return {}; }            // key under which the player's place on this board is stored
    virtual Page Known() const { return {}; }                       // the last stored answer, or empty
    virtual RoutineOf<News> Ask() { co_return News::OUT_OF_REACH; } // gets and stores a new answer

    void OpenSheet(); // the sheet around this list
    void Look();      // asks the backend again

    Ref<CellView> TemplateFor(int row) override { return items[row].place ? cellView : podium; }

private:
    Routine LookRoutine();
    Routine AskName();
    void Show(News news);
    void ShowRows(BoardRows rows);
    void ShowOwnRow();

    RoutineHandle looking;
    std::string shownBoard;
    std::optional<BoardRows> shown; // rows on the screen; empty: another board's
    int ownRow = -1;                // index of the player's own row; -1: not on the board
    int placeBefore = 0;            // the player's place when they last looked; 0: none
};
