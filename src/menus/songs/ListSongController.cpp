/*
 * Fills a scrolling list with the songs of a tab and starts the one that is played.
 * PrepareListSong gathers the songs, SongsOf picks those of a tab, and loadListSong stores them in
 * `listSongs` before it reloads the scroller, which fetches its rows through CellAt. `listSongs`
 * and `noticeRowIndex` therefore have to fit together before each reload. Apart from that, a
 * routine celebrates a new rating whenever the list is enabled; FadeRatingOut clears the rating,
 * so that it is celebrated once.
 */
#include "menus/songs/ListSongController.h"
#include "core/config/GameConfig.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/text/TextTranslator.h"
#include "core/ui/CommonPopup.h"
#include "core/ui/ToastManager.h"
#include "engine/Random.h"
#include "engine/Scenes.h"
#include "engine/Tween.h"
#include "engine/draw/Animator.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "flow/SceneController.h"
#include "match/DataTransaction.h"
#include "menus/boards/SongLeaderboardController.h"
#include "menus/songs/LaunchSong.h"
#include "menus/songs/SongUnlock.h"
#include "progression/rewards/RewardSystem.h"
#include "songs/LevelController.h"
#include "songs/SongDataLoaderController.h"
#include "songs/SongLists.h"

COMPONENT(ListSongController, Component, ListSource);

void ListSongController::Describe(Fields& fields) {
    fields(FIELD(scroller))(FIELD(elementSize))(FIELD(songPrefab))(FIELD(songPrefabNew))(FIELD(songWithButtonPlayFullPrefab));
    fields(FIELD(songAdsPrefab))(FIELD(textNoticeSongPrefab))(FIELD(verticalSlider))(FIELD(btnGoToTop))(FIELD(informText))(
        FIELD(noFavoritesText));
    fields(FIELD(songLeaderboardController))(FIELD(gameMode))(FIELD(onSongSelected));
    fields(FIELD(ratingSongUI))(FIELD(ratingBgImg))(FIELD(freeplayBoyfriendAnim));
    fields.Command("loadListSong", &ListSongController::ShowTab).Command("OnSearchSong", &ListSongController::OnSearchSong);
    fields.Command("ScrollToTop", &ListSongController::ScrollToTop)
        .Command("ScrollToBottom", &ListSongController::ScrollToBottom);
    fields.Command("OnClickPlayRandomSong", &ListSongController::OnClickPlayRandomSong);
    fields.Command("unlockAllSong", &ListSongController::unlockAllSong);
    fields.Command("EndRatingCelebration", &ListSongController::EndRatingCelebration);
}

void ListSongController::Wake() {
    // The songs have to be there before the scroller gets its source and can ask for rows.
    PrepareListSong();
    scroller->SetSource(this);
    scroller->onScrolled.Add(this, &ListSongController::OnScrolled);
    scroller->onStopped.Add(this, [this] { ShowButtonToTop(scroller->FirstVisible() > 3); });
    if (verticalSlider) verticalSlider->onChanged.Add(this, &ListSongController::OnSliderMoved);
    if (auto& loader = SongDataLoaderController::ins) loader->onDownloadedSongData.Add(this, &ListSongController::AskToRefresh);
}

void ListSongController::OnEnabled() {
    // Enabling the list again would otherwise leave two celebrations running on the same cell.
    celebration.Stop();
    celebration = StartRoutine(CelebrateRating());
}

// ---- the songs
void ListSongController::PrepareListSong() {
    LevelController& level = *LevelController::ins;
    // `songsOfMode` stays free of promoted songs, which the tabs of new songs and of packs rely
    // on; only `allSongs` may get them.
    allSongs = songsOfMode = level.listSong;
    if (gameMode != GameMode::PracticeFreePlay && Catalogue::ins->songDataAds)
        allSongs = SongLists::WithPromoted(allSongs, Catalogue::ins->songDataAds->listSong,
                                           Catalogue::ins->eventService.GetActiveEventWeekIds());
}

