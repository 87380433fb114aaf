#pragma once
#include "engine/PerRun.h"
#include "flow/SceneController.h"
#include "menus/hub/HubModes.h"

// The hub, which leads to all game modes and other screens. Each opens as a sub-screen, which the scene remembers, so that a song
// leads back to where it was chosen.
class ModeSelectController : public SceneController {
public:
    inline static Ref<ModeSelectController> ins;

    // Where a poster or another scene leads: a sub-screen, and the mod, week or singer to show there. When the hub opens next,
    // this sub-screen opens in place of the last one, and learns by TakeLink what to show.
    struct Link {
        std::string screenName, screenId;
    };
    inline static Link link = PerRun(link);
    static Link TakeLink() { return std::exchange(link, {}); }

    Ref<SceneObject> screenContainer; // parent of screens that are created when they are first needed
    Ref<SceneObject> leaderboardScreenTemplate, playerPPRankingScreenTemplate;
    Ref<SceneObject> playerPPRankingButton;

    // ---- game modes
    bool HasMode(const PlayMode& mode) const;  // the mode is switched on, and its scene and sub-screen exist
    bool IsLocked(const PlayMode& mode) const; // the story hasn't unlocked the mode yet
    void OnClickMode(const std::string& name); // name of a PlayMode

    // ---- the current week of the story
    void OnClickStartStoryMode(); // does nothing while the week is locked
    void OnClickTryWeekWithAds(); // unlocks the week for an ad, and starts it

    // ---- other screens
    void OnClickEvent(const std::string& scene);
    void OnClickRegularEvent(); // opens the current event
    void OnClickHome();
    void OnClickLeaderBoard();
    void OnClickPlayerPPRankingButton();
    void GoBack() override { OnClickHome(); }

    void OpenSubScreen(const std::string& name) override;
    // Leads to a sub-screen from anywhere. id: the mod, week or singer to show there.
    static void GoTo(const std::string& subScreen, const std::string& id = {});

    void Describe(Fields& fields) override;
    void Wake() override;
    void Start() override;

private:
    SceneObject* FindScreen(std::string_view name) const;
    void StartStoryWeek();
    void ShowScreen(Ref<SceneObject>& screen, const Ref<SceneObject>& original); // creates the screen if necessary

    bool isLeavingHub = false; // a game mode or event is being opened
    Ref<SceneObject> leaderboardScreen, playerPPRankingScreen;
};
