#pragma once
#include "engine/Callback.h"
#include "engine/ui/VirtualList.h"
#include "match/PlayCounts.h"
#include "songs/Song.h"

class AudioClip;
class DownloadButtonUI;
class HighScore;
class Image;
class NumberSprite;
class SelectGameNoteDirection;
class SwapCharacterSelect;
class TabHeader;
class Text;

// What a list knows about a song when it fills a row.
struct SongCellInfo {
    std::string number = {}; // of the row; empty: not shown
    SongRef song = {};
    int adsLeft = 0, adsInAll = 0;
    bool isFavorite = false, isUnlocked = false;

    static SongCellInfo Of(const SongRef& song, GameMode mode);
};

// A song in a list, with all that the player can do with it. Modes may derive rows of their own. All parts are optional. If the
// row itself is a button, it plays the song, asks whether to buy it, or points out the button for an ad.
class SongUI : public CellView {
public:
    SongCellInfo info;
    GameMode gameMode = GameMode::FreePlay; // set before the row is filled
    Event<> onClickSong;                    // the song is about to be played or unlocked

    // ---- The song
    Ref<Text> indexTxt, songNameTxt, singerTxt;
    Ref<Image> disc;
    Ref<SceneObject> plainDisc; // shown instead of `disc` if the song has no picture
    Ref<Image> plainFace;       // the singer, on plainDisc
    Ref<NumberSprite> numberSpriteWeek, numberSpriteDifficulty, numberSpriteBPM;
    Ref<SceneObject> gNewIcon;

    // ---- What the player has reached
    Ref<TabHeader> favoriteStar;
    Ref<HighScore> highScore;
    Ref<Image> ratingImage, animRatingImage;                     // the badge; the one that flies in with a new rating
    std::vector<Asset<Sprite>> ratingSprites;                    // one for each RatingLevel
    std::vector<Asset<AudioClip>> ratingSoundIn, ratingSoundOut; // one for each RatingLevel: when the badge lands, and at the end

    // ---- Unlocking
    Ref<SceneObject> unlockGroup, iconLock;
    Ref<SceneObject> unlockButton, unlockByCoinObject;
    Ref<Text> numAdsRemainText, numCoinNeedText;
    Ref<SceneObject> eventNote; // tells that the song is won in an event
    Ref<Image> mainBackground;
    std::vector<Colour> backgroundColor; // while the song is locked; while it is unlocked

    // ---- Options and other buttons
    Ref<SwapCharacterSelect> swapCharacterSelect;
    Ref<SelectGameNoteDirection> selectGameNoteDirection;
    Ref<SceneObject> songOption, btnPreviewMusic, songLeaderboardButton;
    Ref<DownloadButtonUI> downloadButton;

    virtual void SetInfo(const SongCellInfo& shown);
    void PlaySelectedSong(std::function<void()> onReady = {}); // with the options that are chosen in this row
    virtual void SetRating(RatingLevel level);
    virtual void DisplayRatingAnimation(Callback onEnd, RatingLevel level);      // a new rating flies in
    virtual void AllowSongLeaderboard(std::function<void(const SongRef&)> show); // `show` opens the board; null: no button
    void RefreshCellView() override;

    // ---- Commands of the buttons
    void Play();
    void toggleLikeSong();
    void OnClickUnlockByCoin(); // buys and plays the song
    void viewAdsToUnlock();     // each ad pays for one play, and the last one unlocks the song for good
    void OnClickCustomSongOptionPopup();
    void OnClickLeaderboard();
    void OnClickPreviewSong();
    void DownloadSong(); // to play it without a network

    void Describe(Fields& fields) override;
    void Wake() override;

private:
    void updateSongStatus(bool isUnlocked, int adsLeft);
    void PointOutUnlock();
    void ShowRatingOfDifficulty();
    void ShowDownload();
    Routine LandRating(Callback onEnd, RatingLevel level);

    std::function<void(const SongRef&)> showLeaderboard;
};
