/*
 * Shows a leaderboard and keeps asking the backend until the answer includes the player's posted
 * results. Look starts LookRoutine, which shows the known page at once and then each answer
 * through Show. Show sets the notices and the player's progress, and ShowRows passes changed rows
 * on to the list. The player's own row also appears separately while it is out of sight in the
 * list. `shown` and `ownRow` must stay in step with the items, since later comparisons and
 * scrolling rely on them.
 */
#include "menus/boards/BoardView.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/storage/ProfileStorage.h"
#include "core/text/TextTranslator.h"
#include "core/ui/Sheet.h"
#include "core/util/TextUtility.h"
#include "engine/Time.h"
#include "engine/draw/Text.h"
#include "menus/boards/LeaderboardItemController.h"
#include "menus/profile/PlayerNamePopup.h"
#include "online/board/BoardPosts.h"
#include <algorithm>

COMPONENT(BoardView, CellList);

void BoardView::Describe(Fields& fields) {
    CellList::Describe(fields);
    fields(FIELD(title))(FIELD(podium))(FIELD(floor))(FIELD(invitation))(FIELD(myPlayerItem))(FIELD(setNameBtn));
    fields(FIELD(news))(FIELD(since))(FIELD(busy))(FIELD(offline))(FIELD(refused));
    fields.Command("OnScrollToMyPlayerIndex", &BoardView::OnScrollToMyPlayerIndex).Command("Look", &BoardView::Look);
}

void BoardView::Wake() {
    if (!floor) return;
    // `start` is captured once, so each scroll counts from the original height: -300 with an
    // offset of 120 gives -180, and from 300 on it stays at 0.
    scroller->onScrolled.Add(this, [this, start = floor->at.y] { floor->at.y = std::min(0.f, start + scroller->Offset().y); });
}

static constexpr std::size_t PODIUM_PLACES = 3;

// ---- asking the backend
void BoardView::OpenSheet() {
    if (IsActive()) Look(); // the sheet was still closing, so OnEnabled won't be called
    object->GetAbove<Sheet>()->Open();
}

void BoardView::Look() {
    looking.Stop(); // the previous board's answer must not appear here
    looking = StartRoutine(LookRoutine());
    if (myPlayerItem) StartRoutine(AskName());
}

Routine BoardView::AskName() { // points only reach the board once the player has a name
    bool hasName = ProfileStorage::HasPlayerName();
    SetShown(setNameBtn, !hasName);
    // Looks again after a name was given; the new call of AskName also updates the button.
    if (!hasName && co_await PlayerNamePopup::AskName()) Look();
}

Routine BoardView::LookRoutine() {
    constexpr double POSTING = 1; // seconds that the board waits for results that are being posted
    constexpr double PAUSE = 5;   // seconds between two attempts to reach the backend
    if (std::string board = BoardName(); board != shownBoard) {
        shownBoard = board;
        // Makes ShowRows treat the next rows as those of another board, even if they are equal.
        shown.reset();
    }
    // Read before Show can store a newer place, so every answer of this look is compared with the
    // same old one.
    placeBefore = PlayerDataKeys::GetSeenPlace(shownBoard);
    Show(Answer::AWAITED);
    while (true) {
        RoutineHandle posting = BoardPosts::Post();
        double latest = Time::real + POSTING;
        co_yield Until([=] { return !posting.IsRunning() || Time::real > latest; });
        // Noted before asking: a post that ends during the request may be too late for its answer.
        bool isPosted = !posting.IsRunning();
        Answer answer = co_await Ask();
        Show(answer);
        if (answer != Answer::RECEIVED)
            co_yield RealSeconds(PAUSE);
        else if (isPosted)
            co_return;
        else
            co_yield posting; // the board still lacks the player's last result: ask again
    }
}

// ---- display
std::string BoardView::Now() { return DateTime::Now().Format("yyyy-MM-dd HH:mm"); }

