/*
 * Offers four commands, each of which starts a routine that shows one loading screen, waits for
 * MOMENT and ends it again.
 */
#include "flow/loading/AlphaLoading.h"
#include "flow/loading/SceneLoading.h"
#include "flow/loading/SceneLoadingIcon.h"
#include "flow/loading/SmallLoadingUI.h"

// Buttons with which those who build screens can look at each loading screen for a moment.
class LoadingKit : public Component {
public:
    void Describe(Fields& fields) override {
        fields.Command("ShowSceneLoading", &LoadingKit::ShowSceneLoading);
        fields.Command("ShowAlphaLoading", &LoadingKit::ShowAlphaLoading);
        fields.Command("ShowSceneLoadingIcon", &LoadingKit::ShowSceneLoadingIcon);
        fields.Command("ShowSmallLoading", &LoadingKit::ShowSmallLoading);
    }

private:
    // Counted in real time by the routines, so the screens also end while the game is paused.
    static constexpr double MOMENT = 5; // seconds

    static Routine SceneLoadingRoutine() {
        SceneLoading::Instance()->StartLoading();
        co_yield RealSeconds(MOMENT);
        SceneLoading::Instance()->EndLoading();
    }

    // The fade in is part of the wait: of the 5 seconds, the screen is fully visible for about
    // 4.5, and the fade out comes on top.
    static Routine AlphaLoadingRoutine() {
        AlphaLoading::Instance()->StartLoading(0.5f);
        co_yield RealSeconds(MOMENT);
        // Instance() is asked anew, since a pointer kept from before the wait would dangle if the
        // screen had destroyed itself meanwhile.
        AlphaLoading::Instance()->EndLoading(0.5f);
    }

    static Routine SceneLoadingIconRoutine() {
        SceneLoadingIcon::Instance()->StartLoading();
        co_yield RealSeconds(MOMENT);
        SceneLoadingIcon::Instance()->EndLoading();
    }

    // This screen comes and goes without an animation, so MOMENT is the whole time on view.
    static Routine SmallLoadingRoutine() {
        SmallLoadingUI::Instance()->ShowLoading();
        co_yield RealSeconds(MOMENT);
        SmallLoadingUI::Instance()->HideLoading();
    }

    void ShowSceneLoading() { StartRoutine(SceneLoadingRoutine()); }

    void ShowAlphaLoading() { StartRoutine(AlphaLoadingRoutine()); }

    void ShowSceneLoadingIcon() { StartRoutine(SceneLoadingIconRoutine()); }

    void ShowSmallLoading() { StartRoutine(SmallLoadingRoutine()); }
};

COMPONENT(LoadingKit, Component);
