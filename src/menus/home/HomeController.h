#pragma once
#include "core/ui/CommonPopup.h"
#include "flow/SceneController.h"

// The start screen. While the player looks at it, it loads what comes next: the menu or, for a new player, the first song. A tap
// leads there at any time.
class HomeController : public SceneController {
public:
    Ref<SceneObject> textIntroPrefab; // template of a text that is shown at the start; optional

    void EnterGame();
    // Follows a banner. screenType: a screen of the menu; screenId: a pack of songs or a week on that screen.
    void OnLoadFreePlayScene(const std::string& screenType, const std::string& screenId);
    void GoBack() override;

    void Describe(Fields& fields) override;
    void Wake() override;
    void Start() override;

private:
    Routine StartupRoutine();
    std::string ChooseFirstScene() const;
    Routine LoadAndShowOpenAds();
    Routine FindCountry();
    Routine AwaitSongData(double latest); // waits no longer than this real time; the download goes on
    void AskToSkipSongData();
    void SkipSongData();

    std::string nextScene;         // to which a tap leads
    bool isOpenAdsSettled = false; // no more waiting for the ad at the start
    bool isStartupDone = false;
    bool isEnteredGame = false;
    bool isSkipDownloadSongData = false;
    std::optional<CommonPopup::Ticket> skipQuestion; // asks about skipping the song data
};