static std::string InWords(const std::string& since, const std::string& now) {
    std::string date = since.substr(0, 10);
    // `since` must have the format of Now: the first 10 characters are the date, and the time
    // starts at 11. Today's date is left out in favour of the time.
    return TextUtility::FillIn(Translated("From {0}"), {now.starts_with(date) ? since.substr(11) : date});
}

void BoardView::Show(Answer answer) {
    Page page = Known();
    bool isReceived = answer == Answer::RECEIVED, isOutOfReach = answer == Answer::OUT_OF_REACH;
    if (answer == Answer::REFUSED)
        since->text = Translated("Wrong tokens");
    else if (!page.since.empty())
        since->text = InWords(page.since, Now());
    else
        since->text = isOutOfReach ? Translated("No connection") : "";
    SetShown(news, !isReceived);
    SetShown(busy, answer == Answer::AWAITED);
    SetShown(offline, isOutOfReach);
    SetShown(refused, answer == Answer::REFUSED);
    // Counts real players, before free places are added below.
    SetShown(invitation, isReceived && page.rows.size() < PODIUM_PLACES);

    auto own = std::ranges::find(page.rows, true, &BoardRow::isOwn);
    if (own != page.rows.end()) {
        // Rising from place 9 to 5 gives 4; falling gives 0.
        own->placesWon = std::max(0, placeBefore - own->place);
        // Only a received answer is stored, since a known page may be out of date.
        if (isReceived) PlayerDataKeys::SetSeenPlace(shownBoard, own->place);
    }
    // Free places of the podium are rows, too.
    if (podium && (isReceived || !page.rows.empty())) page.rows.resize(std::max(PODIUM_PLACES, page.rows.size()));
    ShowRows(std::move(page.rows));
}

// Makes one row of the best players, who share the podium.
static void GatherOnPodium(BoardRows& rows) {
    auto others = rows.begin() + std::ptrdiff_t(std::min(PODIUM_PLACES, rows.size()));
    BoardRow best;
    // Copied before the erase, which invalidates both iterators. With fewer than three rows, all
    // of them go to the podium.
    best.podium.assign(rows.begin(), others);
    rows.erase(rows.begin(), others);
    rows.insert(rows.begin(), best);
}

void BoardView::ShowRows(BoardRows rows) {
    // An answer that changes nothing leaves the list untouched. After a reset even an empty board
    // gets past this.
    if (shown == rows) return;
    bool isOtherBoard = !shown;
    // Kept as it was before the podium is gathered, so that the next answer can be compared with
    // it.
    shown = rows;
    auto own = std::ranges::find(rows, true, &BoardRow::isOwn);
    ownRow = own == rows.end() ? -1 : int(own - rows.begin());
    // Must come before GatherOnPodium, which erases rows and so invalidates `own`.
    if (myPlayerItem && ownRow >= 0) {
        myPlayerItem->item = *own;
        myPlayerItem->Show();
    }
    if (podium) {
        GatherOnPodium(rows);
        // Three rows have become one: index 5 moves to 3, and indexes 0 to 2 all become 0.
        if (ownRow >= 0) ownRow = std::max(0, ownRow - int(PODIUM_PLACES) + 1);
    }
    if (isOtherBoard) {
        SetItems(std::move(rows));
    } else {
        items = std::move(rows);
        scroller->Reload(true);
    }
}

// ---- the player's own row
void BoardView::ShowOwnRow() {
    if (!myPlayerItem) return;
    float edge = myPlayerItem->object->WorldAt().y; // from this height on, the row in the list is shown instead
    bool isSeen = std::ranges::any_of(scroller->VisibleCells(), [&](auto& cell) {
        return cell && cell->dataIndex == ownRow && cell->object->WorldAt().y >= edge;
    });
    // Hidden while the button for setting a name is shown.
    SetShown(myPlayerItem, ownRow >= 0 && !isSeen && !(setNameBtn && setNameBtn->IsActive()));
}

void BoardView::OnScrollToMyPlayerIndex() { scroller->JumpTo(ownRow - 2, 0.5f); }
