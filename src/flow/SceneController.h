#pragma once
#include "core/SceneNames.h"
#include "engine/Component.h"

class SceneLoad;
struct Song;
struct SongLaunch;

// The base of what runs a scene: one such component is in each. It knows the ways out, to other scenes and into a song, and the
// sub-screens. Others find the present one with Scenes::Find<SceneController>().
class SceneController : public Component, public SceneNames {
public:
    Event<> listTrigger;                     // raised when the scene is about to be left
    float delayTimeBeforeLoading = 0;        // real seconds for what that has started, before the loading screen comes
    std::vector<Ref<SceneObject>> subScenes; // found by their names
    std::string currentSubScreen;
    std::shared_ptr<SceneLoad> sceneLoadOperation; // waits until it may appear

    // ---- Ways out. The first one counts: while the scene is being left, these do nothing.
    void LoadScene(const std::string& name);      // behind the loading screen
    Routine LoadSongGameScene(SongLaunch launch); // the one road into a song, whoever opens it

    // ---- At once, whatever else is on its way
    void ChangeScene(const std::string& name);
    virtual void ReloadScene();

    virtual Routine GoToHomeRoutine(); // from a song to the menu from which it was chosen

    virtual Routine AllowActiveScene(); // the one that waits, after an ad if it is time for one

    // ---- Sub-screens. The scene remembers the last one that was open, also from run to run.
    virtual void OpenSubScreen(const std::string& name); // empty: that one
    void OnCloseSubScreen();                             // next time the scene opens without one

    // The back key, when nothing on the screen takes it: to the start screen, and from there out of the game.
    virtual void GoBack();

    void EndLoading();   // the scene can be seen
    void LeaveLoading(); // to the menu; what was on its way doesn't come any more
    bool IsLeaving() const { return isLoadingScene; }

    static void SetScreenOrientation(const std::string& scene);
    static bool IsSceneCanGetRewardFromBannerAd(const std::string& scene);
    static void DownloadSongFailPopup(const Song& song); // its stage map can't be had; leads to the start screen

    void Describe(Fields& fields) override;
    void Wake() override;
    void Start() override;

protected:
    static std::string LastSubScreen(); // empty: none was open
    static void Remember(const std::string& subScreen);
    bool isReadyAtStart = true;                     // else there is more to load, and the scene itself calls EndLoading
    bool LoadInBackground(const std::string& name); // as sceneLoadOperation; false: there is no such scene

private:
    Routine LoadSceneRoutine(std::string name);
    Routine GoBehindLoading(std::string waitsFor = {});

    bool isLoadingScene = false;
};
