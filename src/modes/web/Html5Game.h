#pragma once
#include "engine/PerRun.h"
#include "flow/SceneController.h"
#include "modes/web/Html5GameData.h"
#include <optional>

class WebPicture;

// Plays a web page as a small game that fills the screen. The page sends a "tap" for each round, with the best score.
class Html5Game : public SceneController {
public:
    inline static std::optional<Html5GameData> chosen = PerRun(chosen); // touched in the list; none: the scene's own game

    Ref<WebPicture> webView;
    Html5GameData html5GameData; // the game that is played; the scene gives one for the case that none was chosen
    std::string jsStartGame;     // script that starts the game once its page is open; {0} is the best score
    int tapCount = 0;            // rounds that were played since the last ad

    Html5Game() { isReadyAtStart = false; }
    void OnUrlSchemeMatch(const std::string& address); // called when the page sends a message
    void OnTapScreen();
    void OnGoToHome();
    void GoBack() override { OnGoToHome(); }

    void Describe(Fields& fields) override;
    void Start() override;
    void Update() override;
    void OnPaused(bool isAway) override;
    void OnDestroyed() override;

private:
    RoutineOf<std::string> GetPage();
    Routine LoadGameRoutine();
    Routine RunScriptAfter(std::string script, float seconds);
    void RunScript(const std::string& script);
    void GoToList(const std::string& why);

    bool isInBackground = false, isLeaving = false;
};
