#pragma once
#include "engine/PerRun.h"
#include "flow/SceneController.h"
#include "modes/web/Html5GameData.h"
#include <optional>

class WebPicture;

// Plays a little game: a page that fills the screen. It tells of each round with a "tap", and of the best score so far.
class Html5Game : public SceneController {
public:
    inline static std::optional<Html5GameData> chosen = PerRun(chosen); // in the list

    Ref<WebPicture> webView;
    Html5GameData html5GameData; // the one that is played; where none has been chosen, the scene's own
    std::string jsStartGame;     // a script that begins the game, once its page is there. {0}: the best score
    int tapCount = 0;            // since the last ad

    Html5Game() { isReadyAtStart = false; }
    void OnUrlSchemeMatch(const std::string& address); // the page wants something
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
