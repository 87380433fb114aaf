#pragma once
#include "engine/ui/ListOf.h"
#include "menus/boards/BoardRow.h"

class LeaderboardItemController;
class Text;

// The list that all boards share: the best three on a podium, the others below, and the player's own row always at hand. What is
// known of a board is there at once. Then the backend is asked, again and again until it answers, for as long as somebody looks.
class BoardView : public ListOf<BoardRow> {
public:
    Ref<Text> title;
    Ref<CellView> podium;                        // the first cell; none: all rows are in the list
    Ref<SceneObject> floor;                      // below the podium, with which it moves; may be missing
    Ref<SceneObject> invitation;                 // while places of the podium are free
    Ref<LeaderboardItemController> myPlayerItem; // his own row while it is out of sight; none: he has no place on this board
    Ref<SceneObject> setNameBtn;                 // in its place for who hasn't told his name yet

    // ---- While the newest isn't here
    Ref<SceneObject> news;
    Ref<Text> since;                         // from when the rows are
    Ref<SceneObject> busy, offline, refused; // the backend is being asked; it can't be reached; it lets nobody in with our tokens

    void OnScrollToMyPlayerIndex();

    void Describe(Fields& fields) override;
    void Wake() override;
    void OnEnabled() override { Look(); }
    void LateUpdate() override { ShowOwnRow(); }

protected:
    struct Page {
        BoardRows rows = {};
        std::string since = {}; // empty: as new as it can be
    };
    static std::string Now(); // for `since`

    enum class News { AWAITED, HERE, OUT_OF_REACH, REFUSED };
    static News NewsOf(const auto& answer) { return answer ? News::HERE : answer.isRefused ? News::REFUSED : News::OUT_OF_REACH; }

    virtual std::string BoardName() const { return {}; }            // of the one that is shown, for what is stored of it
    virtual Page Known() const { return {}; }                       // the last answer, or nothing
    virtual RoutineOf<News> Ask() { co_return News::OUT_OF_REACH; } // for a new one, and keeps it

    void OpenSheet(); // around it
    void Look();      // anew, or at another one

    Ref<CellView> TemplateFor(int row) override { return items[std::size_t(row)].place ? cellView : podium; }

private:
    Routine LookRoutine();
    Routine AskName();
    void Show(News news);
    void ShowRows(BoardRows rows);
    void ShowOwnRow();

    RoutineHandle looking;
    std::string shownBoard;
    std::optional<BoardRows> shown; // none: they were another board's
    int ownRow = -1;                // in the list; -1: he isn't on the board
    int placeBefore = 0;            // his, at the last look; 0: there was none
};
