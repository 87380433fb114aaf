#pragma once
#include "flow/SceneController.h"
#include "modes/web/Html5GameData.h"

class LoopGameBanner;

// The list of the little games. A touch on one opens it.
class LoopBannerListScreen : public SceneController {
public:
    Ref<LoopGameBanner> loopGameBanner; // the banners are made from it
    Ref<SceneObject> loopGameBannerParent;
    std::string html5GameJson; // a file of the content: our own list, for when no other one is to be had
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
