#pragma once
#include "menus/result/HurriedShow.h"
#include "songs/Song.h"

class CloudAdsBannerItemController;
class CoinAnimationController;
class CoinRewardInfo;
class Image;
class NumberRunning;
class ResultLine;
class SongLeaderboardController;
class Text;

// The result of a song. A number runs up to the part that was hit. Then rating, figures and earnings appear one by one. A touch
// shows all at once, including the buttons.
class ZuvoGameResult : public HurriedShow {
public:
    Ref<Text> txtSongName, txtScore;
    Ref<Text> gameResultText;
    Ref<NumberRunning> accuracyNumberRunning;                                        // the rating follows in the same place
    Ref<SceneObject> groupWin, groupLose;                                            // all groups are optional
    Ref<SceneObject> groupPerfect, groupExcellent, groupGreat, groupGood, groupShit; // one of these shows the rating
    Ref<SceneObject> gNewHighScore;
    Ref<ResultLine> txtResult; // template; the figures appear in its place
    Ref<CoinRewardInfo> coinRewardInfo;
    Ref<CoinAnimationController> coinAnimationController;
    Ref<CloudAdsBannerItemController> banner; // a poster for fans of the week's singer

    Ref<SceneObject> panel; // holds the figures and the buttons; appears with the rating
    Ref<SceneObject> btnHome, btnNext, btnUnlockAndNext, btnUnlockByCoinAndNext, btnReplay, btnUnlockAndReplay, btnReplayPractice;
    Ref<SceneObject> btnNextOpen; // to a later song, if the next one is still to be unlocked
    Ref<Image> discNextOpen;
    Ref<SceneObject> btnMoreSongs;                           // opens the RecommendedSongs
    Ref<SceneObject> buttonLeaderboard, buttonLeaderboardPP; // to the best players of the song; to the ranking of all players
    Ref<SongLeaderboardController> songLeaderboardController;
    Ref<SceneObject> btnReplayFirst; // replaces btnReplay if no button leads to a next song
    Ref<Text> txtNumAdsRemainCurrentSong, txtNumAdsRemainNextSong, txtNumCoinNeedNextSong;

    bool isResultShown = false;

    void Describe(Fields& fields) override;
    void Start() override;

    virtual void OnClickBtnNext();
    virtual void OnClickBtnUnlockAndNext();
    virtual void OnClickButtonUnlockByCoinAndNext();
    virtual void OnClickBtnReplay();
    virtual void OnClickBtnReplayPractice();
    void OnClickBtnUnlockAndReplay();
    void OnClickBtnHome();
    void OnClickLeaderboard();

protected:
    virtual void SetupResult(); // decides which buttons are shown
    virtual Routine ShowResultRoutine();
    void WriteScore();
    void ShowOutcome(); // victory or defeat, and the rating
    Routine ShowCoins();
    Routine ShowRewards(); // rewards that the player has won with this song
    void AddLine(const std::string& label, const std::string& value, const char* colour);

    static constexpr float STEP = 0.535f; // seconds from one line to the next

private:
    SongRef openSong; // where btnNext leads if the next song is locked
    void AskToBuyNext();
    void BuyNext();
    void HangPoster() const;
    Routine CountUp();
    Routine ShowFigures();
    Routine OfferPP();
};
