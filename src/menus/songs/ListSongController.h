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
    float elementSize = 300;                  // height of a row
    Ref<SongUI> songPrefab;                   // template of a row; also replaces any row template that is missing
    Ref<SongUI> songPrefabNew;                // template of a row with song options, for when they are switched on
    Ref<SongUI> songWithButtonPlayFullPrefab; // template of a row that is one large button
    Ref<SongUI> songAdsPrefab;                // template of a row for a promoted song
    Ref<CellView> textNoticeSongPrefab;       // template of a row that tells how songs are unlocked
    Ref<Slider> verticalSlider;               // scrolls the list; its value is 1 at the top of the list
    Ref<SceneObject> btnGoToTop;
    Ref<SceneObject> informText; // shown if a search finds nothing
    Ref<SceneObject> noFavoritesText;
    Ref<SongLeaderboardController> songLeaderboardController;
    GameMode gameMode = GameMode::FreePlay; // songs are unlocked and marked as favourites for each mode
    Event<> onSongSelected;                 // a song was selected, by a touch or at random

    // ---- Tabs
    int currentTab = 0; // the last tab that wasn't a search, which comes back when the search ends
    SongList listSongs; // songs that are shown

    void PrepareListSong(); // reads the mode's songs, for the next tab that is loaded
    void loadListSong(int tab, const std::string& modId = {}, int scrollIndex = 0);
    void ShowTab(int tab) { loadListSong(tab); }
    void LoadListSongWeek(int week);
    void OnSearchSong(std::string text);
    void reloadData() { loadListSong(currentTab); }
    void ResetData(); // call after a change of mode: reads the songs anew, and makes new rows
    void ScrollToTop();
    void ScrollToBottom();

    void OnClickPlayRandomSong(); // plays an unlocked song, or offers to buy the first that the player can pay
    void unlockAllSong();         // for testers

    // ---- Celebrates the song that was just played, if it has got a new best rating
    Ref<SongUI> ratingSongUI;
    Ref<Image> ratingBgImg;
    Ref<Animator> freeplayBoyfriendAnim; // plays "Prepare", then "Yay" or "Ehh"
    void EndRatingCelebration();         // called by a touch on the screen

    int CountCells(VirtualList&) override { return int(listSongs.size()) + (noticeRowIndex != NO_NOTICE); }
    float CellSize(VirtualList&, int row) override { return row == noticeRowIndex ? 120 : elementSize; }
    CellView* CellAt(VirtualList& list, int row) override;

    void Describe(Fields& fields) override;
    void Wake() override;
    void OnEnabled() override;

private:
    static constexpr int NO_NOTICE = 9999; // a noticeRowIndex behind all rows: no notice is shown

    SongList SongsOf(int tab);
    Ref<SongUI> TemplateFor(const Song& song) const;
    void Fill(SongUI& cell, const SongCellInfo& info);
    void Play(const SongRef& song, std::function<void()> onReady = {});
    void ShowButtonToTop(bool isShown);
    void OnSliderMoved(float value);
    void OnScrolled();
    void AskToRefresh(); // asks whether to show newly downloaded songs
    Routine CelebrateRating();
    void ShowRating(bool isShown);
    void FadeRatingOut();

    SongList songsOfMode;
    SongList allSongs;              // songsOfMode, with promoted songs among them
    int noticeRowIndex = NO_NOTICE; // row of the text that tells how songs are unlocked
    std::string searchText;
    std::string currentModId; // the mod whose songs the tab MOD_SONGS shows
    int weekIndex = -1;       // the week whose songs the tab WEEK_SONGS shows
    RoutineHandle celebration;
};
