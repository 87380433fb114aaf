#pragma once
#include "flow/SceneController.h"
#include "modes/web/Html5GameData.h"

class LoopGameBanner;

// The list of small games. A touch on a banner opens its game.
class LoopBannerListScreen : public SceneController {
public:
    Ref<LoopGameBanner> loopGameBanner; // template of a banner
    Ref<SceneObject> loopGameBannerParent;
    std::string html5GameJson; // path of the built-in list of games, for when no other list can be loaded
    std::vector<Html5GameData> games;

    void SetData(const std::vector<Html5GameData>& shown);
    void OnClickBanner(const Html5GameData& game);
    void GoBack() override { LoadScene(SCENE_MODE_SELECT()); }

    void Describe(Fields& fields) override;
    void Start() override;

private:
    Routine LoadGamesRoutine();
    Routine OpenGameRoutine(Html5GameData game);
    bool isOpening = false;
};
