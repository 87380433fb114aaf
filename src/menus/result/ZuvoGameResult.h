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

// The result of a song, as a moment to enjoy: a number runs up to how much of the song was hit, the rating lands, and one after
// the other come the figures and what it has earned. A touch brings all of it at once, and the ways on with it.
class ZuvoGameResult : public HurriedShow {
public:
    Ref<Text> txtSongName, txtScore;
    Ref<Text> gameResultText;                 // won or lost
    Ref<NumberRunning> accuracyNumberRunning; // shares the place with the rating, which follows it
    Ref<SceneObject> groupWin, groupLose;     // what belongs to either; each may be missing, as the next ones
    Ref<SceneObject> groupPerfect, groupExcellent, groupGreat, groupGood, groupShit; // the ratings
    Ref<SceneObject> gNewHighScore;
    Ref<ResultLine> txtResult; // a template, which stands where the figures come
    Ref<CoinRewardInfo> coinRewardInfo;
    Ref<CoinAnimationController> coinAnimationController;
    Ref<CloudAdsBannerItemController> banner; // a poster for who likes the week's singer

    Ref<SceneObject> panel; // holds the figures and the ways on, and comes with the rating
    Ref<SceneObject> btnHome, btnNext, btnUnlockAndNext, btnUnlockByCoinAndNext, btnReplay, btnUnlockAndReplay, btnReplayPractice;
    Ref<SceneObject> btnNextOpen; // beside what unlocks the next one: to another song, whose disc it shows
    Ref<Image> discNextOpen;
    Ref<SceneObject> btnMoreSongs;                           // opens the RecommendedSongs
    Ref<SceneObject> buttonLeaderboard, buttonLeaderboardPP; // to the song's best players, and to the ranking
    Ref<SongLeaderboardController> songLeaderboardController;
    Ref<SceneObject> btnReplayFirst; // in place of btnReplay where that is the one thing to do next
    Ref<Text> txtNumAdsRemainCurrentSong, txtNumAdsRemainNextSong, txtNumCoinNeedNextSong;

    bool isResultShown = false; // all of it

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
    virtual void SetupResult(); // which ways on there are
    virtual Routine ShowResultRoutine();
    void WriteScore();
    void ShowOutcome(); // won or lost, and how well
    Routine ShowCoins();
    Routine ShowRewards(); // that have come with it
    void AddLine(const std::string& label, const std::string& value, const char* colour);

    static constexpr float STEP = 0.535f; // seconds from one line to the next

private:
    SongRef openSong; // where "next" leads when the next one is locked
    void AskToBuyNext();
    void BuyNext();
    void HangPoster() const;
    Routine CountUp();
    Routine ShowFigures();
    Routine OfferPP();
};
