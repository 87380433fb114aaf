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
    std::string number = {}; // place in the list, from 1 on; empty: not shown
    SongRef song = {};
    int adsLeft = 0;  // ads that the player still has to see to unlock the song
    int adsInAll = 0; // ads that unlock the song, including those that the player has seen
    bool isFavorite = false, isUnlocked = false;

    static SongCellInfo Of(const SongRef& song, GameMode mode);
};

// A row of a list: a song, with all that the player can do with it. Modes may derive rows of their own. A row may lack any part.
// If the row itself is a button, it plays the song, asks whether to buy it, or points out the button for an ad.
class SongUI : public CellView {
public:
    SongCellInfo info;
    GameMode gameMode = GameMode::FreePlay; // set before the row is filled
    Event<> onClickSong;                    // the song is about to be played or unlocked

    // ---- The song
    Ref<Text> indexTxt, songNameTxt, singerTxt;
    Ref<Image> disc;
    Ref<SceneObject> plainDisc; // shown instead of `disc` if the song has no picture
    Ref<Image> plainFace;       // face of the opponent, on plainDisc
    Ref<NumberSprite> numberSpriteWeek, numberSpriteDifficulty, numberSpriteBPM;
    Ref<SceneObject> gNewIcon;

    // ---- What the player has reached
    Ref<TabHeader> favoriteStar;
    Ref<HighScore> highScore;
    Ref<Image> ratingImage;                       // the badge of the best rating
    Ref<Image> animRatingImage;                   // a badge that flies in with a new rating
    std::vector<Asset<Sprite>> ratingSprites;     // a badge for each RatingLevel
    std::vector<Asset<AudioClip>> ratingSoundIn;  // a sound for each RatingLevel, played when the new badge lands
    std::vector<Asset<AudioClip>> ratingSoundOut; // a sound for each RatingLevel, played half a second after the landing

    // ---- Unlocking
    Ref<SceneObject> unlockGroup; // shown once the song is unlocked
    Ref<SceneObject> iconLock;
    Ref<SceneObject> unlockButton;       // shown if ads unlock the song
    Ref<SceneObject> unlockByCoinObject; // shown if coins unlock the song
    Ref<Text> numAdsRemainText, numCoinNeedText;
    Ref<SceneObject> eventNote; // tells that the song is won in an event
    Ref<Image> mainBackground;
    std::vector<Colour> backgroundColor; // two colours of mainBackground: for a locked and for an unlocked song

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
    void DownloadSong(); // offers the download that makes the song playable without a network

    void Describe(Fields& fields) override;
    void Wake() override;

private:
    void updateSongStatus(bool isUnlocked, int adsLeft);
    void PointOutUnlock(); // asks whether to buy the song, or moves the button that unlocks it
    void ShowRatingOfDifficulty();
    void ShowDownload();
    Routine LandRating(Callback onEnd, RatingLevel level);

    std::function<void(const SongRef&)> showLeaderboard;
};
