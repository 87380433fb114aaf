#pragma once
#include "core/ui/CommonPopup.h"
#include "flow/SceneController.h"

// The start screen. While the player looks at it, it gets ready what comes after it: the menu, or for a new player his first
// song. A tap leads there at any moment.
class HomeController : public SceneController {
public:
    Ref<SceneObject> textIntroPrefab; // a template of what is said at the start; may be none

    void EnterGame();
    // Where a banner leads: the menu's screen of this kind, and in it a pack of songs or a week.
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
    Routine AwaitSongData(double latest); // real seconds; then it goes on in the background
    void AskToSkipSongData();
    void SkipSongData();

    std::string nextScene;         // behind the tap
    bool isOpenAdsSettled = false; // nobody waits for it any more
    bool isStartupDone = false;
    bool isEnteredGame = false;
    bool isSkipDownloadSongData = false;
    std::optional<CommonPopup::Ticket> skipQuestion; // asked last
};
