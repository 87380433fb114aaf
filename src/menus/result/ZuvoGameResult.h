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
enum class RatingLevel : int;

// The result of a song. A number runs up to the part that was hit. Then rating, figures and earnings appear one by one. A touch
// shows all at once, including the buttons.
class ZuvoGameResult : public HurriedShow {
public:
    Ref<Text> txtSongName, txtScore;
    Ref<Text> gameResultText;                 // "VICTORY" or "LOSE"
    Ref<NumberRunning> accuracyNumberRunning; // counts up to the part that was hit, then leaves its place to the rating
    Ref<SceneObject> groupWin;                // shown after a victory
    Ref<SceneObject> groupLose;               // shown after a defeat
    Ref<SceneObject> groupPerfect, groupExcellent, groupGreat, groupGood, groupShit; // one of these shows the rating
    Ref<SceneObject> gNewHighScore;
    Ref<ResultLine> txtResult; // template of a line; the figures appear in the template's place
    Ref<CoinRewardInfo> coinRewardInfo;
    Ref<CoinAnimationController> coinAnimationController;
    Ref<CloudAdsBannerItemController> banner; // a poster for fans of the week's singer

    Ref<SceneObject> panel; // holds the figures and the buttons; appears with the rating
    Ref<SceneObject> btnHome, btnNext, btnUnlockAndNext, btnUnlockByCoinAndNext, btnReplay, btnUnlockAndReplay, btnReplayPractice;
    Ref<SceneObject> btnReplayFirst;      // replaces btnReplay if no button leads to a next song
    Ref<SceneObject> btnNextOpen;         // leads to a later song, if the next one is still to be unlocked
    Ref<Image> discNextOpen;              // picture of the song to which btnNextOpen leads
    Ref<SceneObject> btnMoreSongs;        // opens the RecommendedSongs
    Ref<SceneObject> buttonLeaderboard;   // opens songLeaderboardController, the song's best players
    Ref<SceneObject> buttonLeaderboardPP; // opens the ranking of all players
    Ref<SongLeaderboardController> songLeaderboardController;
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
    void ShowOutcome(); // shows victory or defeat, and the rating
    Routine ShowCoins();
    Routine ShowRewards(); // shows what the player has won with this song
    void AddLine(const std::string& label, const std::string& value, const char* colour); // `colour` is that of the label

    static constexpr float STEP = 0.535f; // seconds from one line to the next

private:
    void ShowPoster() const;
    const Ref<SceneObject>& GroupOf(RatingLevel rating) const;
    void WritePrices();
    void AskToBuyNext();
    void BuyNext();
    Routine CountUp();
    Routine ShowFigures();
    Routine OfferPP(); // gives performance points once the player has a name

    SongRef laterSong; // the first unlocked song after a locked next one; null: the next song is unlocked, or all are locked
};
