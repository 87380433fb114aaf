#pragma once
#include "engine/PerRun.h"
#include "flow/SceneController.h"
#include "menus/hub/HubModes.h"

// The hub, from which the player reaches every way to play, and all that there is around it. Each opens as a sub-screen, which
// the scene remembers, so that a song leads back to where it was chosen.
class ModeSelectController : public SceneController {
public:
    inline static Ref<ModeSelectController> ins;
    inline static std::string preSubscene = PerRun(preSubscene); // opens when the hub comes next, in place of the last one

    Ref<SceneObject> screenContainer; // holds the screens that are made when they are first asked for
    Ref<SceneObject> leaderboardScreenTemplate, playerPPRankingScreenTemplate;
    Ref<SceneObject> playerPPRankingButton; // while there is a ranking

    // ---- the ways to play
    bool HasMode(const PlayMode& mode) const;  // its scene and its sub-screen exist, and it is switched on
    bool IsLocked(const PlayMode& mode) const; // by the story
    void OnClickMode(const std::string& name); // by its name among HubModes

    // ---- the current week of the story
    void OnClickStartStoryMode(); // does nothing while it is locked
    void OnClickTryWeekWithAds(); // opens it for an ad, and starts it

    // ---- elsewhere
    void OnClickEvent(const std::string& scene);
    void OnClickRegularEvent();
    void OnClickHome();
    void OnClickLeaderBoard();
    void OnClickPlayerPPRankingButton();
    void GoBack() override { OnClickHome(); }

    void OpenSubScreen(const std::string& name) override;
    static void GoTo(const std::string& subScreen); // from anywhere, and over nothing else

    void Describe(Fields& fields) override;
    void Wake() override;
    void Start() override;

private:
    SceneObject* FindScreen(std::string_view name) const;
    void StartStoryWeek();
    void ShowScreen(Ref<SceneObject>& screen, const Ref<SceneObject>& made);

    bool isLeavingHub = false;
    Ref<SceneObject> leaderboardScreen, playerPPRankingScreen;
};
