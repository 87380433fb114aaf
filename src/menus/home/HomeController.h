#pragma once
#include "core/ui/CommonPopup.h"
#include "flow/SceneController.h"

// The start screen. While the player looks at it, it loads what comes next: the menu or, for a new player, the first song. A tap
// leads there at any time.
class HomeController : public SceneController {
public:
    Ref<SceneObject> textIntroPrefab; // template of a text that is shown at the start; optional

    void EnterGame();
    // Leads where a poster points. screenType: a sub-screen of the hub; screenId: a pack of songs or a week on that screen.
    void OnLoadFreePlayScene(const std::string& screenType, const std::string& screenId);
    void GoBack() override;

    void Describe(Fields& fields) override;
    void Wake() override;
    void Start() override;

private:
    Routine StartupRoutine();
    std::string ChooseFirstScene() const;
    Routine ShowIntro(); // shows the next video that introduces something new, if there is one
    Routine LoadAndShowOpenAds();
    Routine FindCountry();
    Routine AwaitSongData(double latest); // latest: real time at which the player waits no longer, while the download goes on
    void AskToSkipSongData();
    void SkipSongData();

    std::string nextScene;         // scene to which a tap leads
    bool isOpenAdsSettled = false; // the ad at the start is loaded, or none will come
    bool isStartupDone = false;    // all that the start screen waits for has come
    bool isEnteredGame = false;    // the player is leaving the start screen
    bool isSkipDownloadSongData = false;
    std::optional<CommonPopup::Ticket> skipQuestion; // the popup that asks whether to skip the song data; none: never asked
};
