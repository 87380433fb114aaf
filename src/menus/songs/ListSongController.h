#pragma once
#include "menus/songs/SongUI.h"

class Animator;
class Image;
class Slider;
class SongLeaderboardController;

// The list of songs that are played freely. It has a view for each way to look for one, and plays any when asked to.
class ListSongController : public Component, public ListSource {
public:
    enum Tab : int { ALL_SONGS = 1, FAVOURITE_SONGS, SEARCH_SONGS, YOUTUBE_SONGS, NEWS_SONGS, WEEK_SONGS, MOD_SONGS };

    Ref<VirtualList> scroller;
    float elementSize = 300;                                                            // of a row
    Ref<SongUI> songPrefab, songPrefabNew, songWithButtonPlayFullPrefab, songAdsPrefab; // cells; only the first must be there
    Ref<CellView> textNoticeSongPrefab;                                                 // a line on how songs are unlocked
    Ref<Slider> verticalSlider;                                                         // goes with the list: 1 is its top
    Ref<SceneObject> btnGoToTop, informText;                                            // the last when a search finds nothing
    Ref<SceneObject> noFavoritesText;                                                   // while no song is one
    Ref<SongLeaderboardController> songLeaderboardController;
    GameMode gameMode = GameMode::FreePlay; // whose unlocked and favourite songs count
    Event<> onSongSelected;                 // by a touch or by chance

    // ---- Views
    int currentTab = 0; // to which an empty search leads back
    SongList listSongs; // that it shows

    void PrepareListSong(); // takes the songs of the mode anew; a view shows them when it is loaded next
    void loadListSong(int tab, const std::string& modId = {}, int scrollIndex = 0);
    void ShowTab(int tab) { loadListSong(tab); }
    void LoadListSongWeek(int week);
    void LoadListSongMod(std::string modId) { loadListSong(MOD_SONGS, modId); }
    void OnSearchSong(std::string text);
    void reloadData() { loadListSong(currentTab); }
    void ResetData(); // with new cells, as another way to play may need them
    void ScrollToTop();
    void ScrollToBottom();

    void OnClickPlayRandomSong(); // an open one; else asks to buy the first that the player can pay
    void unlockAllSong();         // for testers

    // ---- The song that was just played, and has a better rating than ever
    Ref<SongUI> ratingSongUI;
    Ref<Image> ratingBgImg;
    Ref<Animator> freeplayBoyfriendAnim; // "Prepare", then "Yay" or "Ehh"
    void EndRatingCelebration();         // at a touch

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

    SongList songsOfMode, allSongs; // the last with those that are promoted
    int noticeRowIndex = NO_NOTICE;
    std::string searchText, currentModId;
    int weekIndex = -1;
    RoutineHandle celebration;
};
