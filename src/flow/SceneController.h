#pragma once
#include "core/SceneNames.h"
#include "core/storage/StoredValue.h"
#include "engine/Component.h"
#include "engine/Scenes.h"

class SceneLoad;
struct Song;
struct SongLaunch;

// The base of the one component in each scene that runs it. It leads to other scenes, into songs and to sub-screens.
// Scenes::Find<SceneController>() gives the present one.
class SceneController : public Component, public SceneNames {
public:
    Event<> listTrigger;                     // raised when the scene is about to be left
    float delayTimeBeforeLoading = 0;        // real seconds from listTrigger to the loading screen
    std::vector<Ref<SceneObject>> subScenes; // found by their names
    std::string currentSubScreen;
    std::shared_ptr<SceneLoad> sceneLoadOperation; // the next scene, which waits until it may appear

    // ---- Ways out. The first one counts: while the scene is being left, these do nothing.
    void LoadScene(const std::string& name);      // shows the loading screen on the way
    Routine LoadSongGameScene(SongLaunch launch); // the only way into a song

    // ---- Changes at once, even if another one is under way
    void ChangeScene(const std::string& name);
    virtual void ReloadScene();

    virtual Routine GoToHomeRoutine(); // from a song to the menu from which it was chosen

    virtual Routine AllowActiveScene(); // lets sceneLoadOperation appear, after an ad if it is time for one

    // ---- Sub-screens. The scene remembers the last one that was open, also from run to run.
    virtual void OpenSubScreen(const std::string& name); // empty: the last one that was open
    void OnCloseSubScreen();                             // next time the scene opens without a sub-screen

    // The back key, when nothing on the screen takes it: to the start screen, and from there out of the game.
    virtual void GoBack();

    void EndLoading();   // the scene is ready to be seen
    void LeaveLoading(); // goes back to the menu, and cancels what was loading
    bool IsLeaving() const { return isLoadingScene; }

    static StoredValue<std::string> LastSubScreen(const std::string& scene = Scenes::ActiveName()); // empty: none was open
    static void SetScreenOrientation(const std::string& scene);
    static bool IsSceneCanGetRewardFromBannerAd(const std::string& scene);
    static void DownloadSongFailPopup(const Song& song); // for when the song's stage can't be loaded; leads to the start screen

    void Describe(Fields& fields) override;
    void Wake() override;
    void Start() override;

protected:
    bool isReadyAtStart = true;                     // false: the scene calls EndLoading itself, once all is loaded
    bool LoadInBackground(const std::string& name); // sets sceneLoadOperation; false: there is no such scene

private:
    Routine LoadSceneRoutine(std::string name);
    Routine GoBehindLoading(std::string waitsFor = {});

    bool isLoadingScene = false;
};