SongList ListSongController::SongsOf(int tab) {
    SongList songs = allSongs;
    switch (tab) {
    case ALL_SONGS: return songs;
    case FAVOURITE_SONGS:
        // Erases from the copy, so `allSongs` stays complete for the other tabs.
        std::erase_if(songs, [this](auto& song) { return !PlayerDataKeys::IsFavoriteSong(gameMode, song->id); });
        return songs;
    case SEARCH_SONGS: return SongLists::Search(songs, searchText);
    case NEWS_SONGS: return SongLists::Newest(songsOfMode, GameConfig::NUM_SONGS_NEW_IN_LIST);
    case WEEK_SONGS: return LevelController::ins->GetWeekSong(weekIndex, gameMode);
    case MOD_SONGS: return SongLists::OfPack(songsOfMode, currentModId);
    default: return {}; // there are no online songs
    }
}

void ListSongController::loadListSong(int tab, const std::string& modId, int scrollIndex) {
    // An emptied search leads back to the tab shown before. That works because the next line never
    // stores the search as the current tab.
    if (tab == SEARCH_SONGS && searchText.empty()) tab = currentTab;
    if (tab >= ALL_SONGS && tab <= MOD_SONGS && tab != SEARCH_SONGS) currentTab = tab;
    // Without an id, the pack chosen last is shown again.
    if (tab == MOD_SONGS && !modId.empty()) currentModId = modId;
    if (tab == YOUTUBE_SONGS) ToastManager::Instance()->showToast("Cần mạng để chơi bài hát trong khu vực này !!!");
    listSongs = SongsOf(tab);
    int notice = tab == ALL_SONGS ? SongLists::PlaceOfNotice(listSongs, gameMode) : -1;
    // A -1 can't be kept: CellAt would take row 0 for one below the notice and look for song -1.
    noticeRowIndex = notice < 0 ? NO_NOTICE : notice;
    bool isNothingFound = tab == SEARCH_SONGS && listSongs.empty();
    SetShown(informText, isNothingFound);
    SetShown(noFavoritesText, tab == FAVOURITE_SONGS && listSongs.empty());
    if (isNothingFound) ShowButtonToTop(false);
    // The rows have to be reloaded before the jump, whose index refers to the new list.
    scroller->Reload();
    scroller->JumpTo(scrollIndex);
    SetShown(verticalSlider, scroller->Range().y > 0);
    OnScrolled();
}

void ListSongController::LoadListSongWeek(int week) {
    weekIndex = week;
    loadListSong(WEEK_SONGS);
}

void ListSongController::OnSearchSong(std::string text) {
    searchText = std::move(text);
    loadListSong(SEARCH_SONGS);
}

void ListSongController::ResetData() {
    PrepareListSong();
    // With no songs and no notice, the reload needs no cells, so they can be dropped as free ones.
    // Only then does reloadData fill the list again, with newly made cells.
    listSongs.clear();
    noticeRowIndex = NO_NOTICE;
    scroller->Reload();
    scroller->DropFreeCells();
    reloadData();
}

void ListSongController::AskToRefresh() {
    if (!object->IsActiveInScene() || Scenes::Find<SceneController>()->IsLeaving()) return; // opening the list loads new songs
    // The popup may outlive the list, hence a Ref that is tested when the player answers.
    auto refresh = [list = Ref<ListSongController>(this)] {
        CommonPopup::ins()->Hide();
        if (!list) return;
        list->PrepareListSong();
        list->reloadData();
    };
    CommonPopup* popup = CommonPopup::ins();
    popup->Show("", Translated("New song data is downloaded, do you want to refresh list song now?"),
                {{Translated("Yes"), refresh}, {Translated("No"), popup, &CommonPopup::Hide}}, true);
}

// ---- the rows
Ref<SongUI> ListSongController::TemplateFor(const Song& song) const {
    // Falls through to `songPrefab` if the configured template isn't set. With the custom option
    // on but no `songPrefabNew`, the large button isn't used either.
    if (song.songType == SongType::ADS && songAdsPrefab) return songAdsPrefab;
    if (GameConfig::CUSTOM_SONG_OPTION_ENABLE >= 1 && songPrefabNew) return songPrefabNew;
    bool hasLargeButton = GameConfig::CUSTOM_SONG_OPTION_ENABLE < 1 && GameConfig::SONG_UI_CUSTOM == 1;
    return hasLargeButton && songWithButtonPlayFullPrefab ? songWithButtonPlayFullPrefab : songPrefab;
}

