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
    if (!hasName && co_await PlayerNamePopup::AskName()) Look();
}

Routine BoardView::LookRoutine() {
    constexpr double MOMENT = 1, PAUSE = 5; // seconds: for results being posted; between attempts
    if (std::string board = BoardName(); board != shownBoard) {
        shownBoard = board;
        shown.reset();
    }
    placeBefore = PlayerDataKeys::GetSeenPlace(shownBoard);
    Show(News::AWAITED);
    for (bool isComplete = false; !isComplete;) {
        RoutineHandle posting = BoardPosts::Post();
        double latest = Time::real + MOMENT;
        co_yield Until([=] { return !posting.IsRunning() || Time::real > latest; });
        isComplete = !posting.IsRunning();
        News answer = co_await Ask();
        Show(answer);
        isComplete = isComplete && answer == News::HERE;
        if (!isComplete) co_yield answer == News::HERE ? Wait(posting) : RealSeconds(PAUSE);
    }
}

// ---- display
std::string BoardView::Now() { return DateTime::Now().Format("yyyy-MM-dd HH:mm"); }

static std::string InWords(const std::string& since, const std::string& now) {
    std::string date = since.substr(0, 10);
    return TextUtility::FillIn(Translated("From {0}"), {now.starts_with(date) ? since.substr(11) : date});
}

void BoardView::Show(News how) {
    Page page = Known();
    bool isOutOfReach = how == News::OUT_OF_REACH;
    since->text = how == News::REFUSED  ? Translated("Wrong tokens")
                  : !page.since.empty() ? InWords(page.since, Now())
                  : isOutOfReach        ? Translated("No connection")
                                        : "";
    SetShown(news, how != News::HERE);
    SetShown(busy, how == News::AWAITED);
    SetShown(offline, isOutOfReach);
    SetShown(refused, how == News::REFUSED);
    SetShown(invitation, how == News::HERE && page.rows.size() < PODIUM_PLACES);

    auto own = std::ranges::find(page.rows, true, &BoardRow::isOwn);
    if (own != page.rows.end() && how == News::HERE) PlayerDataKeys::SetSeenPlace(shownBoard, own->place);
    if (own != page.rows.end()) own->placesWon = std::max(0, placeBefore - own->place);
    // Free places are rows, too.
    if (podium && (how == News::HERE || !page.rows.empty())) page.rows.resize(std::max(PODIUM_PLACES, page.rows.size()));
    ShowRows(std::move(page.rows));
}

void BoardView::ShowRows(BoardRows rows) {
    if (shown == rows) return;
    bool isOther = !shown;
    shown = rows;
    auto own = std::ranges::find(rows, true, &BoardRow::isOwn);
    ownRow = own == rows.end() ? -1 : int(own - rows.begin());
    if (myPlayerItem && ownRow >= 0) myPlayerItem->item = *own, myPlayerItem->Show();
    if (podium) {
        auto others = rows.begin() + std::ptrdiff_t(std::min(PODIUM_PLACES, rows.size()));
        BoardRow best;
        best.podium.assign(rows.begin(), others);
        rows.erase(rows.begin(), others);
        rows.insert(rows.begin(), best);
        ownRow = ownRow < 0 ? ownRow : std::max(0, ownRow - 2);
    }
    if (isOther) {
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
    bool isShown = ownRow >= 0 && !isSeen && !(setNameBtn && setNameBtn->IsActive());
    if (isShown == myPlayerItem->object->IsActive()) return;
    SetShown(myPlayerItem, isShown);
}

void BoardView::OnScrollToMyPlayerIndex() { scroller->JumpTo(ownRow - 2, 0.5f); }
