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

// What a list knows of a song when it fills a cell.
struct SongCellInfo {
    std::string number = {}; // of its row; empty: it has none
    SongRef song = {};
    int adsLeft = 0, adsInAll = 0;
    bool isFavorite = false, isUnlocked = false;

    static SongCellInfo Of(const SongRef& song, GameMode mode);
};

// A song in a list: what it is, how well the player knows it, and all that he can do with it, from unlocking to playing. Each way
// to play may have a cell of its own, which derives from this one. A cell need not have all of the parts. Where it is a button,
// a touch anywhere beside them plays the song, or asks for its price; an ad is only pointed at.
class SongUI : public CellView {
public:
    SongCellInfo info;
    GameMode gameMode = GameMode::FreePlay; // set before the cell is filled
    Event<> onClickSong;                    // it is about to be played or unlocked

    // ---- What it is
    Ref<Text> indexTxt, songNameTxt, singerTxt;
    Ref<Image> disc;            // its own picture
    Ref<SceneObject> plainDisc; // in place of that, for songs without one
    Ref<Image> plainFace;       // the singer's, on it
    Ref<NumberSprite> numberSpriteWeek, numberSpriteDifficulty, numberSpriteBPM;
    Ref<SceneObject> gNewIcon;

    // ---- How the player knows it
    Ref<TabHeader> favoriteStar;
    Ref<HighScore> highScore;
    Ref<Image> ratingImage, animRatingImage;                     // the badge, and the one that flies in with a new rating
    std::vector<Asset<Sprite>> ratingSprites;                    // by RatingLevel
    std::vector<Asset<AudioClip>> ratingSoundIn, ratingSoundOut; // likewise: as it lands, and as the show is over

    // ---- Whether it is open
    Ref<SceneObject> unlockGroup, iconLock;
    Ref<SceneObject> unlockButton, unlockByCoinObject;
    Ref<Text> numAdsRemainText, numCoinNeedText;
    Ref<SceneObject> eventNote; // that it is won in an event
    Ref<Image> mainBackground;
    std::vector<Colour> backgroundColor; // while it is locked, and while it is open

    // ---- What can be chosen, and what else there is
    Ref<SwapCharacterSelect> swapCharacterSelect;
    Ref<SelectGameNoteDirection> selectGameNoteDirection;
    Ref<SceneObject> songOption, btnPreviewMusic, songLeaderboardButton;
    Ref<DownloadButtonUI> downloadButton;

    virtual void SetInfo(const SongCellInfo& shown);
    void PlaySelectedSong(std::function<void()> onReady = {}); // with what is chosen here
    virtual void SetRating(RatingLevel level);
    virtual void DisplayRatingAnimation(Callback onEnd, RatingLevel level);      // how it gets a new rating
    virtual void AllowSongLeaderboard(std::function<void(const SongRef&)> show); // by a button; without a function it has none
    void RefreshCellView() override;

    // ---- Its buttons
    void Play();
    void toggleLikeSong();
    void OnClickUnlockByCoin(); // and plays it
    void viewAdsToUnlock();     // each ad is worth a play, and the last one opens the song for good
    void OnClickCustomSongOptionPopup();
    void OnClickLeaderboard();
    void OnClickPreviewSong();
    void DownloadSong(); // for later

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