void ListSongController::Fill(SongUI& cell, const SongCellInfo& info) {
    cell.gameMode = gameMode;
    // Cells are reused for other rows; without removing the old handler, a click would raise the
    // event once for each time the cell was filled.
    cell.onClickSong.Remove(this);
    cell.onClickSong.Add(this, [this] { onSongSelected.Raise(); });
    cell.SetInfo(info);
    std::function<void(const SongRef&)> showBoard;
    if (songLeaderboardController && SongLeaderboardController::IsOffered(gameMode, *info.song))
        showBoard = [board = songLeaderboardController](const SongRef& of) { board->Show(*of); };
    // Called with an empty function too, so that a reused cell loses the leaderboard of its former
    // song.
    cell.AllowSongLeaderboard(showBoard);
}

CellView* ListSongController::CellAt(VirtualList& list, int row) {
    if (row == noticeRowIndex) return list.Take(textNoticeSongPrefab);
    // With the notice in row 4, row 3 is song 3 and row 5 is song 4, which gets the number 5. The
    // notice takes no number.
    int place = row > noticeRowIndex ? row - 1 : row; // index of the song
    const SongRef& song = listSongs[place];
    auto* cell = static_cast<SongUI*>(list.Take(TemplateFor(*song)));
    SongCellInfo info = SongCellInfo::Of(song, gameMode);
    info.number = Join(place + 1);
    Fill(*cell, info);
    return cell;
}

// ---- scrolling
void ListSongController::ShowButtonToTop(bool isShown) {
    if (btnGoToTop) btnGoToTop->SetActive(isShown);
}

void ListSongController::ScrollToTop() {
    scroller->JumpTo(0);
    ShowButtonToTop(false);
}

void ListSongController::ScrollToBottom() {
    // With 40 rows this jumps to row 34; with six or fewer it stays at 0.
    scroller->JumpTo(std::max(0, CountCells(*scroller) - 6));
    ShowButtonToTop(true);
}

void ListSongController::OnSliderMoved(float value) {
    // The slider runs against the list: 1 is the top, where the position is 0. At 0.75 with 40
    // rows, about 10 are passed, so the button appears.
    scroller->SetPosition({0, 1 - value});
    ShowButtonToTop((1 - value) * CountCells(*scroller) > 3);
}

void ListSongController::OnScrolled() {
    if (verticalSlider) verticalSlider->value = 1 - scroller->Position().y;
}

// ---- playing
void ListSongController::Play(const SongRef& song, std::function<void()> onReady) {
    LaunchSong(song, gameMode, {}, std::move(onReady));
    onSongSelected.Raise();
}

// `songs` must not be empty, as there would be no index to draw.
static SongRef AnyOf(const SongList& songs) { return songs[Random::Below(int(songs.size()))]; }

void ListSongController::OnClickPlayRandomSong() {
    auto isPromoted = [](const SongRef& song) { return song->songType == SongType::ADS; };
    SongList open = listSongs, sold = listSongs;
    std::erase_if(open, [&](auto& song) { return isPromoted(song) || !song->IsUnlocked(gameMode); });
    std::erase_if(sold, [&](auto& song) { return isPromoted(song) || !SongUnlock::WaysFor(*song).byCoins; });
    // An unlocked song is preferred. Failing that, the first one in the list that the player can
    // pay for is offered, which need not be the cheapest.
    if (!open.empty()) return Play(AnyOf(open));
    if (listSongs.empty()) return;
    auto payable =
        std::ranges::find_if(sold, [](auto& song) { return song->GetNumCoinUnlock() <= PlayerDataKeys::GetPlayerCoin(); });
    if (payable != sold.end())
        return SongUnlock::AskToBuy(*payable, [list = Ref<ListSongController>(this), song = *payable, mode = gameMode] {
            // Buying is passed on as `onReady`, so the coins are only spent once the song has
            // loaded. The song is captured as a copy, since `sold` is gone by the time the player
            // answers.
            if (list) list->Play(song, [=] { SongUnlock::Buy(*song, mode); });
        });
    // Nothing can be played or bought here, so one row is drawn at random: a promoted song opens
    // its page, any other leads to the message. \"Locked\" means that no song in the list is sold
    // for coins.
    if (SongRef song = AnyOf(listSongs); isPromoted(song)) return LaunchSong(song, gameMode);
    ToastManager::Instance()->showToast(Translated(sold.empty() ? "Locked" : "Not enough coin!"));
}

