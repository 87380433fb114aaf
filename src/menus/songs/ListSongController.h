#pragma once
#include "menus/songs/SongUI.h"

class Animator;
class Image;
class Slider;
class SongLeaderboardController;

// The song list of free play, which also starts songs. Each tab is another view.
class ListSongController : public Component, public ListSource {
public:
    enum Tab : int { ALL_SONGS = 1, FAVOURITE_SONGS, SEARCH_SONGS, YOUTUBE_SONGS, NEWS_SONGS, WEEK_SONGS, MOD_SONGS };

    Ref<VirtualList> scroller;
    float elementSize = 300;                                                            // height of a row
    Ref<SongUI> songPrefab, songPrefabNew, songWithButtonPlayFullPrefab, songAdsPrefab; // row templates; only the first is needed
    Ref<CellView> textNoticeSongPrefab;                                                 // a row that tells how songs are unlocked
    Ref<Slider> verticalSlider;                                                         // scrolls the list; 1 is its top
    Ref<SceneObject> btnGoToTop, informText; // informText: shown if a search finds nothing
    Ref<SceneObject> noFavoritesText;
    Ref<SongLeaderboardController> songLeaderboardController;
    GameMode gameMode = GameMode::FreePlay; // decides which songs are unlocked and favourites
    Event<> onSongSelected;                 // a song was selected, by a touch or at random

    // ---- Tabs
    int currentTab = 0; // the tab to which a search returns
    SongList listSongs; // songs on this tab

    void PrepareListSong(); // reads the mode's songs, for the next tab that is loaded
    void loadListSong(int tab, const std::string& modId = {}, int scrollIndex = 0);
    void ShowTab(int tab) { loadListSong(tab); }
    void LoadListSongWeek(int week);
    void OnSearchSong(std::string text);
    void reloadData() { loadListSong(currentTab); }
    void ResetData(); // also creates new rows, as another mode may need other ones
    void ScrollToTop();
    void ScrollToBottom();

    void OnClickPlayRandomSong(); // plays an unlocked song, or offers to buy the first that the player can pay
    void unlockAllSong();         // for testers

    // ---- Celebrates the song that was just played, if it has got a new best rating
    Ref<SongUI> ratingSongUI;
    Ref<Image> ratingBgImg;
    Ref<Animator> freeplayBoyfriendAnim; // plays "Prepare", then "Yay" or "Ehh"
    void EndRatingCelebration();         // called by a touch

    int CountCells(VirtualList&) override { return int(listSongs.size()) + (noticeRowIndex != NO_NOTICE); }
    float CellSize(VirtualList&, int row) override { return row == noticeRowIndex ? 120 : elementSize; }
    CellView* CellAt(VirtualList& list, int row) override;

    void Describe(Fields& fields) override;
    void Wake() override;
    void OnEnabled() override;

private:
    static constexpr int NO_NOTICE = 9999;

    SongList SongsOf(int tab);
    Ref<SongUI> TemplateFor(const Song& song) const;
    void Fill(SongUI& cell, const SongCellInfo& info);
    void Play(const SongRef& song, std::function<void()> onReady = {});
    void ShowButtonToTop(bool isShown);
    void OnSliderMoved(float value);
    void OnScrolled();
    void AskToRefresh();
    Routine CelebrateRating();
    void HideRating();

    SongList songsOfMode, allSongs; // allSongs: with promoted songs
    int noticeRowIndex = NO_NOTICE;
    std::string searchText, currentModId;
    int weekIndex = -1;
    RoutineHandle celebration;
};