void ListSongController::unlockAllSong() {
    for (auto& song : LevelController::ins->listSong) PlayerDataKeys::SetSongUnlocked(GameMode::FreePlay, song->id, true);
    loadListSong(ALL_SONGS);
}

// ---- a new best rating
// A new rating is celebrated in the list of the mode that was played.
static bool IsOfMode(GameMode mode, const Song& song, RatingLevel rating) {
    // The rating stored for this mode and the present difficulty has to equal the new one.
    return PlayerDataKeys::GetSongRating(song.id, CurrentPlay::ins->gameDifficultMode(), mode) == int(rating);
}

void ListSongController::ShowRating(bool isShown) {
    SetShown(ratingBgImg, isShown);
    SetShown(ratingSongUI, isShown);
}

Routine ListSongController::CelebrateRating() {
    DataTransaction& last = *DataTransaction::Instance();
    RatingLevel rating = last.ratingLevelFreePlay;
    SongRef song = LevelController::ins->GetSong(last.songIdNewRatingFreePlay);
    // Without a new rating, its song or a cell to show it in, the celebration's objects are hidden
    // and the routine ends.
    if (rating == RatingLevel::None || !song || !ratingSongUI || !IsOfMode(gameMode, *song, rating)) co_return ShowRating(false);
    auto areRewardsSeen = [] { return RewardSystem::Instance()->pendingRewards.empty(); }; // rewards would cover the celebration
    if (!areRewardsSeen()) {
        ShowRating(false);
        co_yield Until(areRewardsSeen);
    }
    ShowRating(true);

    SongCellInfo info = SongCellInfo::Of(song, gameMode);
    info.isUnlocked = true; // the song was just played
    Fill(*ratingSongUI, info);
    // The cell starts with the former rating, and a second later the animation brings the new one.
    ratingSongUI->SetRating(last.ratingLevelFreeplayBefore);
    co_yield Seconds(1);
    if (freeplayBoyfriendAnim) freeplayBoyfriendAnim->Play("Prepare");
    // Shared with the callback, which may still come after EndRatingCelebration has stopped the
    // routine and its local variables are gone.
    auto hasLanded = std::make_shared<bool>(false);
    ratingSongUI->DisplayRatingAnimation([hasLanded] { *hasLanded = true; }, last.ratingLevelFreePlay);
    co_yield Until([hasLanded] { return *hasLanded; });
    co_yield Seconds(0.5);
    if (freeplayBoyfriendAnim) freeplayBoyfriendAnim->Play(last.ratingLevelFreePlay == RatingLevel::Bad ? "Ehh" : "Yay");
    co_yield Seconds(0.9); // until the animation is over
    FadeRatingOut();
}

void ListSongController::EndRatingCelebration() {
    // Stopping comes first, or the routine would go on playing animations on a cell that is fading
    // out.
    celebration.Stop();
    FadeRatingOut();
}

void ListSongController::FadeRatingOut() {
    constexpr float SECONDS = 0.5f;
    RatingLevel& rating = DataTransaction::Instance()->ratingLevelFreePlay;
    // Also keeps a second call from starting another fade, which would take the half-shrunk scale
    // for the one to restore.
    if (rating == RatingLevel::None) return; // the celebration is over already
    rating = RatingLevel::None;
    Ref<SceneObject> cell = ratingSongUI->object;
    // The scale is captured before the tween shrinks it to zero. The cell is tested at the end, as
    // it may be destroyed during the fade.
    ScaleTo(cell, {}, SECONDS).With(Ease::OUT_SINE).OnEnd([cell, scale = cell->scale] {
        if (!cell) return;
        cell->SetActive(false);
        cell->scale = scale; // for the next celebration
    });
    Ref<Image> shade = ratingBgImg;
    if (!shade) return;
    // The alpha is remembered in the same way and restored once the shade is inactive, so it
    // doesn't flash up.
    Fade(shade, 0, SECONDS).With(Ease::OUT_SINE).OnEnd([shade, alpha = shade->colour.a] {
        if (!shade) return;
        shade->object->SetActive(false);
        shade->colour.a = alpha;
    });
}
